#pragma once
#include "engine/ui/UI.h"
#include "framework/SingletonObject.h"
#include "shell/PanelCurrency.h"

// The bar along the top of every menu. There is one for the whole game; each screen says what it shows. While it is
// shown, it also looks after the stamina that comes back with time.
class UIHeader : public SingletonObject<UIHeader> {
    COMPONENT(UIHeader)
public:
    using Action = std::function<void()>;

    Ref<Object> m_PanelUserInfo, m_panelBackButton;
    Ref<PanelCurrency> m_panelCurrency;
    Ref<Button> avatar, m_BtnBack, m_BtnHome, btnAddStamina, btnSetting;
    Ref<Label> m_LbTitle, m_LbUserName, m_LbLevel, m_LbGold, m_LbDiamond, m_LbHeroSkill, txtReviveCount;
    Ref<Image> expBar;
    Ref<IconStamina> iconStamina;
    Ref<Object> homeNotice;
    bool isShow = false;

    static UIHeader* getInstance();
    static void ForceHide(); // makes none where there is none

    void Show() { ShowOnLayer(1); }
    void ShowOnLayer(int sortingOrder);
    void ShowOnTopLayer() { ShowOnLayer(1000); }
    void Hide();

    void ShowUserInfo();
    void ShowBtnAvatar(Action onClick);
    void ShowTitle(const Text& title);
    void UpdateTitle(const Text& title);
    void ShowBtnBack(Action onClick) { ShowWayBack(std::move(onClick), /*isHome*/ false); }
    void ShowBtnHome(Action onClick) { ShowWayBack(std::move(onClick), /*isHome*/ true); }
    void ClearButtonBack() { m_OnClickBack = nullptr; }
    void ShowHomeNotice(bool on);
    void ShowRoom(int roomId, Action onClickBack); // its name and level
    void ShowMoney();
    void ShowOnlyMoney(); // without a way back
    void UpdateUI();

    void CheckGainStamina();

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void OnUpdateMoney() { UpdateUI(); }
    void ShowWayBack(Action onClick, bool isHome);
    void SetStamina(DBGameData& save);
    void LookAfterStamina();
    void ClickBack();
    void ClickAvatar();
    void ClickSettings();
    void NotBuilt();

    Action m_OnClickBack, m_OnClickAvatar;
};
