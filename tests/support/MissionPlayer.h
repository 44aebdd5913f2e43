#pragma once
#include "enemies/waves/EnemyZoneController.h"
#include "engine/input/Input.h"
#include "heroes/body/HeroController.h"
#include "ingame/mission/InGameBase.h"
#include "support/Dodging.h"
#include "support/Encounters.h"
#include "support/Route.h"

class MovablePlatform;

// Somebody who plays with keys and mouse, or with nothing but fingers on the screen.
class MissionPlayer {
public:
    enum With { Keys, Fingers };
    explicit MissionPlayer(InGameBase& scene, With with = Keys) : m_Scene(&scene), m_With(with) {}

    // Takes the shortest way from zone to zone, and stops for fights where he has a clear shot. He shoots walls and
    // engines, waits for lifts and beams, and runs from what chases him. He dodges before a boss and in a challenge.
    void Play(double seconds);
    void StandAndFire(double seconds);
    int Falls() const { return m_Falls; } // into chasms
    const Encounters& Met() const { return m_Encounters; }

private:
    static constexpr float kThere = 0.55f;

    Vec2 Hero() const { return m_Scene->m_Hero->Position(); }
    const ZombieController* FindNearestEnemy() const;
    bool HasClearShotAt(const ZombieController& enemy) const;
    bool IsInSight(const ZombieController& enemy) const;
    Vec2 NextPrey() const;
    Vec2 NextZone() const;
    Vec2 NextStop(const Route& route);

    using Move = Dodging::Move;
    float SideOf(float x, float near = kThere) const { return x > Hero().x + near ? 1 : x < Hero().x - near ? -1 : 0; }
    static float Within(const Route::Ledge& ledge, float x);
    Move ChooseMove(const ZombieController* enemy);
    Move MoveOnGround(const ZombieController* enemy);
    Move FollowRoute(const ZombieController* enemy);
    Move Ride(const Route& route, const MovablePlatform& lift, Vec2 goal);
    Move Leave(const Route::Hop& hop, bool isAtItsStart);
    Move MoveInAir();

    bool IsRacing() const { return m_Scene->m_CurMission->m_PlayType == PlayType::JetRace; }
    Move Steer() const;
    void UseJetSkills(const ZombieController* enemy);

    void Walk(float side);
    std::optional<Vec2> ChooseAim(const ZombieController* enemy) const;
    void Shoot(std::optional<Vec2> aim);
    void UseSkills(bool isFighting);
    void LetGo();

    void Drum(Key key, const std::string& control, bool on);
    static void Hold(Key key, bool on);
    void Touch(const std::string& control, bool on, Vec2 pull = {});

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
