/*
 * Dresses a figure as a hero with the weapon it carries, and plays an entrance followed by a
 * looping dance.
 */
#include "hero_screens/HeroStage.h"

#include "engine/figures/FigureLibrary.h"
#include "framework/AssetLoaders.h"

void HeroStage::Show(Skeleton& figure, const HeroModel& hero) {
    figure.SetFigure(GameUtils::FigureOf(hero));
    if (hero.m_Weapon && figures::FigureLibrary::Get().FindItem(hero.m_Weapon->m_NameCode))
        figure.SetAttachment("weapon", hero.m_Weapon->m_NameCode);
}

void HeroStage::AppearAndDance(Skeleton& figure, const HeroModel& hero) {
    // A hero without a weapon uses the w1_ animations, as does one with any other pose.
    const bool isSecond = hero.m_Weapon && hero.m_Weapon->m_PoseType == WeaponPoseType::Pose_2;
    const Text pose = isSecond ? "w2_" : "w1_";
    figure.SetAnimation(0, pose + "appear", false);
    figure.AddAnimation(0, pose + "dance", true);
}
