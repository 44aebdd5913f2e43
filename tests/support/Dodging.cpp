#include "support/Dodging.h"

#include "bosses/captain/CannonWarning.h"
#include "bosses/shots/BulldozerRocket.h"
#include "bosses/shots/EvilMechRocket.h"
#include "data/state/GameConfigManager.h"
#include "enemies/body/ZombieController.h"
#include "enemies/body/ZombieDamBox.h"
#include "enemies/effects/WarningSingle.h"
#include "enemies/shots/Z_ThrowerBullet.h"
#include "enemies/shots/ZombieBomb.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/draw/Renderers.h"
#include "engine/figures/Animator.h"
#include "engine/figures/FigureLibrary.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/run/InGameManager.h"
#include "ingame/pieces/BossFence.h"
#include "ingame/pieces/MovableGround.h"
#include "support/Obstacles.h"
#include "weapons/beams/LaserBeamController.h"

namespace {
constexpr float kStep = 0.05f, kNever = 100; // seconds
constexpr int kSteps = 22, kAlways = 1000;
constexpr Vec2 kHalfHero{0.35f, 0.75f}, kToMiddle{0, 0.8f};
constexpr float kCloseShave = 0.45f, kBossReach = 2.2f, kSignCovers = 1.2f, kBandCovers = 6, kLongestBeam = 30;
constexpr float kFastest = 40; // what seems faster was put there
// What things cost him, for each step that they last.
constexpr float kHurt = 10, kUneasy = 0.6f, kAtTheEdge = 0.15f, kFall = 1000, kJump = 0.5f, kOtherPlan = 0.2f;

struct Thing {
    Vec2 place, half, velocity;
    float gravity = 0, radius = 0;
    float from = 0, until = kNever;
    float cost = kHurt;

    Vec2 At(float t) const { return place + velocity * t - Vec2{0, gravity * t * t / 2}; }
    float GapTo(Vec2 middle, float t) const {
        const Vec2 way = At(t) - middle, both = half + kHalfHero;
        return Vec2{std::max(std::abs(way.x) - both.x, 0.0f), std::max(std::abs(way.y) - both.y, 0.0f)}.Length() -
               radius;
    }
};
struct Beam {
    Vec2 start;
    float angle, turns;

