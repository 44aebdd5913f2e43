/*
 * Sets up and runs the test range. OnStart gives colliders to the town's ground, brings named
 * props to life, adds walls and walkers, and starts a routine that plays the hero until somebody
 * else does. From then on each frame handles the pause key and moves the camera after the hero.
 * The hero and the things around it reach the shared score, sounds, effects and shaking through
 * Get.
 */
#include "ingame/TestRange.h"

#include "engine/draw/Camera.h"
#include "engine/figures/Scenery.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "ingame/RangeHero.h"
#include "ingame/RangeThings.h"

REFLECT_COMPONENT(TestRange, Component, FIELDS(m_Hero, m_Camera, m_Town, m_Popup, m_LbScore), METHODS(Pause, Resume))

namespace {

constexpr float kLookAhead = 1.3f, kEyeHeight = 3.3f, kFollow = 5;
constexpr float kLeftEnd = -16, kRightEnd = 36;

void MakeSolid(GroundBlock& block) {
    auto* collider = block.GetObject()->AddComponent<BoxCollider>();
    collider->m_Size = block.m_Size;
    // Blocks less than 1 high can be jumped through from below. The layer matters too: the hero
    // looks for footing only on certain layers.
    collider->m_IsOneWay = block.m_Size.y < 1;
    block.GetObject()->SetLayer(Layers::Index(collider->m_IsOneWay ? "Platform" : "Ground"));
}

BoxCollider& AddBox(Object& object, Vec2 size, const char* layer) {
    auto* collider = object.AddComponent<BoxCollider>();
    collider->m_Size = size;
    // Raises the box by half its height: 0.64 high gives 0.32 + 0.03 = 0.35.
    collider->m_Offset = {0, size.y / 2 + 0.03f}; // props stand on their place, with a line around them
    object.SetLayer(Layers::Index(layer));
    return *collider;
}

void AddWall(Object* parent, float x) {
    Object* wall = Object::Create("wall", parent);
    // At 24 high around 10, the wall reaches from -2 to 22.
    wall->SetPosition({x, 10});
    wall->SetLayer(Layers::Index("Ground"));
    wall->AddComponent<BoxCollider>()->m_Size = {1, 24};
}

}

TestRange& TestRange::Get() {
    // Searches anew on each call, so no pointer outlives the scene.
    auto* range = Object::FindOfType<TestRange>();
    if (!range) throw std::logic_error("the test range isn't shown");
    return *range;
}

void TestRange::OnStart() {
    // Starting from the camera's own place keeps the view from jumping in the first frame.
    m_View = m_Camera->Position();
    for (GroundBlock* block : m_Town->GetObject()->GetComponentsInChildren<GroundBlock>()) MakeSolid(*block);
    m_Town->GetObject()->EachChild([this](Object& prop) { BringToLife(prop); });
    AddWall(GetObject(), kLeftEnd);
    AddWall(GetObject(), kRightEnd);
    for (const float x : {3.0f, 11.0f, 20.0f, 29.0f})
        Object::Instantiate(*Resources::LoadTemplate("Prefabs/TestRange/RangeWalker"), {x, 0.1f}, GetObject());
    // Adds nothing, but writes the first 0 on the label.
    AddScore(0);
    StartRoutine(Demonstrate());
}
// The time scale is global: leaving during a pause would otherwise freeze what comes next.
void TestRange::OnDestroy() { Time::SetScale(1); }

// Goes by the prop's name; others stay mere scenery. Crates are solid and get a body to be pushed
// about, while barrels and coins are triggers, so the hero can walk through them.
void TestRange::BringToLife(Object& prop) {
    if (prop.Name() == "crate") {
        AddBox(prop, {0.64f, 0.64f}, "PhysicsObject");
        Body* body = prop.AddComponent<Body>();
        body->m_GravityScale = 3;
        body->m_CanRotate = true;
        body->m_Friction = 0.6f;
    } else if (prop.Name() == "barrel") {
        AddBox(prop, {0.5f, 0.72f}, "ShootableObject").m_IsTrigger = true;
        prop.AddComponent<RangeBarrel>();
    } else if (prop.Name() == "coin" || prop.Name() == "heart") {
        AddBox(prop, {0.35f, 0.35f}, "Coin").m_IsTrigger = true;
        prop.AddComponent<RangeCoin>();
    }
}

// ---- the player's view

void TestRange::OnUpdate() {
    if (Input::IsDown(Key::Escape)) Time::Scale() == 0 ? Resume() : Pause();
}
void TestRange::Pause() {
    Time::SetScale(0);
    m_Popup->SetActive(true);
    Object* panel = m_Popup->Child(0);
    panel->SetLocalScale(0.8f);
    // Runs on real time, because game time has just been stopped and the panel would stay small.
    Tween::On(panel).Scale(1, 0.25f, Ease::OutBack).RealTime();
}
void TestRange::Resume() {
    Time::SetScale(1);
    m_Popup->SetActive(false);
}

