#pragma once
#include "framework/objects/Event.h"
#include "framework/objects/SingletonObject.h"

class GameCameraController;
class HeroController;
class MissionModel;
struct HeroModel;

// What a whole run shares: pause, slow motion, shakes, the spawn gate, handicaps, damage ids and coins.
class InGameManager : public SingletonObject<InGameManager> {
    COMPONENT(InGameManager)
public:
    static InGameManager* getInstance();

    static inline bool& IS_PAUSE = Resettable(false);
    static inline bool& HAS_CHASM = Resettable(false); // the map has one: runners look ahead
    // Handicaps while the hero is weaker than the mission asks for. Readers multiply by 1 + the share.
    static inline float& FAKE_DAM_ENEMY = Resettable(0.0f);
    static inline float& FAKE_HP_ENEMY = Resettable(0.0f);
    static inline float& FAKE_HP_HERO = Resettable(0.0f);
    static inline float& FAKE_SPEED_ENEMY = Resettable(0.0f);

    bool CAN_SPAWN_ENEMY = true;
    bool WAIT_SHOW_MISSION_COMPLETE = false; // the result of a victory, which saves it
    static bool IsVictoryUnsaved() { return Existing() && Existing()->WAIT_SHOW_MISSION_COMPLETE; }
    Ref<GameCameraController> m_Cam;
    Ref<HeroController> m_Hero;
    int m_DamInstanceID = 0; // the last one given out
    float m_CoinCollected = 0;
    float m_MaxCoinCanCollect = 0; // what the mission drops in all; no limit
    Event<float> m_OnUpdateCoin;   // with the new total

    void Normalize(); // looks for the camera and the hero where they are missing

    // Whether the hero is strong enough; sets the handicaps.
    static bool CheckPowerToPlay(const HeroModel& hero, const MissionModel& mission);
    static bool CheckPowerToPlay(const HeroModel& hero); // for the current mission
    static void ResetFakePower();

    static void PauseGame();
    static void ResumeGame(float wait = 0); // seconds that the mission scene counts down
    static void GoOn();                     // at once: what the mission scene does after its countdown

    // Time slows to 0.15. A pause ends it.
    static void DoSlowMotionStart();
    static void DoSlowMotionEnd(); // at once, and time runs again even in a pause
    // The latest call counts; nothing happens when the slow motion is over by then.
    static void DoSlowMotionEndAfter(float realSeconds);
    static bool IsSlowMotion() { return getInstance()->m_IsSlowMotion; }

    static void ShakeCam(float intensity, int shakes, float speed); // unless one runs
    static void ShakeCamSmall() { ShakeCam(0.2f, 4, 5); }
    static void ShakeCamBig() { ShakeCam(0.35f, 8, 9); }
    static void VibrateDevice();
    static void ShowWarning(float x, float y, float delay, float scale);
    void DoShowWarning(float x, float y, float delay, float scale);
    static bool CheckPointInsideScreen(float x, float y, float margin = 0);
    static bool CheckPointInsideCamera(float x, float y);

    // Every source of damage takes a new one for each hit; a target takes each id once.
    int GenDamInstanceID() { return ++m_DamInstanceID; }
    void ResetInstance() { m_DamInstanceID = 0; }
    void ResetData() { m_CoinCollected = 0; }
    void CollectCoin(float value);

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    Routine IShowWarning(float x, float y, float delay, float scale);
    Routine IEndSlowMotion(float realSeconds);
    void ForgetSlowMotion();

    RoutineId m_SlowMotionEnd;
    bool m_IsSlowMotion = false;
    std::uint64_t m_NormalizedAt = 0; // the frame
};
