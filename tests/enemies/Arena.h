/*
 * Provides the scene for the enemy tests: flat ground, a hero who doesn't shoot by himself, and
 * helpers that bring in enemies, bombs and platforms. Time passes only when a test calls Run or
 * Until, so what was spawned acts only then. Enemies come from the pool through Spawn, or through
 * Ready when the test needs them past their entrance. Damage goes in through Hit, and Lost tells
 * what the hero has suffered so far.
 */
#pragma once
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/models/EnemyKinds.h"
#include "enemies/body/ZombieController.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/shots/ZombieBomb.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "heroes/run/PlatformController.h"

// Flat ground with a hero on it, and whoever comes for the hero, with the starter content.
class Arena : public testing::Test {
protected:
    // High enough for the hero to outlive the blows of a test, so that losses can simply be added
    // up.
    static constexpr float kHeroHealth = 100000;

    Arena() {
        Random::Seed(1);
        // The slab is one unit thick and centred at -0.5, so its surface is at y = 0 and reaches
        // from x = -100 to 100. Things are placed at 0.05 to start just above it.
        Ground({0, -0.5f}, {200, 1});
        GamePrefabManager::getInstance()->LoadPrefabs();
        hero = Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/Characters/Heroes/Assault/Hank/Hank"),
                                   Vec2{0, 0.05f})
                   ->GetComponent<HeroController>();
        hero->IS_INGAME = true;
        HeroModel model;
        model.m_HP = kHeroHealth;
        // The model gets a weapon before it is handed to the hero.
        model.m_Weapon = std::make_shared<WeaponModel>();
        hero->SetHeroData(model);
        hero->IS_AUTO_SHOOT = false;
        // Gives the hero time to settle on the ground before the mission starts.
        Run(0.3);
        hero->StartMission();
    }
    static void Run(double seconds) { World::Get().Run(seconds); }
    // Checks before each step of 0.02 seconds and once more at the end, so the condition may be
    // evaluated again after it has come true and should have no side effects. On a timeout it
    // returns the last answer, normally false.
    template <class F>
    static bool Until(F&& isSo, double atMost = 10) {
        for (double seconds = 0; seconds < atMost && !isSo(); seconds += 0.02) Run(0.02);
        return isSo();
    }
    static void Ground(Vec2 place, Vec2 size) {
        Object* ground = Object::Create("ground");
        ground->SetTag(GameTag::GROUND);
        ground->SetLayer(Layers::Index(GameTag::GROUND));
        ground->SetPosition(place);
        ground->AddComponent<BoxCollider>()->m_Size = size;
    }
    // The board is 0.4 thick, so its surface lies 0.2 above the given place: one at 2.3 is stood
    // on at 2.5.
    static void Platform(Vec2 place, float width) { // open from below
        Object* platform = Object::Create("platform");
        platform->SetTag(GameTag::PLATFORM);
        platform->SetLayer(Layers::Index(GameTag::PLATFORM));
        platform->SetPosition(place);
        auto* board = platform->AddComponent<BoxCollider>();
        board->m_Size = {width, 0.4f};
        board->m_IsOneWay = true;
        platform->AddComponent<PlatformController>()->m_PlatformType = PlatformType::CanJumpDown;
    }
    static Object* SpawnShot(const std::string& name, Vec2 place) {
        return Pool::Spawn(*Resources::LoadTemplate("Prefabs/GamePlay/Characters/Zombies/ZombieBullet/" + name), place);
    }
    // The named template must carry a ZombieBomb, since the component is used unchecked.
    static ZombieBomb* Drop(const std::string& name, Vec2 place) {
        auto* bomb = SpawnShot(name, place)->GetComponent<ZombieBomb>();
        bomb->DoDrop(place);
        return bomb;
    }
    // As a level's zone does it.
    ZombieController* Spawn(EnemyClass kind, BossClass boss, Vec2 place, Spawning spawning = {}) {
        auto* enemy = Pool::Spawn(Ref(GamePrefabManager::getInstance()->GetPrefabEnemy(kind, boss)), place);
        // Overrides whatever hero the caller passed; spawning is a copy, so the caller's own stays
        // unchanged.
        spawning.m_Hero = hero;
        enemy->DoAppear(spawning);
        return enemy;
    }
    ZombieController* Spawn(EnemyClass kind, Vec2 place, const Spawning& spawning = {}) {
        return Spawn(kind, BossClass::None, place, spawning);
    }
    // The expectation doesn't stop the test, so an enemy that fails to appear within ten seconds
    // is still returned.
    ZombieController* Ready(EnemyClass kind, Vec2 place, const Spawning& spawning = {}) {
        ZombieController* enemy = Spawn(kind, place, spawning);
        EXPECT_TRUE(Until([&] { return enemy->HasAppeared(); }));
        return enemy;
    }
    // Takes a fresh instance id for each call, because an enemy ignores a second blow with the
    // same id. The result says whether the blow counted.
    static bool Hit(ZombieController* enemy, float damage) {
        return enemy->DoHitted({.m_Dam = damage, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()}, {},
                               false);
    }
    // Counts from the start of the test, so a loop over cases has to subtract the value from
    // before its case.
    float Lost() const { return kHeroHealth - hero->m_HeroDataCurrent->m_HP; }

    // As a member it is opened before the constructor body runs, and so before the prefabs are
    // loaded.
    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    HeroController* hero = nullptr;
};
