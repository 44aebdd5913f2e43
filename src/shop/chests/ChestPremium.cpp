/*
 * Offers a chest that is opened by watching a video. ShowChestPremium loads the configuration,
 * draws the box and starts CheckTime, which then updates the button and the countdown every second
 * until the component is disabled. A click leads through the video to OpenChest, which sends the
 * request, and on to ShowResult, which reveals the contents. The events posted there announce the
 * new state, and this component observes the first of them itself.
 */
#include "shop/chests/ChestPremium.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ChestOperations.h"
#include "data/facade/Account.h"
#include "economy/chests/ChestCosts.h"
#include "engine/values/Case.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/rules/Waits.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/cards/ItemMaterial.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/widgets/FillBar.h"
#include "shop/chests/ChestBox.h"
#include "shop/reveal/PopupChestOpen.h"

REFLECT_COMPONENT(ChestPremium, Component,
                  FIELDS(txtName, textPromo, txtWatchAds, chestAnimation, itemGold, itemExp, fillBar, btnWatchAds),
                  METHODS(ClickOpenAdsPremium, OnClickOpenBoxDetail, OnUpdateChestPremium))

namespace {

std::optional<ChestPremiumData> PlayersRecord() {
    // Empty if there is no save, no chest times or no record of this chest.
    const auto save = DBHelper::GetGameData();
    return save && save->chest_time ? save->chest_time->chest_premium : std::nullopt;
}

double SecondsToWait(const ChestPremiumData& record, const ChestConfigData& config) {
    // Nobody has to wait before the first video, or when the configuration sets no waiting time.
    if (!record.last_ads_open || config.ads_time_wait <= 0) return 0;
    // The configuration counts in minutes: 5 become 300 seconds, and after 120 of them 180 are
    // left.
    const double wait = config.ads_time_wait * 60.0;
    return wait - MyUtils::SecondsWaited(*record.last_ads_open, wait);
}

}

bool ChestPremium::canWatchAds(const ChestPremiumData& record, const ChestConfigData& config) {
    // Both limits must allow it: with ads_time 3 the third video is possible at ads_open 2, once
    // the wait is over, and a fourth is not.
    return record.ads_open < config.ads_time && SecondsToWait(record, config) <= 0;
}

std::optional<Text> ChestPremium::haveCountDown(const ChestPremiumData& record, const ChestConfigData& config) {
    const double left = SecondsToWait(record, config);
    // Once all videos are used up there is no countdown, even if time is left, because its end
    // wouldn't bring another one.
    if (record.ads_open >= config.ads_time || left <= 0) return std::nullopt;
    return ToUpper(LanguageUtils::GetLocalizeString("next_in", "Next In")) + " " +
           MyUtils::FormatTimeSeconds(ToInt(left));
}

void ChestPremium::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_UPDATE_CHEST_PREMIUM); }
void ChestPremium::OnDisable() {
    Notifications::Leave(this);
    // CheckTime schedules itself again and again, so it has to be stopped here. OnEnable doesn't
    // restart it; that takes a call of ShowChestPremium.
    CancelCalls();
}

void ChestPremium::ShowChestPremium() {
    const auto save = DBHelper::GetGameData();
    const auto config = DBQueries::GetChestConfigByType(kKind);
    // Kept as a copy for CheckTime, which reads it every second. If the configuration is missing,
    // the defaults of the type apply.
    chestConfig = config && config->data ? *config->data : ChestConfigData();
    txtName->SetText(ChestBox::NameOf(kKind));
    textPromo->SetText(LanguageUtils::GetLocalizeString(chestConfig.ads_desc, "Each time watch you get!"));
    chestAnimation->ShowAnim(kKind);
    // A player without a record is drawn like one with a fresh record.
    fillBar->SetValue(PlayersRecord().value_or(ChestPremiumData()).ads_open, chestConfig.ads_time);
    // The amount depends on the player's level, but whether the item is visible depends on the
    // configured gold alone.
    itemGold->SetGold(GoldOfChest(chestConfig, save ? save->level : 0));
    itemGold->SetActive(chestConfig.gold > 0);
    itemExp->SetRuby(chestConfig.ruby);
    itemExp->SetActive(chestConfig.ruby > 0);
    // Comes last because it needs the chestConfig set above.
    CheckTime();
}

void ChestPremium::CheckTime() {
    // ShowChestPremium can get here while a call is still pending. Without this, each such visit
    // would add another chain of calls that never ends by itself.
    CancelCalls(&ChestPremium::CheckTime);
    CallLater(&ChestPremium::CheckTime, 1);
    const auto record = PlayersRecord();
    const bool isDue = record && canWatchAds(*record, chestConfig);
    btnWatchAds->SetInteractable(isDue);
    MyUtils::ShowNoticeOnObject(btnWatchAds->GetObject(), isDue);
    // Without a record the button is off and carries the plain caption, as it does when the videos
    // are used up.
    const auto countDown = record ? haveCountDown(*record, chestConfig) : std::nullopt;
    txtWatchAds->SetText(countDown.value_or(LanguageUtils::Caption("watch")));
}

void ChestPremium::ClickOpenAdsPremium() {
    // The request is sent from the callback and not from the click, so the chest isn't asked for
    // before the video.
    AdUtils::AfterVideo(this, "chest_premium_ad", [this] { OpenChest(); });
}

void ChestPremium::OpenChest() {
    HMGameLog::LogChestOpen(kKind, HMGameLogCode::open_chest_premium);
    APIHelper::OpenAdsPremiumChest(kKind, WhenDone(this, &ChestPremium::ShowResult).Behind("Loading").Quietly());
}

void ChestPremium::ShowResult(const OpenChestResponse& answer) {
    // The reveal takes a ChestResultData, so the lists and amounts of the answer are carried over
    // into one.
    ChestResultData result;
    result.listGears = answer.data.player_gears;
    result.listWeapons = answer.data.player_weapons;
    result.gold = answer.data.gold;
    result.ruby = answer.data.ruby;
    PopupChestOpen* reveal = PopupChestOpen::getInstance();
    // Only a result with gears is introduced by the chest's animation; any other goes straight to
    // the rewards. Neither needs to know how the player closes the popup, hence the nullptr.
    if (result.HasGears())
        reveal->ShowWithChestAnim(kKind, "open_chest", result, nullptr, PopupChestOpen::kAmongDialogs);
    else
        reveal->ShowAnimReveal("open_chest", result, nullptr, PopupChestOpen::kAmongDialogs);
    Notifications::Post(GameEvent::EVENT_UPDATE_CHEST_PREMIUM);
    // Gold and rubies may have changed with the chest, so displays of the balance are told as
    // well.
    Notifications::Post(GameEvent::UPDATE_MONEY);
}

void ChestPremium::OnClickOpenBoxDetail() {
    if (ClickOpenDetail) ClickOpenDetail(kKind);
}