void TestRange::OnLateUpdate() { FollowHero(); }
void TestRange::FollowHero() {
    const Vec2 hero = m_Hero->Position();
    const float half = m_Camera->View().w / 2, facing = m_Hero->m_Figure->Facing();
    // Half a view's width keeps the camera from showing what lies past the ends: with a half of 8
    // it stays between -8 and 28. The clamp needs a view at most 52 wide, or its limits would
    // cross. Below a hero height of 2.1 the camera rests at 3.3.
    const Vec2 wanted{std::clamp(hero.x + facing * kLookAhead, kLeftEnd + half, kRightEnd - half),
                      std::max(kEyeHeight, hero.y + 1.2f)};
    // The exponent makes the pace the same at different frame rates: about 63 percent of the way
    // in 0.2 seconds.
    m_View = Vec2::Lerp(m_View, wanted, 1 - std::exp(-kFollow * Time::Delta()));
    // Fades by 0.6 a second, so an explosion's 0.25 is over in about 0.4 seconds.
    m_Shaking = MoveTowards(m_Shaking, 0, Time::Delta() * 0.6f);
    const Vec2 shake{Random::Range(-m_Shaking, m_Shaking), Random::Range(-m_Shaking, m_Shaking)};
    // The shake goes only to the camera, not into m_View, or it would drag the view off its path.
    m_Camera->SetPosition(m_View + shake);
}
// Takes the stronger one, so quick shots don't add up and can't weaken an explosion.
void TestRange::Shake(float strength) { m_Shaking = std::max(m_Shaking, strength); }

void TestRange::AddScore(int points) {
    m_Score += points;
    m_LbScore->SetText(std::to_string(m_Score));
}

void TestRange::Play(const char* sound, float volume) {
    // The source is made at the first sound and used again afterwards.
    GetObject()->GetOrAddComponent<AudioSource>()->PlayOneShot(Clip::Load(sound), volume);
}

void TestRange::Burst(const char* effect, Vec2 at, float degrees) {
    Object* object = Object::Create(effect);
    object->SetPosition(at);
    object->SetRotation(degrees);
    auto* particles = object->AddComponent<Particles>();
    particles->m_Effect = effect;
    particles->m_SortingOrder = 130;
    particles->Play();
    // The object is removed after 2 seconds, even if its effect would last longer.
    Object::Destroy(object, 2);
}

// ---- while nobody plays

static RangeWalker* FindNearestWalker(Vec2 to) {
    // Compares horizontal distance only and passes over the fallen; null when nobody is alive.
    RangeWalker* nearest = nullptr;
    const auto distance = [&](const RangeWalker* walker) { return std::abs(walker->Position().x - to.x); };
    for (RangeWalker* walker : Object::FindAllOfType<RangeWalker>())
        if (walker->IsAlive() && (!nearest || distance(walker) < distance(nearest))) nearest = walker;
    return nearest;
}

// Comes near enough to shoot, and steps back from those who come too near.
static HeroWishes HuntFrom(Vec2 hero) {
    constexpr float kRange = 6, kComfortable = 4.5f, kTooNear = 2;
    const RangeWalker* walker = FindNearestWalker(hero);
    // With nobody to hunt, the hero stands still and aims ahead.
    if (!walker) return {.aimAt = hero + Vec2{5, 1}};
    const float way = walker->Position().x - hero.x, distance = std::abs(way);
    // Between 2 and 4.5 units the hero stands still, which keeps it from stepping to and fro.
    const float towards = distance > kComfortable ? 1 : distance < kTooNear ? -1 : 0;
    // Gives the step the right sign: a walker 5 to the left has way -5 and towards 1, so run is
    // -1, to the left. One 1 to the left has towards -1, so run is 1, away from it.
    return {.run = std::copysign(towards, towards * way),
            .shoots = distance < kRange,
            .aimAt = walker->Position() + Vec2{0, 1}};
}

Routine TestRange::Demonstrate() {
    // Ends for good once the player has acted; until then each frame gets new orders.
    for (int frame = 0; !m_Hero->WasPlayed(); frame++) {
        HeroWishes wishes = HuntFrom(m_Hero->Position());
        // Asks for two jumps in each 150 frames, 22 frames apart, such as at 250 and 272.
        wishes.jumps = frame % 150 == 100 || frame % 150 == 122;
        m_Hero->Wish(wishes);
        co_await NextFrame();
    }
}
