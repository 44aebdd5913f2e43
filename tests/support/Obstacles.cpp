#include "support/Obstacles.h"

#include "engine/physics/Physics.h"
#include "heroes/run/InGameManager.h"
#include "ingame/pickups/ItemBaseController.h"
#include "ingame/pickups/ItemBoxController.h"
#include "ingame/pieces/Chasers.h"
#include "ingame/pieces/DropablePlatform.h"
#include "ingame/pieces/MovableGround.h"
#include "ingame/race/Truck.h"
#include "ingame/traps/BeamTrap.h"
#include "ingame/traps/Breakables.h"

namespace {
constexpr float kHalfWidth = 0.45f, kHeight = 1.6f, kLooksAhead = 1;
constexpr float kSunk = 2; // below its rest, a ground is in the chasm

Rect BodyAt(Vec2 foot) { return {foot.x - kHalfWidth, foot.y, 2 * kHalfWidth, kHeight}; }

bool HoldsHealth(const ItemBoxController& box) {
    return box.m_HP > 0 && box.m_ItemData->m_ItemType == ItemInGame::ItemType::ItemHP;
}

bool IsBehindGround(Vec2 at, Vec2 hero, const Component& thing) {
    const Vec2 gun = hero + Vec2{0, 1}, way = at - gun;
    const auto hit = Physics::RayCast(gun, way, way.Length(), Layers::Mask({"Ground"}));
    return hit && hit.collider.Get() != thing.GetComponentInChildren<Collider>();
}
}

std::optional<Vec2> Obstacles::NearestToShoot(Vec2 hero) {
    std::optional<Vec2> nearest;
    const auto consider = [&](const ShootableObjectController& thing) {
        const Vec2 at = thing.GetComponentInChildren<Collider>()->Bounds().Center();
        if (thing.m_HP <= 0 || !InGameManager::CheckPointInsideCamera(at.x, at.y)) return;
        if (IsBehindGround(at, hero, thing)) return;
        if (!nearest || Vec2::Distance(at, hero) < Vec2::Distance(*nearest, hero)) nearest = at;
    };
    for (const WallBreakable* wall : Object::FindAllOfType<WallBreakable>()) consider(*wall);
    for (const DropablePlatform* drop : Object::FindAllOfType<DropablePlatform>()) consider(*drop->m_Engine);
    for (const TruckBomb* barrel : Object::FindAllOfType<TruckBomb>()) consider(*barrel->m_ShootableObj);
    for (const ItemBoxController* box : Object::FindAllOfType<ItemBoxController>())
        if (HoldsHealth(*box)) consider(*box);
    return nearest;
}

std::optional<Vec2> Obstacles::HealthNear(Vec2 hero) {
    constexpr float kWorthTheWay = 5;
    const auto isNear = [&](Vec2 at) {
        return Vec2::Distance(at, hero) < kWorthTheWay && InGameManager::CheckPointInsideCamera(at.x, at.y);
    };
    for (const ItemHPController* item : Object::FindAllOfType<ItemHPController>())
        if (!item->IS_ACTIVE && isNear(item->Position())) return item->Position();
    for (const ItemBoxController* box : Object::FindAllOfType<ItemBoxController>())
        if (HoldsHealth(*box) && isNear(box->Position())) return box->Position();
    return std::nullopt;
}

bool Obstacles::IsInTrap(Vec2 hero) {
    return std::ranges::any_of(Object::FindAllOfType<TrapDPS>(),
                               [&](const TrapDPS* trap) { return trap->m_Collider->Bounds().Overlaps(BodyAt(hero)); });
}

std::vector<Rect> Obstacles::LitBeams() {
    std::vector<Rect> beams;
    for (const BeamTrap* trap : Object::FindAllOfType<BeamTrap>()) {
        const bool warmsUp = trap->m_AnimStartPos && trap->m_AnimStartPos->CurrentAnimation(0) == "start";
        if (trap->m_Collider->IsEnabled() || warmsUp) beams.push_back(trap->m_Collider->Bounds());
    }
    return beams;
}

bool Obstacles::IsBeamAhead(Vec2 hero, float side) {
    return std::ranges::any_of(LitBeams(), [&](const Rect& beam) {
        return !beam.Overlaps(BodyAt(hero)) && beam.Overlaps(BodyAt(hero + Vec2{side * kLooksAhead, 0}));
    });
}

bool Obstacles::IsAnybodyChasing() { return Object::FindOfType<ChasingHazard>() != nullptr; }

std::optional<float> Obstacles::WhereABarrelLands() {
    for (const TruckBomb* barrel : Object::FindAllOfType<TruckBomb>()) {
        if (!barrel->IS_ALIVE) continue;
        const Vec2 at = barrel->Position(), speed = barrel->m_RigidBody2D->Velocity();
        const float gravity = Physics::Gravity().Length() * barrel->m_RigidBody2D->m_GravityScale;
        return at.x + speed.x * (speed.y + std::sqrt(speed.y * speed.y + 2 * gravity * std::max(0.0f, at.y))) / gravity;
    }
    return std::nullopt;
}

bool Obstacles::IsSunk(const MovableGround& ground) { return ground.Position().y < ground.m_OriginPosY - kSunk; }
bool Obstacles::IsSinking(const MovableGround& ground) {
    return IsSunk(ground) || (ground.m_CanMove && ground.m_TargetMove.y < ground.m_OriginPosY - kSunk);
}
