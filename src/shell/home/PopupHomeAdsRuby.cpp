#include "shell/home/PopupHomeAdsRuby.h"

#include "backend/api/ErrorMgr.h"
#include "backend/operations/GiftOperations.h"
#include "data/facade/Account.h"
#include "data/tuning/ProfileTuning.h"
#include "engine/core/Notifications.h"
#include "engine/values/Number.h"
#include "framework/objects/Notices.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/Waits.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/HomeKeys.h"
#include "shell/header/UIHeader.h"
#include "shell/rewards/RewardShower.h"

REFLECT_COMPONENT(PopupHomeAdsRuby, PopupBase, FIELDS(txtRuby), METHODS(ClickWatch))

bool HomeUtils::CanShowBtnRuby() {
    const int minutes = GetRemoteConfigInt(MyFirebase::HOME_ADS_RUBY);
    if (minutes <= 0) return false;
    const auto last = GamePlayerPrefs::GetDate(GamePlayerPrefs::PREF_LAST_SHOW_ADS_RUBY);
    return !last || MyUtils::MinutesWaited(last->ToUtc(), minutes) >= minutes;
}

void PopupHomeAdsRuby::Show() {
    PopupBase::Show();
    rubyCanClaim = ToInt(MyUtils::ParseConfigFunc(Tuning::HOME_ADS_RUBY)({double(DBHelper::GetGameData()->level)}));
    txtRuby->SetText(std::to_string(rubyCanClaim));
    HMGameLog::LogEvent(HMGameLogCode::show_home_ads_ruby);
}

// A video that was watched pays, also when the dialog was closed while it loaded.
void PopupHomeAdsRuby::ClickWatch() {
    AdUtils::ShowRewardedVideo("home_ads", [ruby = rubyCanClaim](bool isEarned) { WatchAdResult(isEarned, ruby); });
    HMGameLog::LogEvent(HMGameLogCode::watch_home_ads_ruby);
}

void PopupHomeAdsRuby::WatchAdResult(bool isEarned, int ruby) {
    if (!isEarned) return;
    APIHelper::WatchAdsRuby(ruby, [](bool ok, int, const WatchAdsRubyResponse* answer) {
        ok ? ShowClaimed(answer->data) : ErrorMgr::ShowError(answer);
    });
}

void PopupHomeAdsRuby::ShowClaimed(const BaseRewardData& reward) {
    RewardShower(reward).ShowReward([](bool) {});
    UIHeader::getInstance()->UpdateUI();
    Notifications::Post(GameEvent::EVENT_UPDATE_RUBY_ADS_BTN);
    if (PopupHomeAdsRuby* dialog = Existing()) dialog->RemovePopup();
}