    float GapTo(Vec2 middle, float t) const {
        const Vec2 along = Vec2::FromAngle(angle + turns * t);
        const float far = std::clamp(Vec2::Dot(middle - start, along), 0.0f, kLongestBeam);
        const float gap = Thing{.place = start + along * far}.GapTo(middle, 0);
        return gap < kCloseShave && Physics::RayCast(start, along, far, Layers::Mask({GameTag::GROUND})) ? kNever : gap;
    }
};
struct Plan {
    float side;
    int walksFor, jumpsAt, jumpsAgainAt; // steps
};

Thing ThingOf(const Collider& shape, Vec2 velocity) {
    return {.place = shape.Bounds().Center(), .half = shape.Bounds().Size() / 2, .velocity = velocity};
}

// Its flight, and its blast where it comes down.
void AddBomb(std::vector<Thing>& things, const Collider& shape, const Body& body, float blast) {
    Thing bomb = ThingOf(shape, body.Velocity());
    bomb.gravity = body.m_GravityScale * Physics::Gravity().Length();
    for (int i = 0; i < kSteps && bomb.until == kNever; i++) {
        const float t = kStep * static_cast<float>(i);
        const Vec2 way = bomb.At(t + kStep) - bomb.At(t);
        if (way.y >= 0) continue;
        const PhysicsHit floor = Physics::RayCast(bomb.At(t), way, way.Length(), OnPlatformDetect::GroundLayers());
        if (!floor) continue;
        bomb.until = t + kStep;
        things.push_back({.place = floor.point, .radius = blast, .from = t - 2 * kStep, .until = t + 2 * kStep});
    }
    things.push_back(bomb);
}

// He reads a wind-up: he knows where the animation that has begun will take its damage boxes.
void AddComingBlows(std::vector<Thing>& things, Skeleton& shown) {
    const TrackEntry* playing = shown.Current(0);
    const figures::Figure* figure = figures::FigureLibrary::Get().FindFigure(shown.m_Figure);
    if (!playing || playing->isLooping || !figure || figure->hitBoxes.empty()) return;
    figures::Animator ahead;
    ahead.SetFigure(figure);
    ahead.Set(0, playing->animation, /*loop*/ false);
    ahead.Advance(playing->time);
    const float unit = kShapeUnit * figure->scale;
    for (int i = 1; i <= kSteps; i++) {
        ahead.Advance(kStep);
        const float t = kStep * static_cast<float>(i);
        for (const auto& [name, box] : figure->hitBoxes) {
            if (!ahead.Shown().contains(name)) continue;
            const Vec2 place = ahead.GetPose()[box.bone].Point(box.center) * unit;
            things.push_back({.place = shown.GetObject()->ToWorld().Point(place),
                              .half = box.size * (unit / 2),
                              .from = t - 1.5f * kStep,
                              .until = t + 1.5f * kStep});
        }
    }
}

// Who can't afford a hit takes every wind-up for that of a lunge, to either side.
void AddLunges(std::vector<Thing>& things, const ZombieController& boss) {
    constexpr float kLunge = 18;
    constexpr Vec2 kHalfBlow{2, 1.15f};
    const TrackEntry* playing = boss.m_SkeletonAnim->Current(0);
    if (!playing || !playing->animation.ends_with("_start")) return;
    const float left = playing->length - playing->time;
    for (const float speed : {-kLunge, kLunge})
        things.push_back({.place = boss.Position() + Vec2{-speed * left, kHalfBlow.y},
                          .half = kHalfBlow,
                          .velocity = {speed, 0},
                          .from = left});
}

// The deeper in it, the worse: so he finds the way out, even where that takes longer than he plans.
void AddPlaceToLeave(std::vector<Thing>& things, const Rect& area, float cost) {
    for (float half = area.w / 2; half > 0; half--)
        things.push_back({.place = area.Center(), .half = {half, area.h / 2}, .cost = cost});
}

void AddFiresAndSinkingGrounds(std::vector<Thing>& things) {
    for (const Rect& beam : Obstacles::LitBeams()) things.push_back({.place = beam.Center(), .half = beam.Size() / 2});
    for (const MovableGround* ground : Object::FindAllOfType<MovableGround>()) {
        if (!Obstacles::IsSinking(*ground)) continue;
        const Rect block = ground->GetComponentInChildren<Collider>()->Bounds();
        AddPlaceToLeave(things, {block.x, block.y, block.w, block.h + 1}, kHurt);
    }
}

void AddWindUps(std::vector<Thing>& things) {
    for (const ZombieController* boss : Object::FindAllOfType<ZombieController>())
        if (boss->IsBoss())
            for (Skeleton* figure : boss->GetObject()->GetComponentsInChildren<Skeleton>())
                AddComingBlows(things, *figure);
    for (const BulldozerRocket* rocket : Object::FindAllOfType<BulldozerRocket>())
        if (rocket->IS_ALIVE && rocket->m_State != BulldozerRocket::State::Prepare)
            things.push_back({.place = rocket->m_TargetPos, .radius = rocket->m_DamRadius, .from = 4 * kStep});
}

template <class Bomb>
void AddBombsOfKind(std::vector<Thing>& things) {
    for (const Bomb* bomb : Object::FindAllOfType<Bomb>())
        if (bomb->IS_ALIVE) AddBomb(things, *bomb->m_Collider, *bomb->m_RigidBody2D, bomb->m_DamRadius);
}
void AddBombs(std::vector<Thing>& things) {
    AddBombsOfKind<Z_ThrowerBullet>(things);
    AddBombsOfKind<ZombieBomb>(things);
    AddBombsOfKind<EvilMechRocket>(things);
}

void AddSigns(std::vector<Thing>& things) {
    // He can't see the end of so wide a sign within his second: the deeper in it, the worse.
    for (const CannonWarning* band : Object::FindAllOfType<CannonWarning>())
        for (float half = 1; half <= kBandCovers; half++)
            things.push_back({.place = band->Position(), .half = {half, kLongestBeam}, .cost = kUneasy});
    for (const WarningSingle* sign : Object::FindAllOfType<WarningSingle>())
        things.push_back({.place = sign->Position(), .half = {kSignCovers, 1}, .cost = kUneasy});
}

// The hero as he would move.
struct Ghost {
    const HeroController& hero;
    Vec2 place = hero.Position();
    float rises = hero.Legs().Velocity().y;
    bool stands = hero.Legs().IsOnGround() && rises < 1;
    int jumps = stands ? 0 : hero.Legs().JumpCount();

