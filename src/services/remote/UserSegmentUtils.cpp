/*
 * Sorts the player into a named group and looks up how ads and revives are tuned for it. Overrides
 * come first, then purchases, watched ads and level, and last an ending for an event or an
 * absence; the name then picks an entry of the remote filter's configs. Each lookup works the
 * group out anew, so a change in the save or the remote values shows at the next call. The offline
 * ending rests on a flag in the preferences that CheckEnterSegmentOffline has to update
 * beforehand. A separate, coarser rating decides on spending rubies.
 */
#include "services/remote/UserSegmentUtils.h"

#include "data/facade/Account.h"
#include "data/facade/DailyFeatures.h"
#include "data/state/PlayerToken.h"
#include "engine/values/Number.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/Formulas.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/remote/AccountKeys.h"

REFLECT(SegmentConfig, inter_end_game_win_count, inter_end_game_lose_count, interstitial_end_strike,
        interstitial_end_survival, interstitial_lose_strike, interstitial_lose_survival, interstitial_end_challenge,
        interstitial_lose_challenge, interstitial_end_arena, interstitial_lose_arena, interstitial_open_game,
        strike_enemies, survival_waves, revive_type, show_banner, quit_game)
REFLECT(UserSegmentFilter, purchase_count, ad_watched, level, ad_watch_func, event_segment_check_func, offline_start,
        offline_end, configs)

int SegmentConfig::GetValue(SegmentConfigType type) const {
    // Indexed by the number of SegmentConfigType, so the order must be that of the enum, not of
    // the struct: revive_type is 10 here but stands after survival_waves in SegmentConfig. A new
    // type needs its field at the same position.
    static constexpr int SegmentConfig::*kFields[] = {
        &SegmentConfig::inter_end_game_win_count,
        &SegmentConfig::inter_end_game_lose_count,
        &SegmentConfig::interstitial_end_strike,
        &SegmentConfig::interstitial_end_survival,
        &SegmentConfig::interstitial_lose_strike,
        &SegmentConfig::interstitial_lose_survival,
        &SegmentConfig::interstitial_end_challenge,
        &SegmentConfig::interstitial_lose_challenge,
        &SegmentConfig::interstitial_end_arena,
        &SegmentConfig::interstitial_lose_arena,
        &SegmentConfig::revive_type,
        &SegmentConfig::show_banner,
        &SegmentConfig::strike_enemies,
        &SegmentConfig::survival_waves,
        &SegmentConfig::interstitial_open_game,
        &SegmentConfig::quit_game,
    };
    const auto index = static_cast<std::size_t>(type);
    // A negative type has become a huge index by the cast, so this one comparison covers both
    // ends.
    return index < std::size(kFields) ? this->*kFields[index] : 0;
}

namespace {

constexpr int kSecondsOfAMinute = 60, kSecondsOfAnHour = 3600;

// None for a text that is absent or no formula.
std::optional<Formula> Compile(const Text& text, const std::vector<std::string>& variables) {
    if (text.empty()) return std::nullopt;
    try {
        return MyUtils::ParseFunc(text, variables);
    } catch (const FormulaError& e) {
        // An unreadable formula is treated like an absent one: the default group falls back to the
        // fixed limits, and the event check says no.
        Log::Warning("The formula of a player's group can't be read: " + std::string(e.what()));
        return std::nullopt;
    }
}

// With 3 ads expected, 2 watched give "inter" and 3 give "reward". An expectation of 0 or less
// gives "default".
Text SegmentOfExpectedAds(int watched, int expected) {
    SimpleLog::Log("Segment: ad watch expect", expected);
    if (expected <= 0) return "default";
    return watched < expected ? "inter" : "reward";
}

std::optional<SegmentConfig> ConfigOfPlayer() {
    return UserSegmentUtils::GetSegmentConfig(UserSegmentUtils::GetUserSegment(DBHelper::GetGameData().get()));
}

}

namespace UserSegmentUtils {

Text GetUserSegment(const DBGameData* gameData) {
    if (Constants::TEST_MODE) return "test";
    const auto player = DBHelper::GetPlayer();
    if (player && player->hack == 1) return "hack";
    const Text chosen = GetRemoteConfigString(MyFirebase::OVERRIDE_SEGMENT);
    // A group set remotely is taken as it stands, without an ending, and works even before there
    // is a save.
    if (!chosen.empty()) return chosen;
    if (!gameData) return "";
    const bool wasAway = GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_IN_SEGMENT_OFFLINE) >= 1;
    // At most one ending is added, and the event wins over the absence: "reward" becomes
    // "reward_event" even for a player who was away.
    return GetDefaultUserSegment(*gameData) + (CheckEnterSegmentEvent() ? "_event" : wasAway ? "_offline" : "");
}

