#include "support/MissionPlayer.h"

#include "enemies/body/ZombieController.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/physics/Physics.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/run/PlatformController.h"
#include "ingame/pieces/MovablePlatform.h"
#include "ingame/tutorial/InGameTutorialController.h"
#include "support/Obstacles.h"

namespace {
constexpr double kThinksEvery = 0.1;
constexpr float kComfortable = 6, kPull = 70;
constexpr float kComing = 2.5f, kArrived = 0.35f; // a lift, so far from its end
constexpr float kEasy = 3, kFlight = 0.8f;        // a jump: how far and high, and its seconds
constexpr int kPatience = 80;                     // thoughts before a beam that never ends
constexpr Vec2 kToShoulder{0, 1};

float Away(const Route::Ledge& a, const Route::Ledge& b) { return std::hypot(a.left - b.left, a.y - b.y); }
}

void MissionPlayer::Play(double seconds) {
    if (m_With == Fingers) Finger::Tap(Screen::Canvas() / 2); // the sticks show themselves
    for (double t = 0; t < seconds && m_Scene && !m_Scene->IS_ENDED_GAME; t += kThinksEvery) {
        if (Finger::IsShown("btnNext")) Finger::Click("btnNext"); // somebody explains the boss
        if (Finger::IsShown("RESUME")) Finger::Click("RESUME");   // he aimed at somebody behind the pause button
        const ZombieController* enemy = FindNearestEnemy();
        const Move move = ChooseMove(enemy);
        Walk(move.side);
        Drum(Key::W, "m_BtnJump", move.jumps);
        if (!std::exchange(m_HasFallen, m_Scene->m_Hero->IsRespawning()) && m_HasFallen) m_Falls++;
        Shoot(ChooseAim(enemy));
        IsRacing()
            ? UseJetSkills(enemy)
            : UseSkills(enemy && move.side == 0 && m_Scene->m_Hero->Legs().IsOnGround() && HasClearShotAt(*enemy));
        World::Get().Run(kThinksEvery);
        if (m_Scene && !m_Scene->IS_ENDED_GAME) m_Encounters.Look(*m_Scene);
    }
    LetGo();
}

void MissionPlayer::StandAndFire(double seconds) {
    for (double t = 0; t < seconds && !m_Scene->IS_ENDED_GAME; t += kThinksEvery) {
        Shoot(ChooseAim(FindNearestEnemy()));
        World::Get().Run(kThinksEvery);
    }
    LetGo();
}

const ZombieController* MissionPlayer::FindNearestEnemy() const {
    const ZombieController* nearest = nullptr;
    float distance = 100;
    for (const ZombieController* enemy : Object::FindAllOfType<ZombieController>()) {
        const float way = std::abs(enemy->Position().x - Hero().x);
        if (enemy->CanHitted() && enemy->IsOnScreen() && way < distance) {
            nearest = enemy;
            distance = way;
        }
    }
    return nearest;
}

bool MissionPlayer::HasClearShotAt(const ZombieController& enemy) const {
    return std::abs(enemy.m_HitBox->Position().x - Hero().x) <= kComfortable && IsInSight(enemy);
}

bool MissionPlayer::IsInSight(const ZombieController& enemy) const {
    const Vec2 way = enemy.m_HitBox->Position() - Hero() - kToShoulder;
    return !Physics::RayCast(Hero() + kToShoulder, way, way.Length(), Layers::Mask({"Ground"}));
}

// Of a strike, where the marker shows the way.
Vec2 MissionPlayer::NextPrey() const {
    const auto& left = m_Scene->m_LastZoneController->m_ListZombies;
    const auto way = [&](const auto& enemy) { return std::abs(enemy->Position().x - Hero().x); };
    return left.empty() ? Hero() : std::ranges::min(left, {}, way)->Position();
}

Vec2 MissionPlayer::NextZone() const {
    if (m_Scene->m_CurMission->m_MissionType == MissionType::Strike) return NextPrey();
    const auto& zones = m_Scene->m_ListEnemyZone;
    for (const auto& zone : zones)
        if (!zone->IS_ACTIVE || zone->HoldsCamera()) return zone->Position();
    return zones.empty() ? Hero() : zones.back()->Position();
}

