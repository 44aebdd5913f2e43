/*
 * Drives two screens that lead on into play: a list of acts and a map with named spots. In the
 * first, OnStart gives each ItemAct below the scene a click handler, and choosing an act stores it
 * in GameDataManager and GamePlayerPrefs before the mission scene is loaded. In the second,
 * OnStart derives the challenge lock from the saved level, and later clicks go by that flag. Both
 * screens reach the challenges through OpenChallenges, which changes the scene only once the
 * request has been answered.
 */
#include "hub/acts/SceneAct.h"

#include "backend/operations/MissionOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/SimpleLog.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/SceneEquipment.h"
#include "hub/acts/ItemAct.h"
#include "services/analytics/HMGameLog.h"
#include "shell/dialogs/InfoPopups.h"
#include "shell/header/HeaderOf.h"

REFLECT_COMPONENT(SceneAct, MyScene, FIELDS(m_GridListActs), METHODS(OnBackPress))
REFLECT_COMPONENT(SceneWorldMap, MyScene, FIELDS(icon_lock_challenge, challenge_level_unlock),
                  METHODS(ClickAction, OnBackPress))

namespace {

// Their scene opens whatever the answer says.
void OpenChallenges() {
    PopupLoading::Show("Loading");
    // The callback captures nothing, so it does not depend on the asking screen still being there
    // when the answer comes.
    APIHelper::GetPlayerChallengeMissions([](bool, int, const auto*) {
        PopupLoading::Hide();
        SceneConfig::LoadScene(SceneConfig::SCENE_CHALLENGE);
    });
}

}

void SceneAct::OnCreate() { ShowHeaderOf(this, LanguageUtils::Caption("act")); }

void SceneAct::OnStart() {
    MyScene::OnStart();
    for (ItemAct* item : GetObject()->GetComponentsInChildren<ItemAct>()) {
        // Number 0 marks a card that works as a named button. It gets the name handler alone and
        // skips the model lookup below.
        if (item->act_number == 0) {
            item->OnClickButtonName = [this](const Text& name) { ClickButton(name); };
            continue;
        }
        SimpleLog::Log("Act", item->act_number);
        item->SetActModel(DBHelper::GetActModelByNum(item->act_number));
        // A number without a model leaves its card unpainted and without an act handler.
        if (!item->m_ActModel) continue;
        item->UpdateUI();
        item->OnClickActModel = [this](const ActModel& act) { ClickActModel(act); };
    }
}

void SceneAct::ClickActModel(const ActModel& actModel) {
    SimpleLog::Log("Click Act", actModel.m_Name);
    ChooseAct(actModel);
}

// The hub still opens at the mission that comes next.
void SceneAct::ChooseAct(const ActModel& actModel) {
    GameDataManager::getInstance()->SetCurAct(actModel);
    GamePlayerPrefs::SaveCurActID(actModel.m_Number);
    SceneEquipment::SHOW_MISSION = true;
    SceneConfig::LoadScene(SceneConfig::SCENE_SELECT_MISSION);
}

void SceneAct::ClickButton(const Text& name) {
    SimpleLog::Log("Click Button", name);
    // Other names are logged and otherwise ignored.
    if (name == "challenge") GoToChallenge();
}

void SceneAct::GoToChallenge() {
    HMGameLog::LogButton(SceneConfig::SCENE_ACT, HMGameLogCode::button_challenge);
    OpenChallenges();
}

void SceneAct::OnBackPress() { SceneConfig::LoadScene(SceneConfig::SCENE_HOME); }

void SceneWorldMap::OnCreate() { ShowHeaderOf(this, LanguageUtils::GetLocalizeShort("WORLD MAP")); }

void SceneWorldMap::OnStart() {
    MyScene::OnStart();
    const auto save = DBHelper::GetGameData();
    // Without a save the challenges count as locked. The required level itself is enough: if 5 is
    // required, level 4 is locked and level 5 is open.
    is_lock_challenge = !save || save->level < challenge_level_unlock;
    icon_lock_challenge->SetActive(is_lock_challenge);
}

void SceneWorldMap::ClickAction(const Text& action) {
    constexpr float kToastSeconds = 3;
    SimpleLog::Log("Action: " + action);
    if (action == "storyboard") return SceneConfig::LoadScene(SceneConfig::SCENE_SELECT_MISSION);
    if (action == "challenge") return GoToChallenge();
    Toast::getInstance()->showToast(LanguageUtils::GetLocalizeShort("Coming Soon"), kToastSeconds);
}

void SceneWorldMap::GoToChallenge() {
    // Goes by the flag from OnStart, so the answer to a tap agrees with the lock icon on screen.
    if (!is_lock_challenge) return OpenChallenges();
    PopupSmallInfo::getInstance()->Show(
        MyUtils::FillText(LanguageUtils::GetLocalizeShort("Require level {0} to unlock Challenge"),
                          {std::to_string(challenge_level_unlock)}));
}

void SceneWorldMap::OnBackPress() { SceneConfig::LoadScene(SceneConfig::SCENE_HOME); }
