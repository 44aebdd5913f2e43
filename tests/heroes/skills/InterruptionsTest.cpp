// Every hero that has a template is in these tests by itself.
#include <random>

#include "data/models/EnemyKinds.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/skills/SkillTable.h"

namespace {

class EverySkill : public SkillField {
protected:
    static std::vector<Text> Heroes() {
        std::vector<Text> names;
        for (const HeroModel& model : All())
            if (GameUtils::LoadPrefabHero(model)) names.push_back(model.m_NameCode);
        EXPECT_THAT(names, testing::IsSupersetOf<Text>({"Hank", "Mia"}));
        return names;
    }

    // All that skills may change for a while.
    std::map<std::string, float> Numbers() const {
        const HeroModel& now = *hero->m_HeroDataCurrent;
        return {{"base damage", hero->m_HeroData->m_Dmg},
                {"damage", now.m_Dmg},
                {"critical chance", now.m_CritChance},
                {"speed", now.m_MoveSpeed},
                {"rate", hero->Gun().CurrentWeapon()->m_Rate},
                {"magazine", static_cast<float>(hero->Gun().CurrentWeapon()->m_Bullets)},
                {"stopped by ground", hero->Gun().CurrentWeapon()->m_CollideWithGround},
                {"range", hero->Aim().DetectRange()},
                {"gravity", hero->GetComponent<Body>()->m_GravityScale},
                {"resets its pose", hero->CanResetPose()},
                {"turns", hero->CanFlipTowardDirect()},
                {"can be hit", hero->CanHitted()},
                {"seen by enemies", hero->m_ZombieTargetAttack->IsEnabled()},
                {"afterimages", hero->m_SkeletonAnim->m_IsAfterimageOn}};
    }

    // While its button is down, just after the release, and when only what lasts is left.
    void Interrupt(const std::function<void()>& happens, const std::function<void()>& check) {
        for (const Text& name : Heroes())
            for (const int button : {0, 1})
                for (const double seconds : {0.0, 0.1, 1.2}) {
                    SCOPED_TRACE(testing::Message() << name << ", button " << button << ", after " << seconds << " s");
                    PlayAs(name);
                    const auto before = Numbers();
                    ASSERT_TRUE(hero->m_Skills.Has(Button(button).m_SkillData->m_NameCode));
                    ZombieController* enemy = Enemy({-7, 0.8f}, 1e9f);
                    Input::FeedKey(KeyOf(button), true);
                    world.Run(0.06);
                    Input::FeedKey(KeyOf(button), seconds == 0);
                    world.Run(seconds);
                    happens();
                    Input::FeedKey(KeyOf(button), false);
                    WaitForSkills();
                    EXPECT_EQ(Numbers(), before);
                    check();
                    hero->Aim().RemoveEnemyFromList(enemy);
                    Object::Destroy(enemy->GetObject());
                }
    }
    void Interrupt(const std::function<void()>& happens) {
        Interrupt(happens, [this] { ExpectFit(); });
    }

