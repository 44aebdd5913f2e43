#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class BPToken;
class ButtonTabHolder;
class PanelBPMission;
class PanelBPReward;

// The battle pass: its tiers on one tab, its tasks on the other.
class PopupBattlePass : public SingletonPopup<PopupBattlePass> {
    COMPONENT(PopupBattlePass)
public:
    void Show() override;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    void OnTabSelected(int tab);
    void OnUpdateBPToken();
    void ShowCountdowns();
    void OnBPUpdateNoti();
    void OnUpdateMoney();
    void OnClickBuyGold();
    void OnClickBuyRuby();

    Ref<ButtonTabHolder> buttonTabHolder;
    Ref<PanelBPReward> panelReward;
    Ref<PanelBPMission> panelMission;
    Ref<Label> txtSeasonTime, txtDailyMissionTime, txtGold, txtRuby;
    Ref<BPToken> currentToken;
    Ref<Object> btnMission, btnReward;
    Ref<UIRect> icBPToken;
    Text m_Frames; // those that the lists were filled for
    double m_NextCheck = 0;
};

// The way in, on the home.
class ButtonBattlePass : public Component {
    COMPONENT(ButtonBattlePass)
public:
    void UpdateNoti();
};
