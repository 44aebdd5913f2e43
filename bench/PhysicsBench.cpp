/*
 * Times one frame of a crowded physics world. The walkers query the ground and set their own
 * velocity; the shots are moved by position and count the triggers that they meet. Fight builds
 * the scene, runs 50 frames untimed, then times one frame per iteration. The hits are summed into
 * a counter at the end, so that a change in speed can be read against the contacts that were
 * found.
 */
#include <benchmark/benchmark.h>

#include "engine/physics/Physics.h"

namespace {

// Looks for ground below its feet at every step, as fighters do.
class Walker : public Component {
    COMPONENT(Walker)
public:
    float speed = 1;
    void OnFixedUpdate() override {
        // The mask keeps the query to the Ground layer, so the walker's own colliders, on the
        // Zombie layer, can't pass for a floor.
        const bool isOnGround = !Physics::OverlapCircle(Position() - Vec2{0, 1}, 0.3f, m_Ground).empty();
        auto* body = GetComponent<Body>();
        if (isOnGround) body->SetVelocityX(speed);
        // Turns back towards x = 50 and keeps the pace: at x = 66 the sign of 50 - 66 makes a
        // speed of 3 into -3. Taking the sign from the position, not flipping it, keeps a walker
        // who is still outside from turning again at the next step.
        if (std::abs(Position().x - 50) > 15) speed = std::copysign(speed, 50 - Position().x);
    }

private:
    std::uint32_t m_Ground = Layers::Mask({"Ground"});
};
REFLECT_COMPONENT(Walker, Component, FIELDS(), METHODS())

class Shot : public Component {
    COMPONENT(Shot)
public:
    int hits = 0;
    void OnFixedUpdate() override {
        const float x = Position().x + 0.5f;
        // Past 70 a shot starts over: from 69.8 it would reach 70.3, so it goes to 30.
        SetPosition({x > 70 ? 30 : x, Position().y});
    }
    void OnTriggerEnter(Collider& other) override {
        // The ground and an enemy's capsule are solid and don't count; his hitbox child is a
        // trigger and does.
        if (!other.m_IsTrigger) return;
        hits++;
        SetPosition({30, Position().y}); // back to the gun
    }
};
REFLECT_COMPONENT(Shot, Component, FIELDS(), METHODS())

template <class Shape>
Shape* Add(Object* object, const char* layer, bool isTrigger) {
    object->SetLayer(Layers::Index(layer));
    auto* shape = object->AddComponent<Shape>();
    shape->m_IsTrigger = isTrigger;
    return shape;
}

// 100 enemies and 300 shots above 200 boxes of ground, crowded into 30 metres. A step may cost a tenth of a frame of
// 60 Hz: 1.67 ms.
void Fight(benchmark::State& state) {
    World world;
    for (int i = 0; i < 200; i++) {
        Object* ground = Object::Create("ground");
        // Boxes lie every half metre in two rows: box 3 is at x = 1.5, y = 3.5, box 4 at x = 2, y
        // = -0.5.
        ground->SetPosition({static_cast<float>(i) * 0.5f, static_cast<float>(i % 2) * 4 - 0.5f});
        Add<BoxCollider>(ground, "Ground", false);
    }
    for (int i = 0; i < 100; i++) {
        Object* enemy = Object::Create("enemy");
        enemy->SetPosition({35 + static_cast<float>(i) * 0.3f, 1});
        Add<CapsuleCollider>(enemy, "Zombie", false)->m_Size = {0.8f, 2};
        Add<BoxCollider>(Object::Create("hitbox", enemy), "Zombie", true)->m_Size = {0.8f, 2};
        enemy->AddComponent<Body>();
        enemy->AddComponent<Walker>()->speed = 1 + static_cast<float>(i % 5);
    }
    for (int i = 0; i < 300; i++) {
        Object* shot = Object::Create("shot");
        shot->SetPosition({30 + static_cast<float>(i) * 0.13f, 0.2f + static_cast<float>(i % 17) * 0.2f});
        Add<CircleCollider>(shot, "Bullet", true)->m_Radius = 0.1f;
        shot->AddComponent<Shot>();
    }
    for (int i = 0; i < 50; i++) world.Frame(Time::kFixedDelta);
    for (auto _ : state) world.Frame(Time::kFixedDelta);
    int hits = 0;
    for (Shot* shot : Object::FindAllOfType<Shot>()) hits += shot->hits;
    // The sum includes hits from the 50 untimed frames, so these are added to the divisor too.
    state.counters["hits a step"] = static_cast<double>(hits) / static_cast<double>(state.iterations() + 50);
}
BENCHMARK(Fight)->Unit(benchmark::kMillisecond);

}