    void Jump() {
        if (jumps >= hero.m_HeroDataCurrent->m_JumpCount) return;
        rises = hero.Legs().JumpSpeed().y * (stands ? 1 : GameConfigManager::getInstance()->CF_SECOND_JUMP_HEIGH_RATIO);
        stands = false;
        jumps++;
    }
    bool HasRoom(float ahead) const {
        const PhysicsHit wall =
            Physics::RayCast(place + kToMiddle, {ahead, 0}, std::abs(ahead), Layers::Mask({GameTag::HERO_WALL}));
        if (wall && wall.collider->GetComponentInParent<BossFence>()) return false;
        return InGameManager::CheckPointInsideScreen(place.x + ahead, hero.Position().y);
    }
    void Step(float side) {
        constexpr Vec2 kKnee{0, 0.3f};
        const float way = (stands ? hero.m_HeroDataCurrent->m_MoveSpeed : hero.Legs().JumpSpeed().x) * kStep;
        if (side != 0 && HasRoom(side * (way + kHalfHero.x)) &&
            !Physics::RayCast(place + kKnee, {side, 0}, way + kHalfHero.x, Layers::Mask({GameTag::GROUND})))
            place.x += side * way;
        const float gravity = hero.GetComponent<Body>()->m_GravityScale * Physics::Gravity().Length();
        const float up = (rises - gravity * kStep / 2) * kStep;
        rises -= gravity * kStep;
        const PhysicsHit floor = up < 0 ? FloorWithin(kKnee.y - up) : PhysicsHit();
        stands = bool(floor);
        place.y = stands ? floor.point.y : place.y + up;
        if (!stands) return;
        rises = 0;
        jumps = 0;
    }
    PhysicsHit FloorWithin(float depth) const {
        const PhysicsHit floor =
            Physics::RayCast(place + Vec2{0, 0.2f}, {0, -1}, depth, OnPlatformDetect::GroundLayers());
        const auto* ground = floor ? floor.collider->GetComponentInParent<MovableGround>() : nullptr;
        return ground && Obstacles::IsSunk(*ground) ? PhysicsHit() : floor;
    }
};

float CostOfGap(float gap, float cost) { return gap <= 0 ? cost : cost * std::max(1 - gap / kCloseShave, 0.0f) / 4; }
}

struct Dodging::Dangers {
    std::vector<Thing> things;
    std::vector<Beam> beams;
    bool hasBoss = false;

    float CostAt(Vec2 middle, float t) const {
        float cost = 0;
        for (const Thing& thing : things) {
            if (t < thing.from || t > thing.until) continue;
            cost += CostOfGap(std::min(thing.GapTo(middle, t), thing.GapTo(middle, t - kStep / 2)), thing.cost);
        }
        for (const Beam& beam : beams) cost += CostOfGap(beam.GapTo(middle, t), kHurt);
        return cost;
    }
    bool Threaten(const HeroController& hero, Move move) const {
        constexpr int kSoon = 12; // steps
        Ghost ghost{hero};
        if (move.jumps) ghost.Jump();
        for (int i = 1; i <= kSoon; i++) {
            ghost.Step(move.side);
            if (CostAt(ghost.place + kToMiddle, kStep * static_cast<float>(i)) > kUneasy) return true;
        }
        return false;
    }
    float CostOf(const HeroController& hero, const Plan& plan) const {
        constexpr float kElbowRoom = 2, kDeepest = 6;
        Ghost ghost{hero};
        float cost = 0;
        for (int i = 0; i < kSteps; i++) {
            if (i == plan.jumpsAt || i == plan.jumpsAgainAt) {
                ghost.Jump();
                cost += i == 0 ? 1.2f * kJump : kJump; // as late as will do
            }
            ghost.Step(i < plan.walksFor ? plan.side : 0);
            const float t = kStep * static_cast<float>(i + 1);
            cost += CostAt(ghost.place + kToMiddle, t) / (1 + t); // what is far off may never come
            if (!ghost.HasRoom(kElbowRoom) || !ghost.HasRoom(-kElbowRoom)) cost += kAtTheEdge;
        }
        return cost + (ghost.FloorWithin(kDeepest + std::max(ghost.place.y - hero.Position().y, 0.0f)) ? 0 : kFall);
    }
};

Vec2 Dodging::ChangeOf(const Component& thing, Vec2 now) {
    m_Seen[&thing] = now;
    const auto before = m_SeenBefore.find(&thing);
    const auto passed = static_cast<float>(Time::Now() - m_LookedAt);
    return before == m_SeenBefore.end() || passed <= 0 ? Vec2{} : (now - before->second) / passed;
}

// As it moved since the last look; `atFirst` when it was seen just now, or was put there.
Vec2 Dodging::VelocityOf(const Collider& shape, Vec2 atFirst) {
    const Vec2 velocity = ChangeOf(shape, shape.Bounds().Center());
    return velocity == Vec2{} || velocity.Length() > kFastest ? atFirst : velocity;
}

