/*
 * Filters the active offers down to those a player may see, opens them on triggers, and grants one
 * through the backend. The checks combine the offer's own limits with the player's level and
 * segment and with marks kept in the local preferences: when a timed offer was first seen, and
 * whether an offer was taken. Asking for the active offers can therefore write a mark. Triggers
 * walk the same filtered lists and open at most one dialog per call, within a limit for each run.
 */
#include "shop/offers/OfferMgr.h"

#include "backend/api/ErrorMgr.h"
#include "backend/operations/ShopOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Shop.h"
#include "engine/core/Notifications.h"
#include "engine/core/Statics.h"
#include "engine/values/Number.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/objects/Notices.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/analytics/PurchaseItemData.h"
#include "services/remote/OfferKeys.h"
#include "services/remote/UserSegmentUtils.h"
#include "services/social/MyFacebookUtil.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"
#include "shop/offers/PopupOffer.h"
#include "shop/offers/PopupOfferLoginFb.h"

namespace OfferMgr {

namespace {

constexpr int kMostOffers = 3;

auto& showedPopup = Resettable(std::map<std::string, int>()); // how often each opened by itself, in this run

std::string FirstSightKey(const DBOffer& offer) { return "offer_time_" + offer.name_code; }
// The player id keeps this mark separate for each account on a device. The first-sight key has
// none, so that time is shared.
std::string TakenKey(const DBOffer& offer) {
    return "offer_" + std::to_string(DBHelper::GetPlayerId()) + "_" + offer.name_code;
}

std::optional<double> MinutesSinceFirstSight(const DBOffer& offer) {
    const auto seen = GamePlayerPrefs::GetDate(FirstSightKey(offer));
    // A date of zero ticks counts as never seen, the same as a missing one.
    if (!seen || seen->ticks == 0) return std::nullopt;
    return (Time::UtcNow() - seen->ToUtc()) / 60;
}

bool IsInSegments(const Text& segments, const DBGameData& gameData) {
    if (segments == "all") return true;
    const Text own = UserSegmentUtils::GetUserSegment(&gameData);
    // The names may have spaces around them: "low, high" gives "low" and "high", and the player's
    // segment must equal one of them whole. A piece of spaces becomes empty without error, as npos
    // + 1 wraps to 0.
    return std::ranges::any_of(Pieces(segments, ','), [&](std::string name) {
        name.erase(0, name.find_first_not_of(' '));
        name.erase(name.find_last_not_of(' ') + 1);
        return own == name;
    });
}

bool IsOpenTo(const DBOffer& offer, int playerLevel) {
    // The lower limit is included and the upper one is not: level 5 with level_hide 10 means
    // levels 5 to 9. A limit of 0 is no limit.
    if (!offer.is_active || (offer.level > 0 && playerLevel < offer.level)) return false;
    if (offer.level_hide > 0 && playerLevel >= offer.level_hide) return false;
    return GamePlayerPrefs::GetInt(TakenKey(offer)) <= 0;
}

// Those after the third aren't asked, so their time doesn't start.
Rows<DBOffer> FirstOffers(const std::function<bool(const DBOffer&)>& isShown) {
    auto offers = Rows<DBOffer>::Empty();
    for (const auto& offer : DBHelper::GetActiveOffers())
        if (offers.Count() < kMostOffers && isShown(*offer)) offers.Add(offer);
    return offers;
}

bool PopUp(const Row<DBOffer>& offer, const Text& occasion) {
    // Counted apart for each offer and occasion, so with a limit of 2 an offer can open twice for
    // one trigger and twice more for another. A new key starts at 0.
    int& times = showedPopup["show_popup_offer_" + offer->name_code + "_" + occasion];
    if (times >= GetRemoteConfigInt(MyFirebase::OFFER_SHOW_TIME)) return false;
    times++;
    OpenOffer(offer);
    return true;
}

void NextShowReward(bool gotoChest) {
    if (gotoChest) PopupChest::CheckShowPopup();
    Notifications::Post(GameEvent::EVENT_CLOSE_OFFER);
}

}

// ---- who sees what

bool CanShowOffer(const DBOffer& offer, int playerLevel, const DBPlayer* player, const DBGameData& gameData) {
    if (!IsOpenTo(offer, playerLevel) || !IsInSegments(offer.segment, gameData)) return false;
    // A social offer has no time limit. A missing player record counts as not linked.
    if (IsSocial(offer)) return MyFacebookUtil::IsOffered() && (!player || player->fbid.empty());
    if (const auto minutes = MinutesSinceFirstSight(offer)) return *minutes < offer.time_open;
    // Reached only when every other condition holds, so an offer the player's level or segment
    // still rules out doesn't use up its time.
    GamePlayerPrefs::SetLastTimeNow(FirstSightKey(offer));
    return true;
}

bool CanShowEventOffer(const DBOffer& offer, int playerLevel, const DBGameData& gameData) {
    if (!IsOpenTo(offer, playerLevel) || IsSocial(offer) || !offer.options) return false;
    // Event offers need a segment of their own, and an empty one means nobody. They neither check
    // nor start the time of first sight.
    return !offer.options->event_segment.empty() && IsInSegments(offer.options->event_segment, gameData);
}

Rows<DBOffer> getListActiveOffers() {
    const auto save = DBHelper::GetGameData();
    if (!save || save->level < GetRemoteConfigInt(MyFirebase::LV_SHOW_OFFER)) return Rows<DBOffer>::Empty();
    const auto player = DBHelper::GetPlayer();
    return FirstOffers([&](const DBOffer& offer) { return CanShowOffer(offer, save->level, player.get(), *save); });
}

Rows<DBOffer> getListEventOffers() {
    const auto save = DBHelper::GetGameData();
    return FirstOffers([&](const DBOffer& offer) { return save && CanShowEventOffer(offer, save->level, *save); });
}

int GetOfferRemainTime(const DBOffer& offer) {
    // An offer not seen yet has its full time left. With time_open 90, 30 minutes after first
    // sight leave 60, and from 90 on the result stays 0.
    return std::max(ToInt(offer.time_open - MinutesSinceFirstSight(offer).value_or(0)), 0);
}

// ---- opening

void OpenOffer(const Row<DBOffer>& offer) {
    if (IsTimed(*offer))
        PopupOffer::getInstance()->Show(offer);
    else
        PopupOfferLoginFb::getInstance()->Show(offer);
}

bool TriggerOffer(const Text& trigger) {
    for (const auto& offer : getListActiveOffers()) {
        const bool matches = offer->trigger == "all" || offer->trigger.find(trigger) != Text::npos;
        // An offer that has reached its limit doesn't end the search; the next match gets its
        // turn.
        if (matches && PopUp(offer, trigger)) return true;
    }
    return false;
}

bool TriggerEventOffer(int purchaseCount) {
    for (const auto& offer : getListEventOffers()) {
        const int every = offer->options->event_trigger_time;
        // With 3, the offer is due at purchases 1, 4 and 7. The value 1 needs its own case, as a
        // remainder by 1 is never 1. Zero or less is never due.
        const bool isDue = every == 1 || (every > 1 && purchaseCount % every == 1);
        if (isDue && PopUp(offer, "event")) return true;
    }
    return false;
}

// ---- granting

void GetOffer(const Row<DBOffer>& offer, std::function<void()> onGranted) {
    const auto present = [offer, onGranted = std::move(onGranted)](bool ok, int, const PurchaseOfferResponse* answer) {
        PopupLoading::Hide();
        if (!ok || !answer) return ErrorMgr::ShowError(answer);
        // The mark is set before EVENT_UPDATE_OFFER is posted, so whoever asks for the offers on
        // that event no longer gets this one. A failed request returns earlier and leaves the
        // offer open.
        GamePlayerPrefs::SetInt(TakenKey(*offer), 1);
        HMGameLog::LogOfferPurchase(offer->offerId, PurchaseItemData());
        RewardShower(answer->data).ShowReward(NextShowReward);
        Notifications::Post(GameEvent::UPDATE_MONEY);
        Notifications::Post(GameEvent::EVENT_UPDATE_OFFER);
        if (onGranted) onGranted();
    };
    PopupLoading::Show("Loading...");
    APIHelper::PurchaseOffer(offer->offerId, present);
}

void CheckNewVersionMessage() {
    constexpr int kVersion = Constants::CONFIG_VERSION;
    const Text message = LanguageUtils::GetLocalizeString("msg_update_" + std::to_string(kVersion), "");
    // The highest version shown is stored, so a later one passes this test again. A version
    // without a text leaves no mark.
    if (message.empty() || GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_SHOW_UPDATE_MSG) >= kVersion) return;
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_SHOW_UPDATE_MSG, kVersion);
    PopupMessage::Show(message, LanguageUtils::Caption("ok"));
}

}
