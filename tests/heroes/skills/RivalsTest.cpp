#include "data/state/GameDataManager.h"
#include "engine/figures/Skeleton.h"
#include "heroes/Field.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroTracks.h"
#include "heroes/controls/AIHeroPvP.h"
#include "heroes/hud/AimTargetController.h"

namespace {

// The player's hero against others, as in the arena.
class Rivals : public Field {
protected:
    Rivals() { GameDataManager::getInstance()->m_GameMode = GameMode::Arena; }

    AIHeroPvP& Enter(const HeroModel& model) {
        Play(model).SetAIPvP(NewBot());
        return *hero->m_AIPvP;
    }
};

TEST_F(Rivals, CooldownsAreShortenedThenDrawn) {
    const struct {
        float reduction, usual, least, most;
    } cases[] = {{0, 12, 6, 10}, {0.25f, 9, 4.5f, 7.5f}, {1, 12, 6, 10}};
    for (const auto& c : cases) {
        HeroModel model = Model();
        HeroSkill& skill = *model.m_ListSkill[0];
        skill.m_CoolDown = 12;
        skill.m_CoolDownPvPMin = 6;
        skill.m_CoolDownPvPMax = 10;
        model.m_CDReduce = c.reduction;
        Enter(model);
        EXPECT_FLOAT_EQ(Button(0).m_SkillData->m_CoolDown, c.usual) << c.reduction;
        hero->CalcSkillDataPvP();
        EXPECT_THAT(Button(0).m_SkillData->m_CoolDown, testing::AllOf(testing::Ge(c.least), testing::Le(c.most)));
        EXPECT_EQ(skill.m_CoolDown, 12) << "the caller's model is left alone";
    }
}

TEST_F(Rivals, ASlashHurtsThemOnceByTheArenasNumbers) {
    const HeroModel model = Model("Mia");
    model.m_ListSkill[1]->m_SkillData["dmg_pvp"] = 1.5f;
    const AIHeroPvP& bot = Enter(model);
    const HeroController *mate = Fighter(PlayTeam::Team_A, 1), *rival = Fighter(PlayTeam::Team_B, 1.2f);
    Press(Key::R, 1.5);
    EXPECT_EQ(Taken(mate), 0);
    EXPECT_FLOAT_EQ(Taken(rival), 1.5f * kDPS);
    EXPECT_FLOAT_EQ(bot.m_TotalDamPvP, 1.5f * kDPS);
}

TEST_F(Rivals, ABlinkBlindsThemAndEndsTheirFire) {
    Enter(Model("Mia"));
    HeroController *mate = Fighter(PlayTeam::Team_A, -3), *rival = Fighter(PlayTeam::Team_B, 3);
    rival->Gun().DoStartShoot();
    mate->SetPosition({1.5f, 0.05f});
    Press(Key::E, 0.2);
    EXPECT_FALSE(mate->IS_BLINDING);
    EXPECT_TRUE(rival->IS_BLINDING);
    EXPECT_FALSE(rival->Gun().IsShooting());
    EXPECT_EQ(rival->m_SkeletonAnim->CurrentAnimation(kSkillHitTrack), "hitted_skill");
    world.Run(1.5);
    EXPECT_FALSE(rival->IS_BLINDING);
}

TEST_F(Rivals, ABulletTurnsFromOneToTheNext) {
    const HeroModel model = Model();
    model.m_Weapon->m_Rate = 1;
    model.m_Weapon->m_Pierce = 3;
    model.m_Weapon->m_PierceAutoLock = true;
    Enter(model);
    const HeroController *ahead = Fighter(PlayTeam::Team_B, 4), *behind = Fighter(PlayTeam::Team_B, -3);
    hero->Aim().AimAt(ahead->m_HitBox->GetObject()); // as its bot would
    Press(Key::Space, 0.9);
    EXPECT_FLOAT_EQ(Taken(ahead), kDamage);
    EXPECT_FLOAT_EQ(Taken(behind), kDamage / 2);
}

}
