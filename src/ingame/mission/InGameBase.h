#pragma once
#include "data/models/MissionModel.h"
#include "enemies/waves/LevelData.h"
#include "framework/scenes/MyScene.h"

class BloodBar;
class CoinDrop;
class EnemyZoneController;
class GameCameraController;
class HeroControlEventHandler;
class HeroController;
class Label;
class MapController;
class Skeleton;
class UIBossWarning;
class ZombieController;
struct Notification;
struct HeroModel;

// A mission's scene: it brings the hero in, follows kills and bosses, pauses and resumes everybody, offers revives and
// ends the run, won or lost. What differs between the modes is overridden; overrides call the base's step.
//
// InGameBase.cpp holds the way from the loading to the end, InGameFlow.cpp bosses, pauses, falls and revives.
class InGameBase : public MyScene {
    COMPONENT(InGameBase)
public:
    enum class EndGameType { None = -1, MissionComplete, MissionFail };

    // ---- how the run stands: its modes write it, others only read it
    Shared<MissionModel> m_CurMission;
    Ref<HeroController> m_Hero;
    Ref<ZombieController> m_Boss; // the last one that came
    std::vector<Ref<EnemyZoneController>> m_ListEnemyZone;
    Ref<EnemyZoneController> m_LastZoneController;
    Ref<GameCameraController> m_CameraController;
    int m_TotalEnemies = 0, m_KilledEnemies = 0;
    float m_Timer = 0;       // seconds of play
    float m_TimerResume = 0; // what is left of the countdown
    bool m_IsStartMission = false;
    bool IS_ENDED_GAME = false; // won or lost; what ends a run does nothing from then on
    EndGameType m_EndGameType = EndGameType::None;

    // ---- what modes replace
    virtual void LoadPrefabs();
    virtual void OnSaveMeSuccess();
    virtual void DoHeroRespawn();
    virtual void OnSaveMeFail() {} // the offer stands
    virtual void OnSaveMeSkip();
    virtual void ResetData();
    virtual void UpdateHeroStartPos();
    virtual void LoadHero();
    virtual void ShowAnimStartMission();
    virtual void StartMission();
    virtual void SetupCameraStartMission();
    virtual void LoadMap() {}
    virtual void OnLoadMapFinish();
    virtual void InitCamera();
    virtual void OnHeroRespawn(); // after a fall or a revive
    virtual void SetupCamAfterRespawn();
    virtual void StartCooldownRespawn();
    virtual void OnHeroRespawnFinish(); // it has landed
    virtual void OnShootableObjBreak(const Notification&) {}
    virtual void ShowBossAppearFX();
    virtual void OnBossDie(ZombieController& boss);
    virtual void OnZombieDie(ZombieController&) {}
    virtual void ShowSaveMe(float delay);
    virtual void DoShowSaveMe();
    virtual void OnHeroDie();
    virtual void DoHeroDieAction();
    virtual void DoMissionFail();
    virtual void ShowUIMissionFail();
    virtual void HideUIInGame();
    virtual void ShowUIInGame();
    virtual void ShowSettings();
    virtual bool DoMissionComplete(); // whether this call ended the run; the mode shows the result later
    virtual void OnMissionComplete(bool quest1, bool quest2, bool quest3);
    virtual void ForceKillAllZombies();
    virtual void UpdateTimer();
    virtual void OnClickFinishNow() {} // for testers, like the next one
    virtual void ReloadHeroTest();     // the chosen hero takes the place of the one who runs

    void OnClickStarPanel() { m_IsShowStarPanel ? HideStartPanel() : ShowStarPanel(); }
    void ShowStarPanel() { FadeStarPanel(true); }
    void HideStartPanel() { FadeStarPanel(false); }

    // One who walks in on its own.
    static HeroController* BringHero(const HeroModel& model, const Object* original, HeroControlEventHandler& controls,
                                     Vec2 place, Object* parent);

    // ---- reached through InGameManager
    void PauseGame();
    void ResumeGame(float countdown);

protected:
    Text m_LocalZoneData; // the map's own level, for a mode whose mission may bring a broken one
    bool m_IsFixedCam = false;
    std::vector<Ref<ZombieController>> m_ListKilledEnemiesID; // counted already, where a mode counts
    bool IS_SHOW_WARNING = false;                             // a boss was announced; that happens once
    int m_CountSaveMe = 0;                                    // revives in this run
    Vec2 m_HeroDiePos, m_PosStartMission;
    Shared<CameraProperty> m_CurCamProps; // from before the hero came back out of sight

    // ---- parts of the scene; those that a scene leaves out are none
    Ref<Object> m_MapParent, m_HeroParent;
    Ref<Object> m_HeroStartPos;
    Ref<Object> m_WallStart;           // closes the way back
    Ref<Collider> m_TriggerDetectHero; // the mission starts here
    Ref<Object> m_LockCameraCollider;  // the camera looks here until then
    Ref<HeroControlEventHandler> m_HeroControlEventHandler;
    Ref<Object> m_UIHeroControl, m_UIInGame, m_UITimerResume;
    Ref<Label> m_LbTimer, m_LbTimerResume, m_LbMissionName;
    Ref<Object> m_StarPanel; // the goals; a button shows and hides it
    bool m_IsShowStarPanel = true;
    Ref<BloodBar> m_BossBloodBar;
    Ref<UIBossWarning> m_UIBossWarning;
    Ref<Skeleton> m_AnimStartMission;
    Ref<CoinDrop> m_PrefabCoinDrop;

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;
    void OnApplicationFocus(bool) override { PauseUnattended(); } // a minimised window has no frames
    void OnTriggerEnter(Collider& other) override;

    // ---- steps that the modes share
    Object* PlaceMap(const Object* original); // without one the load has failed, and none comes back
    void FailToLoadMap();
    static void TakeSettings(MissionModel& mission, const MissionModel& authored); // how its map is played
    void FindLastZone(const MapController& map);                                   // its end wins the run
    void StopHeroWhileTaught(std::function<void()> next); // for the tutorial that may come now; `next` follows it

private:
    // Notifications call these.
    void OnBulletKillEnemy(const Notification& notification);
    void OnBossAppear(const Notification& notification);
    void OnBossAppearFinish(const Notification& notification);

    void MakeRoomForThumbs(); // if the player steers with them
    void PauseUnattended();
    void PrepareInterface();
    void FadeStarPanel(bool isShown);
    void ShowTimer();
    void PutHeroOnStart(const HeroModel& model);
    void ShowBossIntro();
    void DoBossIntroFinish();
    void BossIntroFinish();
    void OnBossHitted();
    void ShowCountdown();
    bool EndGame(EndGameType how);
    Routine IDoResumeGame(float countdown);
    Routine IFollowHeroRespawn();

    RoutineId m_Resume;
    bool m_IsComplete = false; // all that every mission needs was there
    bool m_UsesPad = false, m_HasLostPad = false;
};
