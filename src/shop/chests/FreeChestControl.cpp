/*
 * Works out, for one kind of chest, whether a free or video opening is due and how long the player
 * must still wait, then sets the buttons and labels of the box to match. Two clocks count: one
 * runs from the building of the room, the other from the openings recorded in the save. The static
 * questions read the box, the save and the stored unlock date and change nothing, so they can be
 * asked without a control on screen. SetChestTime asks them and draws the answers.
 */
#include "shop/chests/FreeChestControl.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/tuning/ChestTuning.h"
#include "economy/chests/ChestOpenings.h"
#include "engine/values/Number.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/rules/Waits.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(FreeChestControl, Component,
                  FIELDS(btnOpenFree, btnWatchAds, btnOpenOne, btnOpenTen, txtTimeCountDown, txtOpenAdsCount),
                  METHODS())

namespace {

ChestConfigData ConfigOf(const ChestBoxItem& box) {
    return box.chestConfig ? box.chestConfig->data.value_or(ChestConfigData()) : ChestConfigData();
}
ChestOpenings FreeOpenings(const ChestBoxItem& box) {
    const auto save = DBHelper::GetGameData();
    return save ? ChestOpenings::Free(*save, box.chestType) : ChestOpenings();
}
ChestOpenings AdOpenings(const ChestBoxItem& box) {
    const auto save = DBHelper::GetGameData();
    return save ? ChestOpenings::ByAd(*save, box.chestType) : ChestOpenings();
}

// What is left of a wait that began when the chest room was built; none once it is over.
std::optional<int> MinutesAfterUnlock(int wait) {
    const auto unlocked = GamePlayerPrefs::GetDate(GamePlayerPrefs::PREF_TIME_UNLOCK_CHEST);
    // Without a stored date there is no wait at all. With a wait of 30 and 12 minutes gone, 18 are
    // left. Callers test whether there is a value, not its size, so a last part of a minute still
    // counts as waiting.
    if (!unlocked || unlocked->ticks == 0) return std::nullopt;
    const double left = wait - MyUtils::MinutesWaited(unlocked->ToUtc(), wait);
    return left > 0 ? std::optional(ToInt(left)) : std::nullopt;
}

std::optional<Text> CountDown(const ChestOpenings& openings, int allowed, int wait, int newPlayersWait) {
    // A kind that allows no such openings gets no countdown, even while the wait for new players
    // runs.
    if (allowed <= 0) return std::nullopt;
    if (const auto left = MinutesAfterUnlock(newPlayersWait)) return MyUtils::FormatTimeMinutes(*left);
    const auto left = openings.MinutesToNext(allowed, wait);
    // An empty optional compares as less than 0, so "no next opening" and "due now" both end
    // without a countdown.
    return left > 0 ? std::optional(MyUtils::FormatTimeMinutes(*left)) : std::nullopt;
}

}

bool FreeChestControl::canOpenFreeChest(const ChestBoxItem& box) {
    if (MinutesAfterUnlock(DBHelper::GetConfigInt(Tuning::NEW_USER_FREE_CHEST_WAIT))) return false;
    const ChestConfigData config = ConfigOf(box);
    // Only a present 0 means due: an empty answer is not equal to 0 and gives false.
    return FreeOpenings(box).MinutesToNext(config.free_time, config.free_time_wait) == 0;
}

bool FreeChestControl::canOpenAdsChest(const ChestBoxItem& box) {
    const bool isWood = box.chestType == "wood";
    if (!isWood && box.chestType != "shard") return false;
    const ChestConfigData config = ConfigOf(box);
    const ChestOpenings openings = AdOpenings(box);
    // The first video for a wood chest has its own wait in place of ads_time_wait. Whichever of
    // the two is chosen must also have passed since the room was built.
    const bool isFirst = isWood && openings.Count() <= 0;
    const int wait = isFirst ? DBHelper::GetConfigInt(Tuning::NEW_USER_ADS_CHEST_WAIT) : config.ads_time_wait;
    if (isWood && MinutesAfterUnlock(wait)) return false;
    return openings.MinutesToNext(config.ads_time, wait) == 0;
}

std::optional<Text> FreeChestControl::haveCountDown(const ChestBoxItem& box) {
    const ChestConfigData config = ConfigOf(box);
    const auto left = CountDown(FreeOpenings(box), config.free_time, config.free_time_wait,
                                DBHelper::GetConfigInt(Tuning::NEW_USER_FREE_CHEST_WAIT));
    if (!left) return std::nullopt;
    return LanguageUtils::GetLocalizeShort("FREE IN") + " " + *left;
}

std::optional<Text> FreeChestControl::haveCountDownAds(const ChestBoxItem& box) {
    const ChestConfigData config = ConfigOf(box);
    return CountDown(AdOpenings(box), config.ads_time, config.ads_time_wait,
                     DBHelper::GetConfigInt(Tuning::NEW_USER_ADS_CHEST_WAIT));
}

void FreeChestControl::SetChestTime(const ChestBoxItem& box) {
    const bool isWood = box.chestType == "wood", isEmpty = box.ChestCount() == 0;
    const bool isFree = canOpenFreeChest(box);
    // A wood box keeps its video button while it waits, only locked, since it has no ruby buttons
    // to show instead. The others show it just when a video is due, and it then replaces both ruby
    // buttons. A free gold chest leaves "open ten" beside the free button.
    const bool showsAd = !isFree && (isWood || canOpenAdsChest(box));
    btnOpenFree->SetActive(isFree);
    btnWatchAds->SetActive(showsAd);
    btnOpenOne->SetActive(!isWood && !showsAd && !isFree);
    btnOpenTen->SetActive(!isWood && !showsAd);
    txtLengendary->SetActive(box.chestType == "gold" && isEmpty && !isFree);
    // The free chest is counted as one in an empty box. In all other cases the label keeps the
    // text it had.
    if (isFree && isEmpty) txtChestCount->SetText("1");
    if (showsAd) ShowAdButton(box);

    const auto countDown = haveCountDown(box);
    txtTimeCountDown->SetActive(countDown.has_value());
    if (countDown) txtTimeCountDown->SetText(*countDown);
}

// The economy doesn't ask whether a video is due: only this lock keeps the wait.
void FreeChestControl::ShowAdButton(const ChestBoxItem& box) {
    const bool isDue = canOpenAdsChest(box);
    btnWatchAds->SetInteractable(isDue);
    MyUtils::ShowNoticeOnObject(btnWatchAds->GetObject(), isDue);
    const Text watch = AdOpenings(box).HasTimer() ? LanguageUtils::Caption("watch") : Text("-/-");
    txtOpenAdsCount->SetText(isDue ? watch : haveCountDownAds(box).value_or(watch));
}
