#include "arena/leaderboard/SceneLeaderBoard.h"
#include "arena/league/SceneArena.h"
#include "arena/market/PopupArenaShop.h"
#include "data/facade/Account.h"
#include "data/facade/Shop.h"
#include "economy/shop/ShopUtils.h"
#include "economy/tasks/EventUtils.h"
#include "engine/values/Number.h"
#include "features/battle_pass/PopupBattlePass.h"
#include "features/gift/PopupWeeklyGift.h"
#include "framework/dialogs/PopupError.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/inventory/SceneInventory.h"
#include "hero_screens/room/SceneEquipment.h"
#include "hub/map/SceneMission.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/HomeKeys.h"
#include "shell/account/PopupGiftCode.h"
#include "shell/account/PopupUserProfile.h"
#include "shell/home/ActionUtils.h"
#include "shell/home/PopupHomeAdsRuby.h"
#include "shell/home/SceneHome.h"
#include "shop/chests/PopupChest.h"
#include "shop/store/PopupShop.h"

namespace {

constexpr float kWaitIsShown = 1.5f;

bool HasLevelFor(const MyFirebase::IntKey& level) {
    const auto save = DBHelper::GetGameData();
    return save && save->level >= GetRemoteConfigInt(level);
}

// "dd/MM/yyyy"
std::optional<DateTime> ParseDay(const std::string& day) {
    if (day.size() != 10 || day[2] != '/' || day[5] != '/') return std::nullopt;
    return DateTime::Parse(day.substr(6) + "-" + day.substr(3, 2) + "-" + day.substr(0, 2) + " 00:00:00");
}

}

void SceneHome::ShowButtons() {
    OnRubyAdsUpdate();
    btnWeeklyGift->SetActive(PopupWeeklyGift::CanShowWeeklyGift());
    btnBattlePass->SetActive(HasLevelFor(MyFirebase::BP_LEVEL_UNLOCK));
    btnMail->SetActive(HasLevelFor(MyFirebase::LV_UNLOCK_MAIL));
    btnBlackMarket->SetActive(HasLevelFor(MyFirebase::LV_UNLOCK_BLACK_MARKET));
    btnEvent->SetActive(EventUtils::CanShowEvent());
    btnLeaderBoard->SetActive(GetRemoteConfigInt(MyFirebase::BTN_LEADERBOARD) > 0);
    MyUtils::ShowNoticeOnObject(btnShop.Get(), ShopUtils::ShouldNotiShop(DBHelper::GetListShopItems()));
    MyUtils::ShowNoticeOnObject(btnEvent.Get(), EventUtils::ShouldNoticeEvent());
    OnBPUpdateNoti();
}

void SceneHome::OnClickAct() {
    HMGameLog::LogClickHomeStart();
    SceneMission::Open("campaign");
}

void SceneHome::OnClickEquipment() {
    SceneEquipment::SHOW_MISSION = false;
    SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
}

void SceneHome::OnClickShop() {
    HMGameLog::ClickBtnShop();
    PopupShop::CheckShowPopup(static_cast<ShopTab>(GetRemoteConfigInt(MyFirebase::SHOP_TAB)));
}

void SceneHome::clickEvent() {
    const bool isRunning = EventUtils::HasRunningEvent();
    HMGameLog::LogClickEvent(isRunning ? 1 : 0);
    if (isRunning) return SceneConfig::LoadScene(SceneConfig::SCENE_EVENT);
    PopupError::Show(LanguageUtils::GetLocalizeString("no_event", "No event at the moment. Stay tuned!"),
                     LanguageUtils::Caption("notice"));
}

void SceneHome::ClickLeaderBoard() {
    const auto opens = ParseDay(GetRemoteConfigString(MyFirebase::BTN_LEADERBOARD_TIME));
    if (!opens) return;
    if (Time::UtcNow() > *opens) {
        SceneLeaderBoard::Open();
        return HMGameLog::ClickButtonLeaderBoard();
    }
    const Text wait = MyUtils::FormatTimeDayOrHour(ToInt(std::floor((*opens - Time::UtcNow()) / 60)));
    const Text message = LanguageUtils::GetLocalizeString("txt_leaderboard_wait", "Please Wait {0}");
    Toast::getInstance()->showToast(MyUtils::FillText(message, {wait}), kWaitIsShown);
}

void SceneHome::OnClickChest() { PopupChest::CheckShowPopup(); }
void SceneHome::OnClickInventory() { SceneInventory::Open(/*showTut*/ false); }
void SceneHome::OnClickCraft() { SceneConfig::LoadScene(SceneConfig::SCENE_CRAFT); }
void SceneHome::ClickDailyMission() { SceneConfig::LoadScene(SceneConfig::SCENE_DAILY_MISSION); }
void SceneHome::ClickAvatar() { PopupUserProfile::getInstance()->Show(); }
void SceneHome::ClickArena() { SceneArena::Open(); }
void SceneHome::ClickMail() { ActionUtils::DoGoTo("mail"); }
void SceneHome::ClickBattlePass() { PopupBattlePass::getInstance()->Show(); }
void SceneHome::ClickWeeklyGift() { PopupWeeklyGift::ShowDetail(); }
void SceneHome::ClickBlackMarket() { PopupArenaShop::getInstance()->Show("black_market"); }
void SceneHome::ShowPopupGiftCode() { PopupGiftCode::getInstance()->Show(); }
void SceneHome::ShowPopupRubyAds() { PopupHomeAdsRuby::getInstance()->Show(); }
void SceneHome::OnClickCommingSoon() { Toast::getInstance()->ShowComingShoon(); }