    void ExpectFit() {
        ExpectObeys("afterwards");
        const float health = Health();
        EXPECT_TRUE(Hit(10));
        EXPECT_LT(Health(), health);
    }
    void ComeBack() {
        world.Run(2); // a hero may come back by itself
        if (hero->IsDead()) Revive();
        world.Run(6); // its shield
        WaitForSkills();
        hero->Health().SetHPChange(kHealth,
                                   /*showsNumber*/ false); // only now: a heal fixes Dracula's rage in his damage
    }
};

TEST_F(EverySkill, EndsWithADeath) {
    Interrupt([&] {
        hero->DoDie();
        EXPECT_FALSE(hero->m_Skills.IsAnyRunning());
        ComeBack();
    });
}

TEST_F(EverySkill, LeavesNothingBehindAfterAPause) {
    Interrupt([&] { Pause(1); });
}

TEST_F(EverySkill, LeavesNothingBehindAfterAFall) {
    Interrupt([&] {
        hero->DoRespawn(0.5f, /*isForced*/ false);
        world.Run(1.5);
    });
}

TEST_F(EverySkill, ARageOrAShieldOutlastsAFallJustAfterThePress) {
    const std::pair<const char*, int> cases[] = {{"Rediro", 0}, {"Rarezuvovida", 1}, {"Snowy", 0},   {"Rocket", 0},
                                                 {"Skar", 0},   {"Skar", 1},         {"Dracula", 0}, {"Jenny", 0}};
    for (const auto& [name, button] : cases) {
        PlayAs(name);
        Use(button);
        hero->DoRespawn(0.5f, /*isForced*/ false);
        Pause(1);
        world.Run(2);
        EXPECT_TRUE(hero->m_Skills.Running(Button(button).m_SkillData->m_NameCode)) << name;
        EXPECT_TRUE(Button(1 - button).CanActive()) << name;
    }
}

TEST_F(EverySkill, EndsWithAVictory) {
    const auto win = [&] {
        hero->AnimWin();
        EXPECT_FALSE(hero->m_Skills.IsAnyRunning());
    };
    Interrupt(win, [&] {
        const float x = hero->Position().x;
        Press(Key::D, 1);
        EXPECT_EQ(hero->m_CurrentState, HeroState::Win);
        EXPECT_NEAR(hero->Position().x, x, 0.01f);
    });
}

TEST_F(EverySkill, SlowsTimeWhenItEndsABossWhoIsAlone) {
    const struct {
        const char* name;
        int button;
        float bossAt = 2;
        bool isAlone = true, isReached = true;
    } cases[] = {{"Bob", 1},
                 {"Rocket", 1},
                 {"Hank", 1},
                 {"Jenny", 1},
                 {"Ruzuzo", 0},
                 {"Mia", 1, 1.2f},
                 {"Mia", 1, 4, /*isAlone*/ true, /*isReached*/ false},
                 {"Mia", 1, 1.2f, /*isAlone*/ false}};
    for (const auto& c : cases) {
        PlayAs(c.name);
        Ref boss = hero->m_Boss = Enemy({c.bossAt, 0.8f}, 1);
        boss->m_ZombieData->m_BossClass = BossClass::Mantys;
        Ref other = c.isAlone ? nullptr : Enemy({-30, 0.8f});
        Use(c.button);
        world.Run(1);
        EXPECT_EQ(boss->IS_ALIVE, !c.isReached) << c.name;
        EXPECT_EQ(InGameManager::IsSlowMotion(), c.isAlone && c.isReached) << c.name;
        InGameManager::DoSlowMotionEnd();
        Object::Destroy(boss->GetObject());
        if (other) Object::Destroy(other->GetObject());
    }
}

TEST_F(EverySkill, NoOrderOfKeysPausesAndDeathsLeavesAHeroStuck) {
    constexpr Key kKeys[] = {Key::A, Key::D, Key::S, Key::W, Key::Space, Key::E, Key::R, Key::F};
    for (const Text& name : Heroes())
        for (unsigned seed = 1; seed <= 6; seed++) {
            SCOPED_TRACE(testing::Message() << name << ", seed " << seed);
            std::minstd_rand dice(seed * 7919);
            PlayAs(name);
            ZombieController* enemy = Enemy({2, 1}, 1e9f);
            for (int i = 0; i < 80; i++) {
                const unsigned roll = dice() % 50;
                const Key key = kKeys[dice() % std::size(kKeys)];
                if (roll == 0) Pause(0.1);
                if (roll == 1) hero->IsDead() ? Revive() : hero->DoDie();
                if (roll == 2) hero->DoRespawn(0.2f, /*isForced*/ false);
                Input::FeedKey(key, !Input::IsHeld(key));
                world.Run(0.02 * static_cast<double>(1 + dice() % 5));
            }
            for (const Key key : kKeys) Input::FeedKey(key, false);
            Object::Destroy(enemy->GetObject());
            ComeBack();
            WaitForSkills();
            ExpectFit();
        }
}

}
