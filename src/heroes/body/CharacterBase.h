#pragma once
#include "engine/core/Object.h"

class Particles;

enum class PlayTeam : std::int32_t { Team_A, Team_B };
enum class MoveDirect : std::int32_t { Left = -1, None, Right }; // also a sign: a speed times it

// A change of speed that lasts for a while. A new one of the same name renews the old one.
struct SpeedBuff {
    Text m_NameCode;         // where it comes from
    float m_SpeedBuff = 0;   // a share that is added; below 0 it slows
    float m_Duration = 0;    // seconds
    float m_CurrentTime = 0; // seconds left
};

// Whoever takes part in a fight: heroes, enemies, bosses, traps.
class CharacterBase : public Component {
    COMPONENT(CharacterBase)
public:
    PlayTeam m_PlayTeam = PlayTeam::Team_B;
    bool m_PhysicsSimulateCache = false; // whether its body was simulated before a pause or its death
    bool IS_PAUSE = false;
    bool IS_SLEEPING = false;
    bool IS_BLINDING = false;
    bool IS_ALIVE = false;
    bool CAN_FOCUS = false;
    bool CAN_HITTED = true;
    int m_Life = 0; // goes up when a hero dies or the pool reuses an enemy: a Target knows by it whom it meant
    Ref<Particles> m_FXSleep; // while it sleeps
    Ref<Object> m_FXBlind;    // kept after the first time

    virtual bool CanHitted() const { return IS_ALIVE && CAN_HITTED; }
    virtual bool CanFocus() const { return IS_ALIVE && CAN_FOCUS; }
    virtual void DoPause() { IS_PAUSE = true; }
    virtual void DoResume() { IS_PAUSE = false; }
    virtual Vec2 GetTextFXPosition() const { return {0, 1.2f}; } // in the world
    virtual void DoSleepStart(float timeSleep);
    virtual void DoSleepEnd();
    virtual void DoBlindStart(float timeBlind);
    virtual void DoBlindEnd();
    virtual void DoHittedBySkillFX() {}
};
