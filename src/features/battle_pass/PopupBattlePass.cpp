/*
 * Runs the battle pass popup: two tabs, the countdowns, the money and the token count. Show picks
 * the rewards tab, and choosing a tab loads its panel. While the popup is enabled, notifications
 * refresh the amounts and the notices. OnUpdate watches the season and daily frames through
 * m_Frames and selects the current tab again when either changes. The button for the home shows a
 * notice if a reward or a task is waiting.
 */
#include "features/battle_pass/PopupBattlePass.h"

#include "data/facade/Account.h"
#include "economy/tasks/BattlePassUtils.h"
#include "features/battle_pass/BattlePassPanels.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "shell/header/CountFXManager.h"
#include "shell/header/PanelCurrency.h"
#include "shell/widgets/ButtonTabHolder.h"
#include "shop/store/PopupShop.h"

REFLECT_COMPONENT(PopupBattlePass, PopupBase,
                  FIELDS(buttonTabHolder, panelReward, panelMission, txtSeasonTime, txtDailyMissionTime, txtGold,
                         txtRuby, currentToken, btnMission, btnReward, icBPToken),
                  METHODS(OnUpdateBPToken, OnBPUpdateNoti, OnUpdateMoney, OnClickBuyGold, OnClickBuyRuby))
REFLECT_COMPONENT(ButtonBattlePass, Component, FIELDS(), METHODS())

namespace {

constexpr int kRewardsTab = 0, kTasksTab = 1;

Text Countdown(const Text& nameCode, const Text& type) {
    return LanguageUtils::GetLocalizeShort(nameCode) + " " +
           MyUtils::FormatTimeDayOrHour(BattlePassUtils::MinutesLeft(type));
}

// Joins both keys into one text, so a single comparison notices a change in either.
Text Frames() {
    return BattlePassUtils::GetCurrentBPTaskFrame(BattlePassUtils::kSeason) + " " +
           BattlePassUtils::GetCurrentBPTaskFrame(BattlePassUtils::kDaily);
}

}

void PopupBattlePass::OnEnable() {
    // Paired with Leave in OnDisable: a disabled popup hears nothing, and Show draws the current
    // values again.
    for (const char* name : {GameEvent::UPDATE_BP_TOKEN, GameEvent::BP_UPDATE_NOTI, GameEvent::UPDATE_MONEY})
        Notifications::Observe(this, name);
}
void PopupBattlePass::OnDisable() { Notifications::Leave(this); }

void PopupBattlePass::Show() {
    PopupBase::Show();
    BattlePassUtils::CheckSeason();
    // Taken before the first tab is loaded, so OnUpdate does not load it a second time unless a
    // frame really changes.
    m_Frames = Frames();
    ShowCountdowns();
    // The handler must be in place before OnClickTab, which is relied on to call it and so fill
    // the first panel.
    buttonTabHolder->OnTabSelected = [this](int tab) { OnTabSelected(tab); };
    buttonTabHolder->OnClickTab(kRewardsTab);
    OnUpdateMoney();
    CountFXManager::getInstance()->SetTargetTransform(icBPToken.Get(), CountFXManager::CountType::BattlePassToken);
}

// The popup may be left open over midnight or a season's end.
void PopupBattlePass::OnUpdate() {
    // Lets the checks below run once per step of 1 in Time::Now(), not on every update.
    // m_NextCheck starts at 0, so the first update passes.
    if (Time::Now() < m_NextCheck) return;
    m_NextCheck = Time::Now() + 1;
    ShowCountdowns();
    const Text frames = Frames();
    // The exchange stores the new frames and returns the old ones, so a change is acted on once.
    if (std::exchange(m_Frames, frames) == frames) return;
    BattlePassUtils::CheckSeason();
    // Loads only the tab in view; the other one is loaded when it is selected.
    buttonTabHolder->OnClickTab(buttonTabHolder->selectedTab);
}

void PopupBattlePass::OnTabSelected(int tab) {
    panelReward->SetActive(tab == kRewardsTab);
    panelMission->SetActive(tab == kTasksTab);
    if (tab == kRewardsTab) {
        panelReward->LoadReward();
        // Comes after LoadReward, because the scroll position only makes sense once the tier cells
        // are there.
        panelReward->ScrollToNextStep();
    } else {
        panelMission->LoadMissions();
    }
    OnUpdateBPToken();
    OnBPUpdateNoti();
}

void PopupBattlePass::OnUpdateBPToken() { currentToken->SetToken(BattlePassUtils::Tokens()); }

void PopupBattlePass::ShowCountdowns() {
    txtSeasonTime->SetText(Countdown("season_end_in", BattlePassUtils::kSeason));
    txtDailyMissionTime->SetText(Countdown("daily_reset_in", BattlePassUtils::kDaily));
}

void PopupBattlePass::OnBPUpdateNoti() {
    MyUtils::ShowNoticeOnObject(btnMission.Get(), BattlePassUtils::HasPendingTask());
    MyUtils::ShowNoticeOnObject(btnReward.Get(), BattlePassUtils::HasPendingReward());
}

void PopupBattlePass::OnUpdateMoney() {
    const auto save = DBHelper::GetGameData();
    // Without a saved game the labels keep what they show.
    if (!save) return;
    ShowAmount(*txtGold, save->gold);
    ShowAmount(*txtRuby, save->ruby);
}

void PopupBattlePass::OnClickBuyGold() { PopupShop::Show(ShopTab::Gold); }
void PopupBattlePass::OnClickBuyRuby() { PopupShop::Show(ShopTab::Ruby); }

void ButtonBattlePass::UpdateNoti() {
    if (!GetObject()->IsActive()) return;
    // Checked first, so that the notice speaks of the present season and not of one that has
    // ended.
    BattlePassUtils::CheckSeason();
    MyUtils::ShowNoticeOnObject(GetObject(), BattlePassUtils::HasPendingReward() || BattlePassUtils::HasPendingTask());
}
