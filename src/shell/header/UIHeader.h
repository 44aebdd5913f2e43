#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"
#include "shell/header/PanelCurrency.h"

class Avatar;
class MaterialInfo;
class TokenInfo;

// The bar along the top of every menu. There is one for the whole game; each screen says what it shows. While it is
// shown, it also looks after the stamina that comes back with time.
class UIHeader : public SingletonObject<UIHeader> {
    COMPONENT(UIHeader)
public:
    using Action = std::function<void()>;

    Ref<Object> m_panelBackButton;
    Ref<PanelCurrency> m_panelCurrency;
    Ref<MaterialInfo> materialInfo;
    Ref<Avatar> avatar;
    Ref<Label> m_LbTitle;
    Ref<UIRect> m_TransformRuby;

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
    void ShowMaterialInfo();
    void ShowTokenInfo(); // of events
    void ShowArenaInfo(bool on);
    void UpdateHeroBadge(HeroClass heroClass) { m_Badge->LoadBadgeClass(heroClass); }
    void UpdateUI();
    void UpdateCountFx() { SetCountFxTargets(true); } // what is collected flies to its counters
    void ClearCountFx() { SetCountFxTargets(false); }

    void CheckGainStamina();

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void OnUpdateMoney() { UpdateUI(); }
    void OnLeaveMenus() { Hide(); }
    void ShowWayBack(Action onClick, bool isHome);
    void ShowCounters(const Object* panel); // one of the four
    void ShowPlayer(const DBGameData& save);
    void SetCountFxTargets(bool on);
    void SetStamina(DBGameData& save);
    void LookAfterStamina();
    void AnswerBackKey() const;
    void ClickBack();
    void ClickAvatar();
    void ClickSettings();
    void goToShopGold();
    void goToShopGem();
    void goToAddStamina();
    void ClickArenaToken();

    Ref<Object> m_PanelUserInfo, m_PanelArena;
    Ref<TokenInfo> tokenInfo;
    Ref<IconBadge> m_Badge;
    Ref<Button> m_BtnBack, m_BtnHome, btnAddStamina, btnSetting;
    Ref<Label> m_LbUserName, m_LbLevel, m_LbGold, m_LbDiamond, m_LbMaterial, m_LbHeroSkill, txtReviveCount;
    Ref<Label> txtArenaRuby, txtArenaToken;
    Ref<Image> expBar;
    Ref<IconStamina> iconStamina;
    Ref<Object> m_HomeNotice;
    Ref<UIRect> m_TransformGold, m_TransformEXP, m_TransformStamina;
    bool isShow = false;
    Action m_OnClickBack, m_OnClickAvatar;
};
