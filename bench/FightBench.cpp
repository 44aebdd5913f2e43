#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "data/facade/Heroes.h"
#include "enemies/ZombieController.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "framework/GamePrefabManager.h"
#include "framework/GameTag.h"
#include "framework/TemplateLoaders.h"
#include "heroes/HeroController.h"
#include "weapons/BulletController.h"

namespace {

constexpr float kForEver = 1e30f; // health

// A crowd that hunts a hero, and a fire of 50 bullets a second into it: two heroes' fastest guns. Nobody dies.
struct Fight {
    explicit Fight(int enemies) {
        Object* ground = Object::Create("ground");
        ground->SetTag(GameTag::GROUND);
        ground->SetLayer(Layers::Index(GameTag::GROUND));
        ground->SetPosition({0, -0.5f});
        ground->AddComponent<BoxCollider>()->m_Size = {200, 1};
        GamePrefabManager::getInstance()->LoadPrefabs();
        AddHero();
        for (int i = 0; i < enemies; i++)
            AddEnemy({4 + static_cast<float>(i) * 12 / static_cast<float>(enemies), 0.05f});
        world.Run(3);
    }

    void AddHero() {
        const auto model = DBHelper::GetHeroByNameCode("Hank")->CalcStats();
        model->m_HP = kForEver;
        hero = Object::Instantiate(*GameUtils::LoadPrefabHero(*model), Vec2{0, 0.05f})->GetComponent<HeroController>();
        hero->IS_INGAME = true;
        hero->SetHeroData(*model);
        hero->StartMission();
    }

    void AddEnemy(Vec2 place) {
        auto* enemy =
            Pool::Spawn(*GameUtils::LoadPrefabZombie(EnemyClass::Runner), place)->GetComponent<ZombieController>();
        enemy->m_Hero = hero;
        enemy->m_MinPosX = -100;
        enemy->m_MaxPosX = 100;
        enemy->m_TimeAutoDie = kForEver;
        enemy->m_ScaleHP = kForEver;
        enemy->ResetData();
        enemy->DoAppear(0);
    }

    void Step() {
        BulletController* bullet = BulletController::Spawn(*original, {0, 1}, hero, &weapon);
        bullet->m_Dmg = 1;
        bullet->StartMove({20, 1}, 0, 2, true);
        world.Frame(Time::kFixedDelta);
    }

    World world;
    NewGame game;
    HeroController* hero = nullptr;
    const BulletController* original = Resources::LoadTemplate<BulletController>(
        "Prefabs/GamePlay/Weapon/GunEffect/repeater/small/bullet_repeater_small");
    WeaponModel weapon;
};

void AFixedStepAndItsFrame(benchmark::State& state) {
    Fight fight(static_cast<int>(state.range(0)));
    fight.weapon.m_Pierce = 3;
    fight.weapon.m_Accurency = 4;
    for (auto _ : state) fight.Step();
    if (fight.hero->m_ListEnemies.size() != static_cast<std::size_t>(state.range(0)))
        state.SkipWithError("somebody is missing");
    state.SetComplexityN(state.range(0));
}
BENCHMARK(AFixedStepAndItsFrame)->Arg(25)->Arg(50)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond)->Complexity();

}