Text GetDefaultUserSegment(const DBGameData& gameData) {
    if (!APIHelper::IsLoggedIn()) return "default";
    const UserSegmentFilter filter = MyFirebase::GetUserSegmentFilter();
    const DBUserProperty counts = gameData.data.value_or(DBUserProperty());
    if (counts.purchase_count >= filter.purchase_count) return "iap";
    // A readable formula replaces the limits for ads and level below. Its result is rounded down,
    // so 2.9 expects 2 ads.
    if (const auto expected = Compile(filter.ad_watch_func, {"level"}))
        return SegmentOfExpectedAds(counts.ad_watched, ToInt(std::floor((*expected)({double(gameData.level)}))));
    // With the struct's defaults, 2 watched ads or a level below 6 give "reward"; level 6 with 1
    // ad gives "inter".
    return counts.ad_watched >= filter.ad_watched || gameData.level < filter.level ? "reward" : "inter";
}

bool CheckEnterSegmentEvent() {
    const auto events = DBHelper::GetListActiveEvent();
    if (events.empty()) return false;
    // Of several active events just the first one counts.
    const DBEvent& event = *events[0];
    const auto check = Compile(MyFirebase::GetUserSegmentFilter().event_segment_check_func,
                               {"bronze_token", "event_time_left", "event_total_time"});
    const auto gameData = DBHelper::GetGameData();
    if (!check || !gameData) return false;
    // Whole minutes, cut toward zero: 150 seconds count as 2.
    const double left = std::trunc((event.end_date - Time::UtcNow()) / kSecondsOfAMinute);
    const double total = std::trunc((event.end_date - event.start_date) / kSecondsOfAMinute);
    // The values must stand in the order of the names given to Compile. A result of exactly 1 is
    // not enough.
    return (*check)({double(gameData->GetTokenCount("bronze")), left, total}) > 1;
}

void CheckEnterSegmentOffline() {
    using namespace GamePlayerPrefs;
    // Starts a new stretch: the next absence is measured from now.
    const auto goOn = [](bool isAway) {
        SetDate(PREF_LAST_OPEN_GAME, Time::UtcNow());
        SetInt(PREF_IN_SEGMENT_OFFLINE, isAway);
    };
    const auto last = GetDate(PREF_LAST_OPEN_GAME);
    // At the first open there is nothing to measure from.
    if (!last) return goOn(false);
    const UserSegmentFilter filter = MyFirebase::GetUserSegmentFilter();
    const double hours = (Time::UtcNow() - *last) / kSecondsOfAnHour;
    if (GetInt(PREF_IN_SEGMENT_OFFLINE) == 0) {
        // Example with offline_start 48 and offline_end 24: a return after 50 hours sets the flag
        // and keeps the old date. Opens up to 72 hours after that date leave both alone; a later
        // one clears the flag and stamps the date.
        if (hours < filter.offline_start) return goOn(false);
        SetInt(PREF_IN_SEGMENT_OFFLINE, 1); // the absence still counts from the open before it
    } else if (hours > double(filter.offline_start) + filter.offline_end)
        goOn(false);
}

std::optional<SegmentConfig> GetSegmentConfig(const Text& segment) {
    // This copy has to outlive the pointers that Find returns into it.
    const Map<Text, SegmentConfig> configs = MyFirebase::GetUserSegmentFilter().configs;
    const SegmentConfig* config = configs.Find(segment);
    // A group without an entry of its own, such as one with an ending, is treated as "default".
    if (!config) config = configs.Find("default");
    return config ? std::optional(*config) : std::nullopt;
}

int GetAdSegmentInterValue(SegmentConfigType type) {
    const auto config = ConfigOfPlayer();
    // Without any config the answer is 0, which for interstitials means none. GetReviveType
    // instead falls back to the struct's default of 1.
    return config ? config->GetValue(type) : 0;
}
int GetReviveType() { return ConfigOfPlayer().value_or(SegmentConfig()).revive_type; }

}

MonetizationUserSegment MonetizationManager::GetMonetizationUserSegment() {
    const auto gameData = DBHelper::GetGameData();
    if (!gameData || !gameData->data) return MonetizationUserSegment::Free;
    const DBUserProperty& counts = *gameData->data;
    if (counts.purchase_count > 0) return MonetizationUserSegment::IAP;
    // Either count is enough: 20 ads or 200 rubies. With fewer rubies, 5 to 19 ads give Ads and 4
    // give Free.
    if (counts.ad_watched >= 20 || counts.ruby_spent >= 200) return MonetizationUserSegment::MaybeIAP;
    return counts.ad_watched >= 5 ? MonetizationUserSegment::Ads : MonetizationUserSegment::Free;
}
bool MonetizationManager::ShouldSpendRuby() {
    // Relies on the enum rising from Free to IAP; a new value must be put in by rank.
    return GetMonetizationUserSegment() >= MonetizationUserSegment::MaybeIAP;
}
