#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/models/SkillCodes.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "engine/ui/widgets/Toggle.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/controls/AIHeroPvP.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/controls/Joystick.h"
#include "heroes/run/InGameManager.h"
#include "support/Dummy.h"
#include "support/Keyboard.h"
#include "support/TakePicture.h"

// A hero with round numbers on flat ground, the player's controls, and enemies that only stand there.
class Field : public ::testing::Test {
public:
    static constexpr float kHealth = 4000, kDamage = 50, kRate = 8, kDPS = kDamage * kRate, kSpeed = 5;
    static constexpr float kSkillRatio = 2.5f, kCooldown = 2;

    Field() {
        TakeTheKeyboard();
        auto* camera = Object::Create("camera")->AddComponent<Camera>();
        camera->m_Background = Color::Hex(0x4a5578);
        camera->SetPosition({3, 3});
    }
    ~Field() override { EXPECT_EQ(Log::ErrorCount(), m_Errors); }

    static HeroModel Model(const char* name = "Hank") {
        using Code = HeroSkill::NameCode;
        HeroModel model;
        model.m_NameCode = name;
        model.m_HP = kHealth;
        model.m_Dmg = kDamage;
        model.m_MoveSpeed = kSpeed;
        model.m_JumpCount = 2;
        model.m_Weapon = std::make_shared<WeaponModel>();
        model.m_Weapon->m_Rate = kRate;
        model.m_Weapon->m_Bullets = 100;
        model.m_Weapon->m_Reload = 1;
        model.m_Weapon->m_IsHitAndRun = true;
        const bool isMia = model.m_NameCode == "Mia";
        model.m_HeroClass = isMia ? HeroClass::Hitman : HeroClass::Assault;
        for (const Code code :
             isMia ? std::array{Code::Blink, Code::SilentSlash} : std::array{Code::Grenade, Code::RocketLauncher}) {
            auto skill = std::make_shared<HeroSkill>(code, kCooldown);
            skill->m_RequireAim = code == Code::RocketLauncher;
            skill->m_HeroNameCode = name;
            skill->m_Class = model.m_HeroClass;
            skill->m_SkillData["dmg"] = kSkillRatio;
            model.m_ListSkill.Add(skill);
        }
        return model;
    }
    static HeroController* Make(const HeroModel& model, float x) {
        const Object* original = GameUtils::LoadPrefabHero(model);
        if (!original) throw std::invalid_argument("there is no template for " + model.m_NameCode);
        auto* made = Object::Instantiate(*original, {x, 0.05f})->GetComponent<HeroController>();
        made->IS_INGAME = true;
        return made;
    }
    // The game aims, the player fires with the space bar. Whoever played before is gone.
    HeroController& Play(const HeroModel& model) {
        if (hero) {
            Object::Destroy(hero->GetObject());
            Object::Destroy(controls->GetObject());
        } else {
            Ground({0, -0.5f}, {400, 1});
        }
        controls = HeroControlEventHandler::MakeForPlayer();
        world.Run(0.1);
        hero = Make(model, 0);
        hero->SetHeroControl(controls);
        hero->SetHeroData(model);
        hero->IS_AUTO_SHOOT = false;
        world.Run(0.3);
        hero->StartMission();
        controls->m_ToggleAutoAim->Set(true);
        world.Run(0.1);
        m_Gravity = hero->GetComponent<Body>()->m_GravityScale;
        return *hero;
    }

