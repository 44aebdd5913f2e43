/*
 * Shows the end of a lost mission in two steps and leads out of it. Show puts up the title alone
 * and logs the failure; half a second later ShowGameOverDialog swaps the title for the buttons.
 * Each button handler goes through Hide, which may bring up an ad, and picks the next scene.
 */
#include "ingame/results/UIGameOver.h"

#include "data/facade/Rooms.h"
#include "data/state/GameDataManager.h"
#include "engine/tween/Tween.h"
#include "framework/scenes/SceneConfig.h"
#include "hero_screens/room/SceneEquipment.h"
#include "hub/results/LeaveResult.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"

REFLECT_COMPONENT(UIGameOver, Component, FIELDS(m_BtnHome, m_BtnReplay, txtGameOver, layoutAction, btnCraft),
                  METHODS(ShowGameOverDialog, OnClickHome, OnClickReplay, GetBetterGear, LevelUpHero, Crafting))

namespace {
constexpr float kButtonsAfter = 0.5f;
constexpr const char* kScreen = "StoryMode";
}

UIGameOver* UIGameOver::getInstance() {
    return SingletonObject::getInstance("Prefabs/UI/Missions/UIGameOver", "UIGameOver");
}

void UIGameOver::Show() {
    SetActive(true);
    layoutAction->SetActive(false);
    txtGameOver->SetActive(true);
    // Without a current mission nothing is logged, but the screen still appears.
    if (const auto mission = GameDataManager::getInstance()->GetCurMission()) HMGameLog::LogMissionFail(*mission);
    CallLater(&UIGameOver::ShowGameOverDialog, kButtonsAfter);
}

void UIGameOver::ShowGameOverDialog() {
    layoutAction->SetActive(true);
    // Asked at each showing, since the room may have been built since the last one.
    btnCraft->SetActive(DBHelper::IsRoomBuilt(HomeRoom::Craft));
    // Starts at three times its size and shrinks to normal within 0.1 seconds.
    layoutAction->SetLocalScale(3);
    Tween::On(layoutAction.Get()).Scale(1, 0.1f);
    txtGameOver->SetActive(false);
}

void UIGameOver::Hide() {
    // When Hide comes within the first half second, the booked ShowGameOverDialog must not run on
    // a hidden screen.
    CancelCalls();
    SetActive(false);
    // The ad gets no callback, so the change of scene doesn't wait for its end.
    if (AdUtils::CheckShowAdEndGameLose()) AdUtils::ShowInterstitialEndGame("storymode_game_over", nullptr);
}

void UIGameOver::OnClickHome() {
    HMGameLog::LogButton(kScreen, HMGameLogCode::game_over_home);
    SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
    Hide();
}
void UIGameOver::OnClickReplay() {
    HMGameLog::LogButton(kScreen, HMGameLogCode::game_over_replay);
    SceneConfig::LoadScene(SceneConfig::SCENE_SELECT_MISSION);
    Hide();
}
void UIGameOver::LevelUpHero() {
    HMGameLog::LogButton(kScreen, HMGameLogCode::game_over_level_up);
    Hide();
    SceneEquipment::AUTO_PLAY = false; // he comes to prepare the lost mission, not to start it
    SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
}
void UIGameOver::Crafting() {
    HMGameLog::LogButton("SceneEquipment", HMGameLogCode::button_crafting);
    Hide();
    SceneConfig::LoadScene(SceneConfig::SCENE_CRAFT);
}
void UIGameOver::GetBetterGear() {
    Hide();
    LeaveResult("", /*gotoChest*/ true);
}
