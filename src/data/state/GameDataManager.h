#pragma once
#include "data/models/HeroModel.h"
#include "data/models/MissionModel.h"
#include "data/models/ZombieModel.h"
#include "framework/objects/SingletonObject.h"

// The play state: what is played, with which hero, and how strong the run's enemies are. Screens choose here before
// they load a mission's scene.
class GameDataManager : public SingletonObject<GameDataManager> {
    COMPONENT(GameDataManager)
public:
    GameMode m_GameMode = GameMode::StoryMode;
    MissionDifficulty m_Difficulty = MissionDifficulty::Normal;
    Shared<HeroModel> m_CurHero; // with computed stats
    Shared<ActModel> m_CurAct;   // the chosen challenge pack too
    Shared<ActModel> m_CurPackChallenge;
    Shared<MissionStoryModeModel> m_CurMission;
    Shared<MissionChallengeModeModel> m_CurChallengeMission;
    Shared<MissionSurvivalModeModel> m_CurSurvivalMission;
    Shared<MissionStrikeModeModel> m_CurStrikeMission;
    bool needPower = false; // started with less power than it asks for
    int m_SurvivalCheckPoint = 1;
    float m_EnemyDMGScaleStats = 1; // of enemies, bosses and traps
    float m_EnemyHPScaleStats = 1;
    bool animated_home = false; // the home scene has made its entrance
    bool loaded_gears = false;  // the home scene has its hero data

    void Normalize();
    static bool IsPvP();
    Shared<MissionModel> GetCurMission() const; // of the current mode
    Shared<ActModel> GetCurAct() const { return m_CurAct; }
    int GetStoryModeActIndex() const;
    static int GetStoryModeActIndex(int act_number, MissionDifficulty missionDifficulty); // in the order of play
    int GetMaxReviveCount() const;

    void LoadHeroData();
    void SetCurMission(const MissionStoryModeModel& mission);
    void SetCurAct(const ActModel& act) { m_CurAct = act.Clone(); }
    static Shared<ZombieModel> GetEnemyData(const Text& nameCode); // the caller's own, or none
    void CalcEnemyScaleStats();

protected:
    void OnCreate() override;

private:
    void ScaleEnemies(float damage, float health);

    Map<Text, Shared<ZombieModel>> m_CacheEnemyStats; // by name code
};
