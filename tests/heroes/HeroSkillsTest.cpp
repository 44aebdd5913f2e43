#include <gtest/gtest.h>

#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "engine/ui/Toggle.h"
#include "framework/GameTag.h"
#include "heroes/BtnSkill.h"
#include "heroes/HeroControlEventHandler.h"
#include "heroes/HeroHank.h"
#include "heroes/HeroMia.h"
#include "heroes/InGameManager.h"
#include "support/Dummy.h"
#include "weapons/BulletController.h"
#include "weapons/GrenadeController.h"

namespace {

using Code = HeroSkill::NameCode;

constexpr float kHealth = 4000, kDamage = 50, kRate = 8;
constexpr float kDPS = kDamage * kRate;

// A hero on flat ground, steered by keys; a bot stands around where it is asked to.
class Skills : public ::testing::Test {
public:
    HeroController& Hero(const char* name, HeroClass heroClass, std::initializer_list<Code> skills) {
        Object* ground = Object::Create("ground");
        ground->SetLayer(Layers::Index(GameTag::GROUND));
        ground->SetPosition({0, -0.5f});
        ground->AddComponent<BoxCollider>()->m_Size = {200, 1};

        HeroModel model;
        model.m_HP = kHealth;
        model.m_Dmg = kDamage;
        model.m_MoveSpeed = 5;
        model.m_JumpCount = 2;
        model.m_Weapon = std::make_shared<WeaponModel>();
        model.m_Weapon->m_Rate = kRate;
        model.m_Weapon->m_Bullets = 100;
        for (const Code code : skills) {
            auto skill = std::make_shared<HeroSkill>(code, 2.0f);
            skill->m_RequireAim = code == Code::RocketLauncher;
            skill->m_HeroNameCode = name;
            skill->m_Class = heroClass;
            skill->m_SkillData["dmg"] = 2.5f;
            model.m_ListSkill.Add(skill);
        }
        const Text folder = heroClass == HeroClass::Hitman ? "Hitman/" : "Assault/";
        hero = Object::Instantiate(
                   *Resources::LoadTemplate("Prefabs/GamePlay/Characters/Heroes/" + folder + name + "/" + name),
                   Vec2{0, 0.05f})
                   ->GetComponent<HeroController>();
        hero->IS_INGAME = true;
        controls = Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/Controls/HeroControlEventHandler"))
                       ->GetComponent<HeroControlEventHandler>();
        hero->SetHeroControl(controls);
        hero->SetHeroData(model);
        hero->IS_AUTO_SHOOT = false;
        world.Run(0.3);
        hero->StartMission();
        controls->m_ToggleAutoAim->Set(true);
        world.Run(0.1);
        return *hero;
    }
    HeroController& Hank() { return Hero("Hank", HeroClass::Assault, {Code::Grenade, Code::RocketLauncher}); }
    HeroController& Mia() { return Hero("Mia", HeroClass::Hitman, {Code::Blink, Code::SilentSlash}); }
    ZombieController* Enemy(Vec2 place) {
        Object* object = Object::Create("enemy");
        object->SetTag(GameTag::ZOMBIE);
        object->SetLayer(Layers::Index(GameTag::ZOMBIE));
        object->SetPosition(place);
        object->AddComponent<CircleCollider>()->m_IsTrigger = true;
        ZombieController* enemy = Dummy::Place(object, kHealth);
        hero->AddEnemyToList(enemy);
        return enemy;
    }
    static float Taken(const ZombieController* enemy) { return kHealth - enemy->m_ZombieDataCurrent->m_HP; }
    void Press(Key key, double seconds = 0.05) {
        Input::FeedKey(key, true);
        world.Run(seconds);
        Input::FeedKey(key, false);
    }
    void ExpectFitToFight(const std::string& when) {
        world.Run(2.5);
        EXPECT_EQ(hero->m_HeroDataCurrent->m_Dmg, kDamage) << when;
        EXPECT_TRUE(controls->m_BtnSkills[0]->CanActive() && controls->m_BtnSkills[1]->CanActive()) << when;
        const float x = hero->Position().x;
        Press(Key::D, 0.4);
        EXPECT_NEAR(hero->Position().x, x + 2, 0.5f) << when;
        const int bullets = hero->m_CountBulletShoot;
        Press(Key::Space, 0.4);
        EXPECT_GT(hero->m_CountBulletShoot, bullets + 1) << when;
        EXPECT_LT(hero->m_CountBulletShoot, bullets + 6) << when;
        const float health = hero->m_HeroDataCurrent->m_HP;
        hero->DoHitted({.m_Dam = 10, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
        EXPECT_FLOAT_EQ(hero->m_HeroDataCurrent->m_HP, health - 10) << when;
        world.Run(1);
        EXPECT_NEAR(hero->Position().y, 0, 0.1f) << when;
    }

    World world;
    HeroController* hero = nullptr;
    HeroControlEventHandler* controls = nullptr;
};

TEST_F(Skills, NothingOfThemOutlivesADeathOrAPause) {
    const struct {
        HeroController& (Skills::*hero)();
        Key key;
        const char* name;
    } skills[] = {{&Skills::Hank, Key::E, "grenade"},
                  {&Skills::Hank, Key::R, "rocket"},
                  {&Skills::Mia, Key::E, "blink"},
                  {&Skills::Mia, Key::R, "slash"}};
    for (const auto& skill : skills) {
        (this->*skill.hero)();
        Input::FeedKey(skill.key, true);
        world.Run(0.08);
        InGameManager::PauseGame();
        hero->DoPause();
        Input::FeedKey(skill.key, false);
        world.Run(1);
        InGameManager::GoOn();
        hero->DoResume();
        ExpectFitToFight(skill.name + std::string(", paused"));

        Input::FeedKey(skill.key, true);
        world.Run(0.08);
        hero->DoDie();
        Input::FeedKey(skill.key, false);
        world.Run(1);
        hero->DoRespawn(0, /*isForced*/ true);
        world.Run(6);
        ExpectFitToFight(skill.name + std::string(", killed"));
        Object::Destroy(hero->GetObject());
        Object::Destroy(controls->GetObject());
        world.Run(0.1);
    }
}

TEST_F(Skills, HankThrowsOneGrenadeForEachPress) {
    Hank();
    ZombieController* enemy = Enemy({6, 0.8f});
    world.Run(0.3);
    Press(Key::E, 0.8);
    EXPECT_EQ(Object::FindAllOfType<GrenadeController>().size(), 1u);
    EXPECT_FALSE(controls->m_BtnSkills[0]->CanActive());
    world.Run(3);
    EXPECT_FLOAT_EQ(Taken(enemy), 2.5f * kDPS);
}

TEST_F(Skills, HanksRocketWaitsForTheRelease) {
    Hank();
    ZombieController* enemy = Enemy({9, 0.8f});
    world.Run(0.3);
    Input::FeedKey(Key::R, true);
    world.Run(1);
    EXPECT_TRUE(Object::FindAllOfType<RocketLauncherController>().empty());
    Input::FeedKey(Key::R, false);
    world.Run(2);
    EXPECT_FLOAT_EQ(Taken(enemy), 2.5f * kDPS);
    Press(Key::R, 0.05); // let go before the launcher is up
    world.Run(0.2);
    EXPECT_EQ(Taken(enemy), 2.5f * kDPS) << "it cools down";
}

TEST_F(Skills, HankDrawsHisKnifeWhenEnemiesAreNear) {
    auto& hank = dynamic_cast<HeroHank&>(Hank());
    ZombieController* enemy = Enemy({-1.2f, 0.8f});
    world.Run(0.3);
    Press(Key::Space, 1.5);
    EXPECT_TRUE(hank.m_IsUseKnife);
    EXPECT_EQ(hank.m_TowardDirect, MoveDirect::Left);
    EXPECT_EQ(hank.m_CountBulletShoot, 0);
    EXPECT_FLOAT_EQ(Taken(enemy), 3 * kDPS) << "a swing is as much as a second of shooting";
    enemy->SetPosition({-8, 0.8f});
    Press(Key::Space, 1);
    EXPECT_GT(hank.m_CountBulletShoot, 2);
    EXPECT_EQ(hank.m_CurrentWeapon->m_Rate, kRate);
}

TEST_F(Skills, MiaBlinksThroughEnemiesAndBlindsThem) {
    Mia();
    ZombieController* enemy = Enemy({2.5f, 0.8f});
    world.Run(0.1);
    Press(Key::E, 0.05);
    EXPECT_FALSE(hero->DoHitted({.m_Dam = 10, .m_InstanceID = 1000}));
    world.Run(0.3);
    EXPECT_NEAR(hero->Position().x, 35 * 0.15f, 0.8f);
    EXPECT_TRUE(enemy->IS_BLINDING);
    EXPECT_EQ(Taken(enemy), 0);
    world.Run(3);
    EXPECT_FALSE(enemy->IS_BLINDING);
}

TEST_F(Skills, MiasSlashHurtsOnceAndHoldsHerInTheAir) {
    Mia();
    ZombieController* enemy = Enemy({1.2f, 3});
    Press(Key::W, 0.3);
    const float y = hero->Position().y;
    Press(Key::R, 0.3);
    EXPECT_NEAR(hero->Position().y, y, 0.2f);
    world.Run(1);
    EXPECT_FLOAT_EQ(Taken(enemy), 2.5f * kDPS);
    EXPECT_NEAR(hero->Position().y, 0, 0.1f);
}

TEST_F(Skills, EveryFourthShotOfMiaIsCritical) {
    Mia();
    Enemy({7, 0.8f});
    std::vector<bool> crits;
    hero->m_OnAttack.Add(hero, [&] { crits.push_back(hero->m_IsForceCrit); });
    Press(Key::Space, 1.02);
    ASSERT_GE(crits.size(), 8u);
    for (std::size_t i = 0; i < 8; i++) EXPECT_EQ(crits[i], (i + 1) % 4 == 0) << i;
}

}
