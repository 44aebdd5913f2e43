#pragma once
#include "enemies/body/ZombieController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/core/World.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/run/PlatformController.h"
#include "ingame/modes/story/MissionStoryModeController.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "ingame/pieces/MovablePlatform.h"
#include "ingame/tutorial/InGameTutorialController.h"
#include "support/Dodging.h"
#include "support/Encounters.h"
#include "support/Obstacles.h"
#include "support/Route.h"

// Somebody who plays with keys and mouse, or with nothing but fingers on the screen.
class MissionPlayer {
public:
    enum With { Keys, Fingers };
    explicit MissionPlayer(InGameBase& scene, With with = Keys) : m_Scene(&scene), m_With(with) {}

    // Takes the shortest way from zone to zone, and stops for fights where he has a clear shot. He shoots walls and
    // engines, waits for lifts and beams, and runs from what chases him. He dodges before a boss and in a challenge.
    void Play(double seconds) {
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
    void StandAndFire(double seconds) {
        for (double t = 0; t < seconds && !m_Scene->IS_ENDED_GAME; t += kThinksEvery) {
            Shoot(ChooseAim(FindNearestEnemy()));
            World::Get().Run(kThinksEvery);
        }
        LetGo();
    }
    int Falls() const { return m_Falls; } // into chasms
    const Encounters& Met() const { return m_Encounters; }

private:
    static constexpr double kThinksEvery = 0.1;
    static constexpr float kComfortable = 6, kPull = 70, kThere = 0.55f;
    static constexpr float kComing = 2.5f, kArrived = 0.35f; // a lift, so far from its end
    static constexpr float kEasy = 3, kFlight = 0.8f;        // a jump: how far and high, and its seconds
    static constexpr int kPatience = 80;                     // thoughts before a beam that never ends
    static constexpr Vec2 kToShoulder{0, 1};

    Vec2 Hero() const { return m_Scene->m_Hero->Position(); }
    const ZombieController* FindNearestEnemy() const {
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
    bool HasClearShotAt(const ZombieController& enemy) const {
        return std::abs(enemy.m_HitBox->Position().x - Hero().x) <= kComfortable && IsInSight(enemy);
    }
    bool IsInSight(const ZombieController& enemy) const {
        const Vec2 way = enemy.m_HitBox->Position() - Hero() - kToShoulder;
        return !Physics::RayCast(Hero() + kToShoulder, way, way.Length(), Layers::Mask({"Ground"}));
    }
    Vec2 NextPrey() const { // of a strike, where the marker shows the way
        const auto& left = m_Scene->m_LastZoneController->m_ListZombies;
        const auto way = [&](const auto& enemy) { return std::abs(enemy->Position().x - Hero().x); };
        return left.empty() ? Hero() : std::ranges::min(left, {}, way)->Position();
    }
    Vec2 NextZone() const {
        if (m_Scene->m_CurMission->m_MissionType == MissionType::Strike) return NextPrey();
        const auto& zones = m_Scene->m_ListEnemyZone;
        for (const auto& zone : zones)
            if (!zone->IS_ACTIVE || zone->HoldsCamera()) return zone->Position();
        return zones.empty() ? Hero() : zones.back()->Position();
    }

    // Hurt, he fetches the health that lies by the way, but doesn't try for ever.
    Vec2 NextStop(const Route& route) {
        const HeroController& hero = *m_Scene->m_Hero;
        const bool isHurt = hero.m_HeroDataCurrent->m_HP < hero.m_HeroData->m_HP;
        const auto health = isHurt && !Obstacles::IsAnybodyChasing() ? Obstacles::HealthNear(Hero()) : std::nullopt;
        m_Fetched = health ? m_Fetched + 1 : 0;
        return health && m_Fetched < kPatience / 2 && route.Find(Hero(), *health) ? *health : NextZone();
    }

    using Move = Dodging::Move;
    float SideOf(float x, float near = kThere) const { return x > Hero().x + near ? 1 : x < Hero().x - near ? -1 : 0; }
    static float Within(const Route::Ledge& ledge, float x) {
        return std::min(std::max(x, ledge.left + kThere), ledge.right - kThere);
    }
    Move ChooseMove(const ZombieController* enemy) {
        const Move meant = IsRacing()                             ? Steer()
                           : m_Scene->m_Hero->Legs().IsOnGround() ? MoveOnGround(enemy)
                                                                  : MoveInAir();
        const std::optional<Move> dodge = m_Dodging.Instead(*m_Scene->m_Hero, meant);
        if (dodge) m_Hop.reset();
        return dodge.value_or(meant);
    }
    Move MoveOnGround(const ZombieController* enemy) {
        m_Hop.reset();
        const bool isChased = Obstacles::IsAnybodyChasing();
        if (isChased) enemy = nullptr;
        if (enemy && HasClearShotAt(*enemy) && !Obstacles::IsInTrap(Hero())) return {};
        if (enemy && enemy->IsBoss() && !IsInSight(*enemy)) return {.jumps = true}; // and shoots over the edge
        const Move move = FollowRoute(enemy);
        m_Waited = !isChased && Obstacles::IsBeamAhead(Hero(), move.side) ? m_Waited + 1 : 0;
        return m_Waited > 0 && m_Waited < kPatience ? Move{} : move;
    }
    Move FollowRoute(const ZombieController* enemy) {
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
    Move Ride(const Route& route, const MovablePlatform& lift, Vec2 goal) {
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
    static float Away(const Route::Ledge& a, const Route::Ledge& b) { return std::hypot(a.left - b.left, a.y - b.y); }
    Move Leave(const Route::Hop& hop, bool isAtItsStart) {
        const Route::Ledge then = hop.onto.In(kFlight);
        const bool isAsPlanned = isAtItsStart && Away(then, hop.onto) < kArrived;
        const bool isEasy = Away(then, hop.onto) < kComing && then.y < Hero().y + kEasy &&
                            std::abs(Within(then, Hero().x) - Hero().x) < kEasy;
        if (hop.onto.drop || !(isAsPlanned || isEasy)) return {};
        m_Hop = hop;
        return {SideOf(hop.to, 0.1f), hop.isJump || hop.onto.lift};
    }
    // The second jump comes when the first one won't do.
    Move MoveInAir() {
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
    bool IsRacing() const { return m_Scene->m_CurMission->m_PlayType == PlayType::JetRace; }
    Move Steer() const {
        constexpr float kLeftOfMiddle = 4, kBlast = 2.8f;
        const float usual = NextZone().x - kLeftOfMiddle;
        const std::optional<float> landing = Obstacles::WhereABarrelLands();
        if (!landing || std::abs(*landing - usual) > kBlast) return {SideOf(usual)};
        return {SideOf(*landing + (*landing > usual ? -kBlast : kBlast))};
    }
    void UseJetSkills(const ZombieController* enemy) {
        Drum(Key::E, "skill1", enemy && Vec2::Distance(enemy->Position(), Hero()) < kComfortable);
        Drum(Key::R, "skill2", enemy != nullptr);
    }

    void Walk(float side) {
        if (m_With == Fingers) return Touch("m_BtnMove", side != 0, {side, 0});
        Hold(Key::D, side > 0);
        Hold(Key::A, side < 0);
    }
    std::optional<Vec2> ChooseAim(const ZombieController* enemy) const {
        const std::optional<Vec2> thing = Obstacles::NearestToShoot(Hero());
        if (!enemy) return thing;
        const Vec2 foe = enemy->m_HitBox->Position();
        return thing && Vec2::Distance(*thing, Hero()) < Vec2::Distance(foe, Hero()) ? *thing : foe;
    }
    void Shoot(std::optional<Vec2> aim) {
        const bool on = aim.has_value();
        if (m_With == Fingers)
            return Touch("m_FireJoystick", on, (aim.value_or(Vec2()) - Hero() - kToShoulder).Normalized());
        if (on) Input::FeedMouse(Camera::Main()->WorldToScreen(*aim));
        if (Input::IsMouseHeld(0) != on) Input::FeedMouse(Input::MousePosition(), 0, on);
    }
    // When a lesson says so, and in a standing fight whenever they are ready.
    void UseSkills(bool isFighting) {
        const auto* lessons = InGameTutorialController::Existing();
        const TutCode told = lessons ? lessons->m_CurTut : TutCode::None;
        Drum(Key::E, "skill1", told == TutCode::Skill_1 || (isFighting && told == TutCode::None));
        Drum(Key::R, "skill2", told == TutCode::Skill_2 || (isFighting && told == TutCode::None));
    }
    void LetGo() {
        for (const Key key : {Key::A, Key::D, Key::W, Key::E, Key::R}) Hold(key, false);
        Shoot(std::nullopt);
        for (const auto& [control, finger] : m_Fingers) Touch(control, false);
    }

    // Down and up in turns.
    void Drum(Key key, const std::string& control, bool on) {
        if (m_With == Fingers) return Touch(control, on && !m_Fingers[control].isDown);
        Hold(key, on && !Input::IsHeld(key));
    }
    static void Hold(Key key, bool on) {
        if (Input::IsHeld(key) != on) Input::FeedKey(key, on);
    }
    // Each control has a finger of its own, which lands on its middle and then pulls.
    void Touch(const std::string& control, bool on, Vec2 pull = {}) {
        OneFinger& finger = m_Fingers[control];
        const Object* element = on ? UI::FindElement(control) : nullptr;
        const bool isDown = element && element->IsActiveInTree();
        if (isDown) finger.at = UIRect::Of(*element).CanvasCenter() + (finger.isDown ? pull * kPull : Vec2());
        if (!finger.id) finger.id = 1 + static_cast<int>(m_Fingers.size());
        if (isDown || finger.isDown) Input::FeedTouch(finger.id, finger.at, isDown);
        finger.isDown = isDown;
    }

    struct OneFinger {
        int id = 0;
        bool isDown = false;
        Vec2 at;
    };
    Ref<InGameBase> m_Scene;
    With m_With;
    Dodging m_Dodging;
    Encounters m_Encounters;
    std::optional<Route::Hop> m_Hop; // under way
    int m_Falls = 0, m_Waited = 0;
    int m_Fetched = 0; // thoughts spent on one item
    bool m_HasFallen = false;
    std::map<std::string, OneFinger> m_Fingers;
};