Dodging::Dangers Dodging::Look(bool isFrail) {
    Dangers seen;
    m_SeenBefore = std::exchange(m_Seen, {});
    SeeBosses(seen, isFrail);
    if (!seen.hasBoss && !isFrail) return seen;
    SeeBlows(seen, isFrail);
    AddWindUps(seen.things);
    AddFiresAndSinkingGrounds(seen.things);
    SeeShots(seen);
    AddBombs(seen.things);
    AddSigns(seen.things);
    SeeBeams(seen);
    m_LookedAt = Time::Now();
    return seen;
}

void Dodging::SeeBosses(Dangers& seen, bool isFrail) {
    for (const ZombieController* enemy : Object::FindAllOfType<ZombieController>()) {
        if (!enemy->IsBoss() || !enemy->IS_ALIVE || !enemy->m_Collider || enemy->IsWaiting()) continue;
        seen.hasBoss = true;
        Thing& body = seen.things.emplace_back(ThingOf(*enemy->m_Collider, VelocityOf(*enemy->m_Collider)));
        body.half += {kBossReach, kBossReach}; // no shot can be dodged right below a flyer
        body.cost = kUneasy;
        if (isFrail) AddLunges(seen.things, *enemy);
    }
}

void Dodging::SeeBlows(Dangers& seen, bool isFrail) {
    for (const ZombieDamBox* box : Object::FindAllOfType<ZombieDamBox>()) {
        const Body* body = box->GetComponentInParent<Body>();
        if (!box->m_Collider->IsLive()) continue;
        const Vec2 velocity = VelocityOf(*box->m_Collider, body ? body->Velocity() : Vec2{});
        Thing& blow = seen.things.emplace_back(ThingOf(*box->m_Collider, velocity));
        // A boss that turns round throws its box to the other side: one look that takes this for its way is fatal.
        if (isFrail && seen.hasBoss && body) blow.velocity = body->Velocity();
    }
}

void Dodging::SeeShots(Dangers& seen) {
    for (const ZombieBulletController* shot : Object::FindAllOfType<ZombieBulletController>()) {
        if (!shot->IS_ALIVE) continue;
        const Vec2 fired = shot->m_MoveDirect * shot->m_BulletData->m_BulletSpeed;
        seen.things.push_back(ThingOf(*shot->m_Collider, VelocityOf(*shot->m_Collider, fired)));
    }
}

void Dodging::SeeBeams(Dangers& seen) {
    for (const LaserBeamController* laser : Object::FindAllOfType<LaserBeamController>()) {
        if (!laser->beam || !laser->beam->IsLive() || laser->GetComponentInParent<HeroController>()) continue;
        const Vec2 along = (laser->endPos - laser->startPos).Normalized(), change = ChangeOf(*laser, along);
        seen.beams.push_back({laser->startPos, along.Angle(), (along.x * change.y - along.y * change.x) / kDegToRad});
    }
}

std::optional<Dodging::Move> Dodging::Instead(const HeroController& hero, Move meant) {
    constexpr int kShortWalk = 4, kLongWalk = 10, kToTheTop = 8;
    const bool isFrail = hero.m_HeroData->m_HP < 1;
    Dangers seen = Look(isFrail);
    if (!seen.hasBoss && !(isFrail && seen.Threaten(hero, meant))) return std::nullopt;
    const float wider = hero.m_HitBox->GetComponent<Collider>()->Bounds().w / 2 - kHalfHero.x; // on the jet
    for (Thing& thing : seen.things) thing.half.x += std::max(wider, 0.0f);
    float least = seen.CostOf(hero, {meant.side, seen.hasBoss ? kShortWalk : kAlways, meant.jumps ? 0 : -1, -1}) -
                  (meant.jumps ? 2 * kJump : 0);
    std::optional<Move> best;
    const auto consider = [&](const Plan& plan) {
        if (least <= kOtherPlan) return;
        const float cost = seen.CostOf(hero, plan) + kOtherPlan;
        if (cost >= least) return;
        least = cost;
        best = {plan.side, plan.jumpsAt == 0};
    };
    for (const int jumpsAt : {-1, 0, 2, 4, 8}) {
        for (const int again : {-1, jumpsAt + kToTheTop}) {
            if (jumpsAt < 0 && again >= 0) continue;
            consider({0, 0, jumpsAt, again});
            for (const int walksFor : {kShortWalk, kLongWalk, kAlways})
                for (const float side : {-1.0f, 1.0f}) consider({side, walksFor, jumpsAt, again});
        }
    }
    return best;
}
