/*
 * Dresses a skeleton as a hero and plays the animations that match the weapon's pose.
 */
#include "hero_screens/room/HeroStage.h"

#include "engine/figures/FigureLibrary.h"
#include "framework/assets/AssetLoaders.h"

void HeroStage::Show(Skeleton& figure, const HeroModel& hero) {
    figure.SetFigure(GameUtils::FigureOf(hero));
    // The weapon is attached only if the figure library knows its name code.
    if (hero.m_Weapon && figures::FigureLibrary::Get().FindItem(hero.m_Weapon->m_NameCode))
        figure.SetAttachment("weapon", hero.m_Weapon->m_NameCode);
}

static Text PoseOf(const HeroModel& hero) {
    // A hero without a weapon gets the first prefix, so Dance plays "w1_dance".
    return hero.m_Weapon && hero.m_Weapon->m_PoseType == WeaponPoseType::Pose_2 ? "w2_" : "w1_";
}

void HeroStage::Dance(Skeleton& figure, const HeroModel& hero) { figure.SetAnimation(0, PoseOf(hero) + "dance", true); }

void HeroStage::AppearAndDance(Skeleton& figure, const HeroModel& hero) {
    figure.SetAnimation(0, PoseOf(hero) + "appear", false);
    // Queued behind the appearance, which plays once; the dance then loops.
    figure.AddAnimation(0, PoseOf(hero) + "dance", true);
}
