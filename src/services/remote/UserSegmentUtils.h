#pragma once
#include "engine/values/Map.h"
#include "engine/values/Text.h"

struct DBGameData;

enum class SegmentConfigType : std::int32_t {
    inter_end_game_win_count,
    inter_end_game_lose_count,
    interstitial_end_strike,
    interstitial_end_survival,
    interstitial_lose_strike,
    interstitial_lose_survival,
    interstitial_end_challenge,
    interstitial_lose_challenge,
    interstitial_end_arena,
    interstitial_lose_arena,
    revive_type,
    show_banner,
    strike_enemies,
    survival_waves,
    interstitial_open_game,
    quit_game,
};

// How the game treats a group of players. Of the interstitials every n-th eligible one is shown; 0: none.
struct SegmentConfig {
    int inter_end_game_win_count = 0;
    int inter_end_game_lose_count = 0;
    int interstitial_end_strike = 0;
    int interstitial_end_survival = 0;
    int interstitial_lose_strike = 0;
    int interstitial_lose_survival = 0;
    int interstitial_end_challenge = 0;
    int interstitial_lose_challenge = 0;
    int interstitial_end_arena = 0;
    int interstitial_lose_arena = 0;
    int interstitial_open_game = 0; // 1: the game opens with one
    int strike_enemies = 0;         // fewer killed ones: no ad at the end
    int survival_waves = 0;         // the same
    int revive_type = 1;            // 1: rubies bring heroes back; else a video
    int show_banner = 0;            // 1: on the loading screen
    int quit_game = 0;              // above 0: quitting shows one

    int GetValue(SegmentConfigType type) const; // 0 for an unknown type
};

// Who belongs to which group.
struct UserSegmentFilter {
    int purchase_count = 1; // from here on "iap"
    int ad_watched = 2;     // without a formula: from here on "reward"
    int level = 6;          // the same below this level
    Text ad_watch_func;     // of level: how many watched ads are expected
    // Of bronze_token, event_time_left and event_total_time, in minutes; above 1: the event's group.
    Text event_segment_check_func;
    int offline_start = 0; // hours away, from which on a returning player is in the offline group
    int offline_end = 0;   // how many hours more that lasts
    Map<Text, SegmentConfig> configs;
};

namespace UserSegmentUtils {
Text GetUserSegment(const DBGameData* gameData);
Text GetDefaultUserSegment(const DBGameData& gameData); // without "_event" and "_offline"
bool CheckEnterSegmentEvent();
void CheckEnterSegmentOffline(); // once when the game opens
std::optional<SegmentConfig> GetSegmentConfig(const Text& segment);

// Of the current player's group.
int GetAdSegmentInterValue(SegmentConfigType type);
int GetReviveType();
}

enum class MonetizationUserSegment : std::int32_t { Free, Ads, MaybeIAP, IAP };
namespace MonetizationManager {
MonetizationUserSegment GetMonetizationUserSegment();
bool ShouldSpendRuby(); // is this player likely to?
}
