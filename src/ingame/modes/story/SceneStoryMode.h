#pragma once
#include "ingame/mission/InGameBase.h"
#include "ingame/mission/StarInGame.h"

class MissionStoryModeController;

// One mission of the campaign: three quests that earn its stars, coins from whatever breaks or dies, one revive.
class SceneStoryMode : public InGameBase {
    COMPONENT(SceneStoryMode)
public:
    bool IS_TEST_MAP = false; // the map is in the scene already
    Shared<MissionStoryModeModel> m_Mission;
    Ref<MissionStoryModeController> m_MissionController;
    int m_MaxTimePlay = 120;  // seconds, for the quest
    float m_GoldPerEnemy = 5; // what a coin is worth
    int m_FallCount = 0, m_ShootCount = 0;

    // ---- parts of the scene
    List<Ref<StarInGame>> m_ListStarUI;

    void ShowAnimStartMission() override;
    void StartMission() override;
    void LoadMap() override;
    void OnLoadMapFinish() override;
    void OnHeroRespawn() override;
    void OnShootableObjBreak(const Notification& notification) override;
    void OnBossDie(ZombieController& boss) override;
    void OnZombieDie(ZombieController& enemy) override;
    void OnHeroDie() override;
    bool DoMissionComplete() override;
    void OnMissionComplete(bool quest1, bool quest2, bool quest3) override;
    void UpdateTimer() override;
    void OnClickFinishNow() override { DoMissionComplete(); }
    void ReloadHeroTest() override;
    void ShowSettings() override;

    using QuestState = StarInGame::QuestState;
    QuestState CheckQuestState(const ItemRewardModel& quest) const;

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void ExtractMapData();
    void SetupGameMode();

    // quests
    void InitQuestInGameCounter();
    void OnHeroShoot();
    void UpdateStarsState(InGameQuest upTo); // None: all
    QuestState CheckQuestState_MissionComplete() const;

    // coins
    struct CoinSource {
        Ref<Object> root;
        Vec2 offset;
        float scaleSpeed = 1;
        bool hasSound = false;
    };
    void SetupCoins();
    bool MayDropCoins() const;
    void DropCoinsOf(ZombieController& enemy);
    void DropCoins(const CoinSource& source, int count, float seconds);
    Routine ISpawnCoin(CoinSource source, float delay);

    // the start, and beginners
    bool m_IsStarting = false; // perhaps a tutorial comes first
    void DoStartMission();
    void CheckShowInGameTut();
    static void ShowTutTrigger(bool on);
    void DoShowTutMove();
    void StartLessons();

    Routine IOnMissionComplete();

    bool IS_ON_TUTORIAL = false; // the player is new: the hero gets some health back in need
    bool IS_FIRST_MISSION = false, IS_SECOND_MISSION = false, IS_THIRD_MISSION = false; // for the first time
    bool m_CountQuest_NoFall = false, m_CountQuest_NoShoot = false, m_CountQuest_HP = false, m_CountQuest_Time = false;
    Ref<Label> m_LbCoinCollected;
};
