/*
 * Ties a set of toggles to global flags in Constants and keeps the overlays in step with them. A
 * click on a toggle writes its flag, then UpdateUI reads all the flags back into the toggles and
 * shows or hides the log, the in-game buttons and the frame counter. The flags are the only state;
 * the toggles merely mirror them, so code that changes a flag elsewhere must call UpdateUI to have
 * it seen. The panel is either collapsed to a floating button or expanded on one of three layouts.
 */
#include "shell/testers/UITestGame.h"

#include "engine/core/Notifications.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/objects/Notices.h"
#include "framework/settings/Constants.h"
#include "shell/testers/BuildModes.h"
#include "shell/testers/CheckIsTesterController.h"
#include "shell/testers/LogConsole.h"
#include "shell/testers/MyMiniProfiler.h"
#include "shell/testers/UITestAds.h"
#include "shell/testers/UITestGameData.h"
#include "shell/testers/UITestInGame.h"
#include "shell/widgets/DragableUI.h"

REFLECT_COMPONENT(UITestGame, Component,
                  FIELDS(m_PanelCollapse, m_PanelExpand, m_LayoutMain, m_BtnBack, m_LayoutTestGameData, m_LayoutTestAds,
                         m_ToggleShowFPS, m_ToggleShowLog, m_ToggleShowUITestInGame, m_ToggleEnableAllFeatures,
                         m_ToggleHideGameUI, m_ToggleHideTextDamFX, m_ToggleHeroImmortal),
                  METHODS(Collapse, OnClickShowMainPanel, OnClickShowGameDataPanel, OnClickShowTestAdsPanel))

// Makes an overlay only when it is wanted.
template <class Overlay>
static void ShowOverlay(bool isWanted) {
    // With the flag off and no overlay made yet, nothing happens; getInstance would otherwise
    // create one just to hide it.
    if (isWanted || Overlay::Existing()) Overlay::getInstance()->SetActive(isWanted);
}

UITestGame* UITestGame::getInstance() { return SingletonObject::getInstance("Prefabs/Test/UITestGame", "UITestGame"); }

// The one table that both OnCreate and UpdateUI walk, so a new toggle needs a row here besides its
// field.
std::vector<UITestGame::Switch> UITestGame::Switches() const {
    using namespace Constants;
    return {{m_ToggleShowLog, SHOW_LOG},
            {m_ToggleShowFPS, SHOW_FPS},
            {m_ToggleShowUITestInGame, SHOW_UI_TEST_INGAME},
            {m_ToggleHideGameUI, HIDE_GAME_UI},
            {m_ToggleHideTextDamFX, SHOW_TEXT_DAM, /*isInverse*/ true},
            {m_ToggleEnableAllFeatures, ENABLE_ALL_FEATURES},
            {m_ToggleHeroImmortal, HERO_IMMORTAL}};
}

// Not at its start: whoever makes the panel may expand it at once.
void UITestGame::OnCreate() {
    SingletonObject::OnCreate();
    // The lambda copies the row, since the table is gone after the loop; the flag inside is a
    // reference and still reaches the global.
    for (const Switch& each : Switches())
        each.toggle->SetChange(this, [this, each](bool isOn) {
            // An inverse row stores the opposite: m_ToggleHideTextDamFX switched on gives true !=
            // true, so SHOW_TEXT_DAM becomes false.
            each.flag = isOn != each.isInverse;
            // Posted after the flag is written, so that observers read the new value.
            if (each.toggle == m_ToggleHideGameUI) Notifications::Post(UIHideByCheatMode::kChanged);
            UpdateUI();
        });
    m_PanelCollapse->m_OnClick = [this] { Expand(); };
    Collapse();
    UpdateUI();
}

void UITestGame::Hide() {
    SetActive(false);
    Notifications::Post(UIHideByCheatMode::kChanged);
}

void UITestGame::Collapse() {
    m_PanelCollapse->SetActive(true);
    m_PanelExpand->SetActive(false);
    Notifications::Post(UIHideByCheatMode::kChanged);
}

void UITestGame::Expand() {
    m_PanelCollapse->SetActive(false);
    m_PanelExpand->SetActive(true);
    // Opens on the main layout, whichever one was left open before.
    ShowLayoutTest(LayoutTest::Main);
    UpdateUI();
}

void UITestGame::ShowLayoutTest(LayoutTest layout) {
    m_BtnBack->SetActive(layout != LayoutTest::Main);
    m_LayoutMain->SetActive(layout == LayoutTest::Main);
    m_LayoutTestGameData->Show(layout == LayoutTest::TestGameData);
    m_LayoutTestAds->Show(layout == LayoutTest::TestAd);
}

void UITestGame::UpdateUI() {
    // The same comparison turns the flag back into the toggle's state. It is set without telling,
    // or the listener could call UpdateUI from within itself.
    for (const Switch& each : Switches()) each.toggle->Set(each.flag != each.isInverse, /*tells*/ false);
    // The flag alone is not enough here: for someone who is no tester the toggle can be on while
    // no console shows.
    ShowOverlay<LogConsole>(Constants::SHOW_LOG && CheckIsTesterController::IsTester());
    ShowOverlay<UITestInGame>(Constants::SHOW_UI_TEST_INGAME);
    if (Constants::SHOW_FPS)
        MyMiniProfiler::getInstance()->Show();
    else
        MyMiniProfiler::HideIfThere();
}

void UITestGame::OnClickGetAllItems() {
    Notifications::Post(GameEvent::UPDATE_MONEY); // the header hears it too
    PopupMessage::Show("All of gears and weapons have already been in your inventory!", "Add equipments successfully!",
                       "OK");
}
