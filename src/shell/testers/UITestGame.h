/*
 * Declares a singleton panel that has two outer states, collapsed and expanded, and three layouts
 * within the expanded one. Its toggles are handled as rows of a table, so reading and writing the
 * flags share one rule.
 */
#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

class DragableUI;
class UITestAds;
class UITestGameData;

// The testers' floating panel: switches, an editor of the save row, and tests of the ads.
class UITestGame : public SingletonObject<UITestGame> {
    COMPONENT(UITestGame)
public:
    // Main is the layout without a back button.
    enum class LayoutTest { Main, TestAd, TestGameData };

    Ref<UITestGameData> m_LayoutTestGameData;

    static UITestGame* getInstance();
    void Show() { SetActive(true); }
    void Hide();
    void Collapse();
    void Expand();
    void ShowLayoutTest(LayoutTest layout);
    void UpdateUI();
    void OnClickGetAllItems(); // it adds nothing, so no button calls it

protected:
    void OnCreate() override;

private:
    // One toggle and the global setting that it stands for.
    struct Switch {
        Ref<Toggle> toggle;
        // A reference, so each copy of the row writes the same setting; it must outlive the
        // listeners that hold such a copy.
        bool& flag;
        // True when the toggle says the opposite of its flag, as "hide" does for a "show" flag.
        bool isInverse = false;
    };
    std::vector<Switch> Switches() const;
    void OnClickShowMainPanel() { ShowLayoutTest(LayoutTest::Main); }
    void OnClickShowGameDataPanel() { ShowLayoutTest(LayoutTest::TestGameData); }
    void OnClickShowTestAdsPanel() { ShowLayoutTest(LayoutTest::TestAd); }

    Ref<DragableUI> m_PanelCollapse;
    Ref<Object> m_PanelExpand, m_LayoutMain, m_BtnBack;
    Ref<UITestAds> m_LayoutTestAds;
    Ref<Toggle> m_ToggleShowFPS, m_ToggleShowLog, m_ToggleShowUITestInGame, m_ToggleEnableAllFeatures;
    Ref<Toggle> m_ToggleHideGameUI, m_ToggleHideTextDamFX, m_ToggleHeroImmortal;
};
