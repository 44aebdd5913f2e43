#include "data/models/SkillCodes.h"
#include "engine/figures/Skeleton.h"
#include "heroes/Field.h"
#include "heroes/body/HeroGun.h"
#include "heroes/skills/SkillKit.h"

namespace {
using enum HeroSkill::NameCode;

// Hank, with skills that the test makes up.
class MadeUpSkill : public Field {
public:
    MadeUpSkill() { Play(Model()); }

    RunningSkill& Begin(HeroSkill::NameCode code) { return hero->m_Skills.Begin(code); }
    void PutOnFirstButton(HeroSkill::NameCode code) { Button(0).m_SkillData->m_NameCode = code; }
    void Fall() {
        hero->DoRespawn(0.2f, /*isForced*/ false);
        world.Run(1);
    }
    float& Rate() { return hero->Gun().CurrentWeapon()->m_Rate; }

    void StartRage(RunningSkill& rage) {
        rage.Linger();
        rage.Set(Rate(), 2 * Rate());
        rage.Loop(kFirstLookTrack, "skill_Rocket_prepare");
        rage.EndAfter(5);
    }
    void StartMeter(RunningSkill& meter) {
        meter.Every(1, [this] { ticks++; });
    }
    int ticks = 0;
};

TEST_F(MadeUpSkill, GivesBackAllThatItTookAtADeathAFallOrItsOwnEnd) {
    const struct {
        const char* name;
        bool isCut;
        std::function<void()> happens;
    } cases[] = {
        {"death", true,
         [&] {
             Hit(2 * kHealth);
             world.Run(1);
             Revive();
         }},
        {"fall", true, [&] { Fall(); }},
        {"pause", false, [&] { Pause(5); }},
    };
    for (const auto& c : cases) {
        int ends = 0;
        bool hasGoneOn = false;
        RunningSkill& skill = Begin(Punish);
        skill.HoldInPlace();
        skill.Take(Hold::Moving | Hold::Shooting | Hold::Turning | Hold::Gravity);
        skill.Set(hero->m_HeroDataCurrent->m_Dmg, 1e6f);
        skill.Set(hero->Gun().CurrentWeapon()->m_CurBullets, 1e6f);
        skill.Dash({1, 1});
        skill.OnEnd([&] { ends++; });
        skill.After(0.4f, [&] { hasGoneOn = true; });
        skill.EndAfter(0.5f);
        c.happens();
        EXPECT_EQ(skill.IsRunning(), !c.isCut) << c.name;
        world.Run(7);
        EXPECT_EQ(ends, 1) << c.name;
        EXPECT_EQ(hasGoneOn, !c.isCut) << c.name;
        EXPECT_LE(hero->Gun().CurrentWeapon()->m_CurBullets, 100) << c.name;
        ExpectFitToFight(c.name);
    }
}

TEST_F(MadeUpSkill, ThatLingersFreesTheButtonsAndOutlastsAFallAPauseAndAReset) {
    hero->m_Skills.Add<MadeUpSkill>(BerserkerRage, this, &MadeUpSkill::StartRage);
    PutOnFirstButton(BerserkerRage);
    Press(Key::E, 0.1);
    EXPECT_TRUE(Button(1).CanActive());
    Fall();
    Pause(10);
    EXPECT_TRUE(hero->ResetAnim(/*endsAim*/ true));
    EXPECT_EQ(hero->m_SkeletonAnim->CurrentAnimation(kFirstLookTrack), "skill_Rocket_prepare");
    EXPECT_EQ(Rate(), 2 * kRate);

    world.Run(kCooldown);
    Press(Key::E, 4.5);
    EXPECT_EQ(Rate(), 2 * kRate) << "a second one starts from the base, and lasts its own time";
    world.Run(1);
    EXPECT_EQ(Rate(), kRate);
    EXPECT_FALSE(hero->m_SkeletonAnim->Current(kFirstLookTrack));
}

TEST_F(MadeUpSkill, AndAnotherOneGiveBackWhatBothTookWhicheverEndsFirst) {
    for (const bool endsOlderFirst : {true, false}) {
        RunningSkill &older = Begin(BerserkerRage), &newer = Begin(Punish);
        for (RunningSkill* skill : {&older, &newer}) {
            skill->Take(Hold::Pose);
            skill->Set(Rate(), Rate() + 1);
        }
        (endsOlderFirst ? older : newer).End();
        EXPECT_FALSE(hero->CanResetPose());
        EXPECT_EQ(Rate(), kRate + (endsOlderFirst ? 2 : 1));
        (endsOlderFirst ? newer : older).End();
        EXPECT_TRUE(hero->CanResetPose());
        EXPECT_EQ(Rate(), kRate);
    }
}

TEST_F(MadeUpSkill, ThatIsPassiveRestsWhileItsHeroIsDead) {
    hero->m_Skills.AddPassive<MadeUpSkill>(StrongWill, this, &MadeUpSkill::StartMeter);
    world.Run(2.5);
    hero->DoDie();
    world.Run(5);
    EXPECT_EQ(ticks, 2);
    Revive();
    world.Run(3.5);
    EXPECT_EQ(ticks, 5);
}

TEST_F(MadeUpSkill, HitsAgainWhoeverIsStillInTheMeleeBoxAtASecondSwing) {
    const ZombieController* enemy = Enemy({1, 0.8f});
    RunningSkill& skill = Begin(SmashingSolo);
    skill.Swing(100);
    skill.Play(kFirstSkillTrack, "skill_Knife_a");
    skill.When([&] { return Taken(enemy) > 0; },
               [&] {
                   hero->m_SkeletonAnim->Current(kFirstSkillTrack)->timeScale = 0;
                   skill.Swing(30);
               });
    world.Run(1);
    EXPECT_EQ(Taken(enemy), 130);
    EXPECT_EQ(hero->m_HeroDataCurrent->m_Dmg, kDamage);
}

TEST_F(MadeUpSkill, ThatWaitsForItsButtonIsDroppedWhenItsHeroFallsAsleep) {
    Input::FeedKey(Key::R, true);
    world.Run(0.3);
    hero->DoSleepStart(1);
    Input::FeedKey(Key::R, false);
    world.Run(1.2);
    EXPECT_FALSE(hero->m_Skills.IsAnyRunning());
    ExpectFitToFight("awake");
}

}