// Hurt, he fetches the health that lies by the way, but doesn't try for ever.
Vec2 MissionPlayer::NextStop(const Route& route) {
    const HeroController& hero = *m_Scene->m_Hero;
    const bool isHurt = hero.m_HeroDataCurrent->m_HP < hero.m_HeroData->m_HP;
    const auto health = isHurt && !Obstacles::IsAnybodyChasing() ? Obstacles::HealthNear(Hero()) : std::nullopt;
    m_Fetched = health ? m_Fetched + 1 : 0;
    return health && m_Fetched < kPatience / 2 && route.Find(Hero(), *health) ? *health : NextZone();
}

float MissionPlayer::Within(const Route::Ledge& ledge, float x) {
    return std::min(std::max(x, ledge.left + kThere), ledge.right - kThere);
}

MissionPlayer::Move MissionPlayer::ChooseMove(const ZombieController* enemy) {
    const Move meant = IsRacing() ? Steer() : m_Scene->m_Hero->Legs().IsOnGround() ? MoveOnGround(enemy) : MoveInAir();
    const std::optional<Move> dodge = m_Dodging.Instead(*m_Scene->m_Hero, meant);
    if (dodge) m_Hop.reset();
    return dodge.value_or(meant);
}

MissionPlayer::Move MissionPlayer::MoveOnGround(const ZombieController* enemy) {
    m_Hop.reset();
    const bool isChased = Obstacles::IsAnybodyChasing();
    if (isChased) enemy = nullptr;
    if (enemy && HasClearShotAt(*enemy) && !Obstacles::IsInTrap(Hero())) return {};
    if (enemy && enemy->IsBoss() && !IsInSight(*enemy)) return {.jumps = true}; // and shoots over the edge
    const Move move = FollowRoute(enemy);
    m_Waited = !isChased && Obstacles::IsBeamAhead(Hero(), move.side) ? m_Waited + 1 : 0;
    return m_Waited > 0 && m_Waited < kPatience ? Move{} : move;
}

MissionPlayer::Move MissionPlayer::FollowRoute(const ZombieController* enemy) {
    const Route route;
    const Vec2 goal = enemy && route.Find(Hero(), enemy->Position()) ? enemy->Position() : NextStop(route);
    const auto* feet = m_Scene->m_Hero->GetComponentInChildren<OnPlatformDetect>();
    if (const auto& floor = feet->m_CurPlatform; floor && floor->m_MovablePlatform)
        return Ride(route, *floor->m_MovablePlatform, goal);
    const auto hops = route.Find(Hero(), goal);
    if (!hops) return {};
    if (hops->empty()) return {SideOf(Within(*route.LedgeAt(Hero()), goal.x))};
    if (const float side = SideOf(hops->front().from); side != 0) return {side};
    return Leave(hops->front(), /*isAtItsStart*/ true);
}

// He waits at the lift's edge, until it has come to the end that he leaves it from.
MissionPlayer::Move MissionPlayer::Ride(const Route& route, const MovablePlatform& lift, Vec2 goal) {
    Route::Ledge end = route.EndOf(lift);
    auto hops = route.Find(route.EndOf(lift), end.Middle(), goal).value_or(std::vector<Route::Hop>());
    if (!hops.empty() && hops.front().isRide) {
        end = hops.front().onto;
        hops.erase(hops.begin());
    }
    if (hops.empty()) return {};
    const Route::Ledge now = end.In(0);
    if (const float side = SideOf(Within(now, hops.front().from + now.left - end.left)); side != 0) return {side};
    hops.front().isJump = true;
    return Away(now, end) < kComing ? Leave(hops.front(), Away(now, end) < kArrived) : Move{};
}

MissionPlayer::Move MissionPlayer::Leave(const Route::Hop& hop, bool isAtItsStart) {
    const Route::Ledge then = hop.onto.In(kFlight);
    const bool isAsPlanned = isAtItsStart && Away(then, hop.onto) < kArrived;
    const bool isEasy = Away(then, hop.onto) < kComing && then.y < Hero().y + kEasy &&
                        std::abs(Within(then, Hero().x) - Hero().x) < kEasy;
    if (hop.onto.drop || !(isAsPlanned || isEasy)) return {};
    m_Hop = hop;
    return {SideOf(hop.to, 0.1f), hop.isJump || hop.onto.lift};
}

