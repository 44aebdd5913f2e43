#include "hub/challenge/SceneChallenge.h"

#include "backend/account/ChallengeTop.h"
#include "backend/operations/MissionOperations.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/missions/ChallengeUtils.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "hub/challenge/PopupChallengeMission.h"
#include "hub/map/SceneMission.h"
#include "shell/header/HeaderOf.h"

REFLECT_COMPONENT(SceneChallenge, MyScene, FIELDS(m_PrefabChallengePackItem, m_GridList), METHODS(OnBackPress))
REFLECT_COMPONENT(SceneChallengeMission, MyScene, FIELDS(m_PrefabChallengeMissionItem, m_GridList),
                  METHODS(OnBackPress))

// ---- the packs

void SceneChallenge::OnStart() {
    MyScene::OnStart();
    ShowHeaderOf(this, LanguageUtils::GetLocalizeShort("challenge"));
    LoadMissions();
}

void SceneChallenge::LoadMissions() {
    constexpr float kBetweenCards = 0.1f;
    MyUtils::RemoveAllChildrenObject(*m_GridList);
    float delay = 0;
    for (const auto& pack : DBHelper::GetChallengePacks()) {
        ChallengePackItem* card = MyUtils::AddCell(m_PrefabChallengePackItem, *m_GridList);
        card->OnClickChallengePack = [this](const DBChallengePack& chosen) { ClickChallenge(chosen); };
        card->SetChallengePack(pack);
        card->SetDelayAnim(std::exchange(delay, delay + kBetweenCards));
    }
}

// Its scene opens whatever the answer says.
void SceneChallenge::ClickChallenge(const DBChallengePack& pack) {
    SceneChallengeMission::CHALLENGE_PACK = pack.packId;
    GameDataManager::getInstance()->m_CurAct = DBHelper::GetActModelFromChallengePack(pack);
    GamePlayerPrefs::SaveCurActID(pack.packId);
    PopupLoading::Show("Loading");
    APIHelper::GetTopChallenge(pack.packId, [scene = Ref(this)](bool, int, const auto*) {
        PopupLoading::Hide();
        if (scene) SceneConfig::LoadScene(SceneConfig::SCENE_CHALLENGE_MISSION);
    });
}

void SceneChallenge::OnBackPress() { SceneConfig::LoadScene(SceneConfig::SCENE_WORLD_MAP); }

// ---- the missions of a pack

void SceneChallengeMission::OnStart() {
    MyScene::OnStart();
    ShowHeaderOf(this, LanguageUtils::GetLocalizeShort("challenge"));
    UpdateRemoteData();
}

void SceneChallengeMission::UpdateRemoteData() {
    PreloadChallengeTop();
    if (!ChallengeUtils::ShouldReloadChallenge()) return LoadMissions();
    PopupLoading::Show("Loading");
    APIHelper::GetPlayerChallengeMissions([scene = Ref(this)](bool, int, const auto*) {
        PopupLoading::Hide();
        if (scene) scene->LoadMissions();
    });
}

void SceneChallengeMission::PreloadChallengeTop() { ChallengeUtils::LoadChallengeTop(CHALLENGE_PACK); }

void SceneChallengeMission::LoadMissions() {
    MyUtils::RemoveAllChildrenObject(*m_GridList);
    for (const auto& mission : DBHelper::GetChallengeMissions(CHALLENGE_PACK)) {
        ChallengeMissionItem* card = MyUtils::AddCell(m_PrefabChallengeMissionItem, *m_GridList);
        card->SetChallengeMission(mission, /*isPlayable*/ true);
        card->OnClickChallengeMission = ClickMission;
    }
}

void SceneChallengeMission::ClickMission(const Row<DBChallengeMission>& mission) {
    PopupChallengeMission::getInstance()->Show(mission, PopupChallengeMission::OpenHeroRoom);
}

void SceneChallengeMission::OnBackPress() { SceneMission::Open("challenge"); }
