#include "arena/leaderboard/SceneLeaderBoard.h"

#include "arena/leaderboard/LeaderBoardUtils.h"
#include "backend/boards/BoardCalls.h"
#include "data/facade/Ranks.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "hub/map/MissionPanel.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"

REFLECT_COMPONENT(LeaderBoardTab, Component,
                  FIELDS(section, activeImg, inactiveImg, nametxt, activeTextColor, inactiveTextColor),
                  METHODS(OnClick))
REFLECT_COMPONENT(SceneLeaderBoard, MyScene,
                  FIELDS(icon_bg_total_power, icon_bg_best_hero, icon_bg_total_gold, listButtons, listMissionPanels),
                  METHODS())

using GamePlayerPrefs::PREF_LEADERBOARD_LAST_UPDATE;

static constexpr float kLoadAfter = 0.5f;

static void ClickBack() { SceneHome::ReturnFrom("leaderboard"); }

void LeaderBoardTab::ActiveTab(const Text& key) {
    const bool isActive = section == key;
    activeImg->SetActive(isActive);
    inactiveImg->SetActive(!isActive);
    nametxt->SetText(LanguageUtils::Caption(section));
    nametxt->SetColor(isActive ? activeTextColor : inactiveTextColor);
}

void LeaderBoardTab::OnClick() { Object::FindOfType<SceneLeaderBoard>()->ClickSection(section); }

void SceneLeaderBoard::Open() { SceneConfig::LoadScene(SceneConfig::SCENE_LEADER_BOARD); }

void SceneLeaderBoard::OnStart() {
    MyScene::OnStart();
    UIHeader* header = UIHeader::getInstance();
    header->ShowTitle(LanguageUtils::Caption("leader_board"));
    header->ShowBtnBack(ClickBack);
    header->Show();
    for (const auto& tab : listButtons) tab->ActiveTab(TOTAL_POWER);

    const bool isFresh =
        GamePlayerPrefs::GetString(PREF_LEADERBOARD_LAST_UPDATE) == LeaderBoardUtils::GetCurrentLeaderBoardFrame();
    if (isFresh && !DBHelper::GetLeaderBoard(TOTAL_POWER).empty()) return ClickSection(TOTAL_POWER);
    CallLater(&SceneLeaderBoard::LoadLeaderBoard, kLoadAfter);
}

// A failure is no error here: the stored rows serve until the next frame.
void SceneLeaderBoard::LoadLeaderBoard() {
    PopupLoading::Show("Loading...");
    APIHelper::GetLeaderBoard([scene = Ref(this)](bool /*ok*/, int /*errorCode*/, const V2_GetLeaderBoardResponse*) {
        PopupLoading::Hide();
        if (scene) scene->ClickSection(TOTAL_POWER);
        GamePlayerPrefs::SetString(PREF_LEADERBOARD_LAST_UPDATE, LeaderBoardUtils::GetCurrentLeaderBoardFrame());
    });
}

void SceneLeaderBoard::ClickSection(const Text& key) {
    HMGameLog::ShowLeaderBoardTab(key);
    icon_bg_total_power->SetActive(key == TOTAL_POWER);
    icon_bg_best_hero->SetActive(key == BEST_HERO);
    icon_bg_total_gold->SetActive(key != TOTAL_POWER && key != BEST_HERO);
    for (const auto& tab : listButtons) tab->ActiveTab(key);
    for (const auto& panel : listMissionPanels)
        if (panel->name_code == key) panel->LoadInit();
}
