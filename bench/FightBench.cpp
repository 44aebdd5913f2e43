#include <benchmark/benchmark.h>

#include "../tests/support/Dummy.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "framework/GameTag.h"
#include "weapons/BulletController.h"

namespace {

constexpr int kBulletsAStep = 1; // 50 a second: two heroes' fastest guns

// Enemies who stand in a crowd and can't be killed, and somebody who fires into it without a pause.
struct Fight {
    explicit Fight(int enemies) {
        Object* ground = Object::Create("ground");
        ground->SetTag(GameTag::GROUND);
        ground->SetLayer(Layers::Index("Ground"));
        ground->SetPosition({0, -0.5f});
        ground->AddComponent<BoxCollider>()->m_Size = {200, 1};
        for (int i = 0; i < enemies; i++) AddEnemy({4 + static_cast<float>(i) * 12 / static_cast<float>(enemies), 0});
        world.Run(1);
    }

    static void AddEnemy(Vec2 place) {
        Object* object = Object::Create("enemy");
        object->SetTag(GameTag::ZOMBIE);
        object->SetLayer(Layers::Index("Zombie"));
        object->SetPosition(place);
        object->AddComponent<Body>();
        object->AddComponent<CapsuleCollider>()->m_Offset = {0, 0.9f};
        auto* hitBox = object->AddComponent<CapsuleCollider>();
        hitBox->m_Offset = {0, 0.9f};
        hitBox->m_IsTrigger = true;
        Dummy::Place(object, 1e30f);
        auto* figure = Object::Create("figure", object)->AddComponent<Skeleton>();
        figure->SetFigure("walker");
        figure->SetAnimation(0, "run", true);
    }

    void Step() {
        for (int i = 0; i < kBulletsAStep; i++) {
            BulletController* bullet = BulletController::Spawn(*original, {0, 1}, nullptr, &weapon);
            bullet->m_Dmg = 1;
            bullet->StartMove({20, 1}, 0, 2, true);
        }
        world.Frame(Time::kFixedDelta);
    }

    World world;
    const BulletController* original = Resources::LoadTemplate<BulletController>(
        "Prefabs/GamePlay/Weapon/GunEffect/repeater/small/bullet_repeater_small");
    WeaponModel weapon;
};

void AFixedStepAndItsFrame(benchmark::State& state) {
    Fight fight(static_cast<int>(state.range(0)));
    fight.weapon.m_Pierce = 3;
    fight.weapon.m_Accurency = 4;
    for (auto _ : state) fight.Step();
    state.SetComplexityN(state.range(0));
}
BENCHMARK(AFixedStepAndItsFrame)->Arg(25)->Arg(50)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond)->Complexity();

}