// The second jump comes when the first one won't do.
MissionPlayer::Move MissionPlayer::MoveInAir() {
    if (m_HasFallen) m_Hop.reset();
    if (!m_Hop) { // he didn't mean to fly: the nearest ground will do
        const Route route;
        const Route::Ledge* nearest = route.LedgeAt(Hero());
        if (!nearest) return {};
        m_Hop = {Hero().x, Within(*nearest, Hero().x), *nearest, false};
    }
    const Route::Ledge onto = m_Hop->onto.In(0);
    if (onto.lift) m_Hop->to = onto.Middle();
    const Vec2 at = Hero();
    const bool isAbove = at.x > onto.left && at.x < onto.right && at.y > onto.y - 0.1f;
    const bool isFalling = m_Scene->m_Hero->Legs().Velocity().y < 0;
    return {SideOf(m_Hop->to, 0.25f), isFalling && !isAbove && at.y < onto.y + 2};
}

// On the jet he keeps to the left half of the view, and backs away from where a barrel will come down.
MissionPlayer::Move MissionPlayer::Steer() const {
    constexpr float kLeftOfMiddle = 4, kBlast = 2.8f;
    const float usual = NextZone().x - kLeftOfMiddle;
    const std::optional<float> landing = Obstacles::WhereABarrelLands();
    if (!landing || std::abs(*landing - usual) > kBlast) return {SideOf(usual)};
    return {SideOf(*landing + (*landing > usual ? -kBlast : kBlast))};
}

void MissionPlayer::UseJetSkills(const ZombieController* enemy) {
    Drum(Key::E, "skill1", enemy && Vec2::Distance(enemy->Position(), Hero()) < kComfortable);
    Drum(Key::R, "skill2", enemy != nullptr);
}

void MissionPlayer::Walk(float side) {
    if (m_With == Fingers) return Touch("m_BtnMove", side != 0, {side, 0});
    Hold(Key::D, side > 0);
    Hold(Key::A, side < 0);
}

std::optional<Vec2> MissionPlayer::ChooseAim(const ZombieController* enemy) const {
    const std::optional<Vec2> thing = Obstacles::NearestToShoot(Hero());
    if (!enemy) return thing;
    const Vec2 foe = enemy->m_HitBox->Position();
    return thing && Vec2::Distance(*thing, Hero()) < Vec2::Distance(foe, Hero()) ? *thing : foe;
}

void MissionPlayer::Shoot(std::optional<Vec2> aim) {
    const bool on = aim.has_value();
    if (m_With == Fingers)
        return Touch("m_FireJoystick", on, (aim.value_or(Vec2()) - Hero() - kToShoulder).Normalized());
    if (on) Input::FeedMouse(Camera::Main()->WorldToScreen(*aim));
    if (Input::IsMouseHeld(0) != on) Input::FeedMouse(Input::MousePosition(), 0, on);
}

// When a lesson says so, and in a standing fight whenever they are ready.
void MissionPlayer::UseSkills(bool isFighting) {
    const auto* lessons = InGameTutorialController::Existing();
    const TutCode told = lessons ? lessons->m_CurTut : TutCode::None;
    Drum(Key::E, "skill1", told == TutCode::Skill_1 || (isFighting && told == TutCode::None));
    Drum(Key::R, "skill2", told == TutCode::Skill_2 || (isFighting && told == TutCode::None));
}

void MissionPlayer::LetGo() {
    for (const Key key : {Key::A, Key::D, Key::W, Key::E, Key::R}) Hold(key, false);
    Shoot(std::nullopt);
    for (const auto& [control, finger] : m_Fingers) Touch(control, false);
}

// Down and up in turns.
void MissionPlayer::Drum(Key key, const std::string& control, bool on) {
    if (m_With == Fingers) return Touch(control, on && !m_Fingers[control].isDown);
    Hold(key, on && !Input::IsHeld(key));
}

void MissionPlayer::Hold(Key key, bool on) {
    if (Input::IsHeld(key) != on) Input::FeedKey(key, on);
}

// Each control has a finger of its own, which lands on its middle and then pulls.
void MissionPlayer::Touch(const std::string& control, bool on, Vec2 pull) {
    OneFinger& finger = m_Fingers[control];
    const Object* element = on ? UI::FindElement(control) : nullptr;
    const bool isDown = element && element->IsActiveInTree();
    if (isDown) finger.at = UIRect::Of(*element).CanvasCenter() + (finger.isDown ? pull * kPull : Vec2());
    if (!finger.id) finger.id = 1 + static_cast<int>(m_Fingers.size());
    if (isDown || finger.isDown) Input::FeedTouch(finger.id, finger.at, isDown);
    finger.isDown = isDown;
}