    static const Object& Template(const Text& name) { return *Resources::LoadTemplate("Prefabs/GamePlay/" + name); }
    static Object* Thing(const char* layerAndTag, Vec2 place) {
        Object* object = Object::Create(layerAndTag);
        object->SetTag(layerAndTag);
        object->SetLayer(Layers::Index(layerAndTag));
        object->SetPosition(place);
        return object;
    }
    static void Ground(Vec2 place, Vec2 size, const char* layer = GameTag::GROUND) {
        Thing(layer, place)->AddComponent<BoxCollider>()->m_Size = size;
    }
    ZombieController* Enemy(Vec2 place, float health = kHealth) {
        Object* object = Thing(GameTag::ZOMBIE, place);
        object->AddComponent<CircleCollider>()->m_IsTrigger = true;
        ZombieController* enemy = Dummy::Place(object, health);
        if (hero) hero->Aim().AddEnemyToList(enemy);
        return enemy;
    }

    static AIHeroPvP* NewBot() { return Object::Create("bot")->AddComponent<AIHeroPvP>(); }
    // Another hero of an arena fight; the player's has a bot already.
    HeroController* Fighter(PlayTeam team, float x) {
        HeroController* fighter = Make(Model(), x);
        fighter->SetHeroData(Model());
        fighter->SetAIPvP(NewBot());
        fighter->m_PlayTeam = team;
        fighter->StartControl();
        if (team != hero->m_PlayTeam) hero->m_AIPvP->m_ListEnemies.push_back(fighter->m_AIPvP);
        world.Run(0.3);
        return fighter;
    }

    void Press(Key key, double seconds = 0.05) {
        Input::FeedKey(key, true);
        world.Run(seconds);
        Input::FeedKey(key, false);
    }
    bool Hit(float damage, DamType type = DamType::Bullet) {
        return hero->DoHitted(
            {.m_Dam = damage, .m_DamType = type, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    }
    void Pause(double seconds) {
        InGameManager::PauseGame();
        hero->DoPause();
        world.Run(seconds);
        InGameManager::GoOn();
        hero->DoResume();
    }
    void Revive() {
        hero->m_HeroDataCurrent->m_HP = kHealth;
        hero->DoRespawn(0, /*isForced*/ true);
    }

    float Health() const { return hero->m_HeroDataCurrent->m_HP; }
    static float Taken(const ZombieController* enemy) { return kHealth - enemy->m_ZombieDataCurrent->m_HP; }
    static float Taken(const HeroController* fighter) { return kHealth - fighter->m_HeroDataCurrent->m_HP; }
    BtnSkill& Button(int index) const { return *controls->m_BtnSkills[index]; }

    void ExpectFitToFight(const std::string& when) {
        ExpectObeys(when);
        const float health = Health();
        EXPECT_TRUE(Hit(10)) << when;
        EXPECT_FLOAT_EQ(Health(), health - 10) << when;
    }
    void ExpectObeys(const std::string& when) {
        SCOPED_TRACE(when);
        world.Run(kCooldown + 0.5);
        EXPECT_NEAR(hero->Position().y, 0, 0.1f);
        EXPECT_EQ(hero->m_HeroDataCurrent->m_Dmg, kDamage);
        EXPECT_EQ(hero->GetComponent<Body>()->m_GravityScale, m_Gravity);
        for (const int i : {0, 1})
            EXPECT_TRUE(Button(i).CanActive() && Button(i).m_Joystick->IsLive()) << "a finger can press skill " << i;
        EXPECT_FALSE(Button(0).m_ProgressNormal->IsLive() || Button(1).m_ProgressNormal->IsLive()) << "they look ready";
        const float x = hero->Position().x;
        Press(Key::D, 0.4);
        EXPECT_NEAR(hero->Position().x, x + 0.4f * kSpeed, 0.5f);
        const int bullets = hero->Gun().CountBulletShoot();
        Press(Key::Space, 0.4);
        world.Run(0.5);
        EXPECT_GT(hero->Gun().CountBulletShoot(), bullets);
        EXPECT_FALSE(hero->Gun().IsShooting());
    }

    World world;
    HeroController* hero = nullptr;
    HeroControlEventHandler* controls = nullptr;

private:
    const int m_Errors = Log::ErrorCount();
    float m_Gravity = 0; // as the hero feels it on the ground
};
