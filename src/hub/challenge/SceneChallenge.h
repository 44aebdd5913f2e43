#pragma once
#include "framework/scenes/MyScene.h"
#include "hub/challenge/ChallengeCells.h"

// All packs of challenges. Only the scenes of the acts and of the world map lead here.
class SceneChallenge : public MyScene {
    COMPONENT(SceneChallenge)
public:
    void OnBackPress();

protected:
    void OnStart() override;

private:
    void LoadMissions();
    void ClickChallenge(const DBChallengePack& pack);

    Ref<ChallengePackItem> m_PrefabChallengePackItem;
    Ref<Object> m_GridList;
};

// All missions of one pack, in any order.
class SceneChallengeMission : public MyScene {
    COMPONENT(SceneChallengeMission)
public:
    static inline int& CHALLENGE_PACK = Resettable(1);

    void OnBackPress();

protected:
    void OnStart() override;

private:
    void UpdateRemoteData();
    static void PreloadChallengeTop();
    void LoadMissions();
    static void ClickMission(const Row<DBChallengeMission>& mission);

    Ref<ChallengeMissionItem> m_PrefabChallengeMissionItem;
    Ref<Object> m_GridList;
};
