/*
 * Plays a small shooting scene. In each fixed step RangeHero gets a Wish, from the keys or from a
 * routine that walks a tour, and moves, animates and shoots by it. A shot makes a RangeBullet,
 * which calls Hit on the RangeTarget it meets; the target counts down, falls and rises again.
 * TestRange gives the blocks the colliders and layers that IsStanding and DropThrough depend on,
 * and moves the camera.
 */
#include "engine/app/TestRange.h"

#include "engine/draw/Renderers.h"
#include "engine/figures/Scenery.h"
#include "engine/figures/Skeleton.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"

REFLECT_COMPONENT(TestRange, Component, FIELDS(m_Popup, m_Hero, m_Camera), METHODS(ShowPopup, HidePopup))
REFLECT_COMPONENT(RangeHero, Component, FIELDS(m_Figure, m_Target, m_Speed, m_JumpSpeed), METHODS(StandAgain))
REFLECT_COMPONENT(RangeBullet, Component, FIELDS(m_Velocity), METHODS())
REFLECT_COMPONENT(RangeTarget, Component, FIELDS(m_Figure, m_Hits), METHODS(Rise))

namespace {

// A bullet gets 22 * 1 = 22 units far before it is removed.
constexpr float kBulletSpeed = 22, kShotEvery = 0.14f, kBulletLife = 1;
constexpr float kCameraFollows = 0.25f;
// Added to the target's position both for the aim and for the bullet's way, so that the two agree.
constexpr Vec2 kChest{0, 1};

// Where the hero goes by itself, and how it gets there; there it shoots.
struct Stop {
    float x;
    bool jumps, drops;
};
constexpr Stop kTour[] = {{1, false, false},  {3.2f, true, false}, {2.6f, false, true},
                          {-2, false, false}, {-4, true, false},   {-4.4f, false, true}};

void PlayEffect(const char* effect, Vec2 where, float degrees = 0) {
    Object* object = Object::Create(effect);
    object->SetPosition(where);
    object->SetRotation(degrees);
    auto* particles = object->AddComponent<Particles>();
    particles->m_Effect = effect;
    particles->m_SortingOrder = 30;
    particles->Play();
    // The effect removes itself, so callers keep nothing.
    Object::Destroy(object, 2.0f);
}

}

// ---- the place

void TestRange::OnStart() {
    HidePopup();
    for (GroundBlock* block : GetObject()->GetComponentsInChildren<GroundBlock>()) {
        auto* ground = block->GetObject()->AddComponent<BoxCollider>();
        ground->m_Size = block->m_Size;
        // Blocks above height 0 become platforms that can be dropped through, the others solid
        // ground. IsStanding asks for both layers by these names.
        ground->m_IsOneWay = block->Position().y > 0;
        block->GetObject()->SetLayer(Layers::Index(ground->m_IsOneWay ? "Platform" : "Ground"));
    }
}
void TestRange::OnLateUpdate() {
    // Runs after the frame hooks. The camera goes a quarter of the hero's way: hero at 4, camera
    // at 1.
    m_Camera->SetPosition({m_Hero->Position().x * kCameraFollows, m_Camera->Position().y});
}
void TestRange::ShowPopup() { m_Popup->SetActive(true); }
void TestRange::HidePopup() { m_Popup->SetActive(false); }

// ---- the hero

Routine RangeHero::PlayByItself() {
    while (!m_IsPlayed)
        for (const Stop& stop : kTour) {
            const float way = stop.x - Position().x;
            m_Wish = {.run = std::copysign(1.0f, way), .jumps = stop.jumps, .drops = stop.drops};
            co_await FixedStep();
            // Jump and drop are wished for one step only, so a stop brings one jump and not
            // another at each landing.
            m_Wish.jumps = m_Wish.drops = false;
            // The product stays positive until the hero has passed the stop. From -4.4 to 1 way is
            // 5.4; at 1.05 the product is -0.05 * 5.4, and the walk ends. The limit of 200 steps
            // frees a hero that is stuck.
            for (int steps = 0; steps < 200 && (stop.x - Position().x) * way > 0; steps++) co_await FixedStep();
            // Replaces the whole wish, so run is 0 again and it stands while it shoots.
            m_Wish = {.shoots = true};
            co_await Seconds(1.2);
        }
}

RangeHero::Wish RangeHero::ReadKeys() {
    const bool isLeft = Input::IsHeld(Key::Left) || Input::IsHeld(Key::A);
    const bool isRight = Input::IsHeld(Key::Right) || Input::IsHeld(Key::D);
    // Both directions held give 1 - 1 = 0.
    return {.run = static_cast<float>(isRight - isLeft),
            .jumps = Input::IsDown(Key::Up) || Input::IsDown(Key::W),
            .drops = Input::IsDown(Key::Down) || Input::IsDown(Key::S),
            .shoots = Input::IsHeld(Key::Space)};
}

void RangeHero::OnFixedUpdate() {
    const Wish keys = ReadKeys();
    // The first key takes over for good. The routine may still finish its tour, but its wishes no
    // longer count.
    m_IsPlayed |= keys.run != 0 || keys.jumps || keys.drops || keys.shoots;
    const Wish wish = m_IsPlayed ? keys : m_Wish;
    Move(wish);
    Animate(wish);
    if (wish.shoots && Time::Now() >= m_NextShot) Shoot();
}

bool RangeHero::IsStanding() const {
    // Touching isn't enough: on the way up through a platform the hero touches it too, and could
    // jump again in the air.
    return GetComponent<Body>()->Velocity().y < 0.1f &&
           GetComponent<Collider>()->IsTouchingLayers(Layers::Mask({"Ground", "Platform"}));
}

void RangeHero::Move(const Wish& wish) {
    Body& body = *GetComponent<Body>();
    body.SetVelocityX(wish.run * m_Speed);
    if (wish.jumps && IsStanding()) body.SetVelocityY(m_JumpSpeed);
    if (!wish.drops) return;
    DropThrough(true);
    // Without this call the hero would fall through every platform from then on.
    CallLater(&RangeHero::StandAgain, 0.4f);
}
void RangeHero::DropThrough(bool on) {
    Collider& mine = *GetComponent<Collider>();
    for (GroundBlock* block : Object::FindAllOfType<GroundBlock>())
        if (auto* platform = block->GetComponent<Collider>(); platform && platform->m_IsOneWay)
            Collider::Ignore(mine, *platform, on);
}

void RangeHero::Animate(const Wish& wish) {
    if (wish.shoots) {
        // While shooting it faces the target, even if it runs the other way.
        m_Figure->SetFacing(m_Target->Position().x - Position().x);
        m_Figure->AimAt(m_Target->Position() + kChest);
    } else {
        m_Figure->SetFacing(wish.run);
        m_Figure->StopAiming();
    }
    m_Figure->PlayLoop(!IsStanding()   ? GetComponent<Body>()->Velocity().y > 0 ? "jump" : "fall"
                       : wish.run != 0 ? "run"
                                       : "idle");
}

void RangeHero::Shoot() {
    m_NextShot = Time::Now() + kShotEvery;
    m_Figure->SetAnimation(1, "attack", false);
    GetComponent<AudioSource>()->Play();
    // The way starts at the muzzle, not at the hero's position, so the line of flight meets the
    // point aimed at.
    const Vec2 muzzle = m_Figure->BonePosition("fire_point"), way = m_Target->Position() + kChest - muzzle;
    PlayEffect("muzzle", muzzle, way.Angle());

    Object* object = Object::Create("bullet");
    object->SetPosition(muzzle);
    object->SetRotation(way.Angle());
    object->SetLayer(Layers::Index("Bullet"));
    auto* sprite = object->AddComponent<SpriteRenderer>();
    sprite->m_Picture = "prop/bullet";
    sprite->m_SortingOrder = 20;
    auto* collider = object->AddComponent<CircleCollider>();
    collider->m_Radius = 0.1f;
    // As a trigger it reports whom it meets through OnTriggerEnter and pushes nobody.
    collider->m_IsTrigger = true;
    object->AddComponent<RangeBullet>()->m_Velocity = way.Normalized() * kBulletSpeed;
    Object::Destroy(object, kBulletLife);
}

// ---- what flies and what is hit

void RangeBullet::OnFixedUpdate() { SetPosition(Position() + m_Velocity * Time::Delta()); }
void RangeBullet::OnTriggerEnter(Collider& other) {
    auto* target = other.GetComponentInParent<RangeTarget>();
    // Anything but a standing target lets the bullet fly on until its life is over.
    if (!target || !target->Hit()) return;
    PlayEffect("blood", Position(), m_Velocity.Angle());
    Object::Destroy(GetObject());
}

void RangeTarget::Rise() {
    m_Left = m_Hits;
    m_Figure->SetFacing(-1);
    m_Figure->SetAnimation(0, "appear", false);
    m_Figure->AddAnimation(0, "idle", true);
}
bool RangeTarget::Hit() {
    // m_Left stays 0 from the fall until Rise fills it again, so later bullets can't start a
    // second death or a second Rise. With 8 hits, the first seven play "hitted" and the eighth
    // "die".
    if (m_Left <= 0) return false;
    if (--m_Left > 0) {
        // On track 1, so the idle loop on track 0 goes on.
        m_Figure->SetAnimation(1, "hitted", false);
        return true;
    }
    m_Figure->SetAnimation(0, "die", false);
    GetComponent<AudioSource>()->Play();
    CallLater(&RangeTarget::Rise, 2);
    return true;
}
