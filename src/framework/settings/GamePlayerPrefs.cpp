/*
 * Gives typed access to small values kept in the device's preferences; reals, dates and lists are
 * stored there as text. The named getters and setters mostly wrap GetInt, SetInt, GetString and
 * SetString, which hand the key on to Preferences. Dates leave through AsStored and come back
 * through GetDate, so both must agree on the same layout of bits. Lists of ids are joined by
 * commas and searched by IsListed. Received mail rewards go another way: they are read from and
 * saved to the game data row through DBHelper.
 */
#include "framework/settings/GamePlayerPrefs.h"

#include "data/facade/Account.h"
#include "data/records/MissionConfig.h"
#include "engine/values/Number.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/GameDataUtils.h"
#include "services/analytics/HMGameLog.h"

namespace {

// Compares whole pieces, not substrings: in "12,31" the item "1" is not found, while "12" is. An
// item that itself holds a comma can never match.
bool IsListed(const std::string& list, std::string_view item) {
    const auto items = Pieces(list, ',');
    return std::find(items.begin(), items.end(), item) != items.end();
}

// A date is one whole number with a sign: its ticks in UTC, and above them what is known of its zone.
constexpr int kKindShift = 62;

}

namespace GamePlayerPrefs {

int GetInt(std::string_view key, int defaultValue) { return Preferences::GetInt(key, defaultValue); }
void SetInt(std::string_view key, int value) { Preferences::SetInt(key, value); }
Text GetString(std::string_view key, Text defaultValue) { return Preferences::GetText(key, std::move(defaultValue)); }
void SetString(std::string_view key, std::string_view value) { Preferences::SetText(key, value); }
// The default stands in for an absent key alone; a key that is present but unreadable gives 0
// instead.
double GetDouble(std::string_view key, double defaultValue) {
    return Preferences::Has(key) ? ReadReal(GetString(key)).value_or(0) : defaultValue;
}
void SetDouble(std::string_view key, double value) { SetString(key, ToText(value)); }

// Undoes AsStored: the two highest bits hold the kind and the lower 62 the ticks. Absent or
// unreadable text, a kind beyond Local and ticks from the year 9999 bound on all give nullopt.
std::optional<DateTime> GetDate(std::string_view key) {
    const Text text = GetString(key);
    auto number = ParseNumber<std::uint64_t>(text); // as older builds wrote it
    // The signed reading wins when it succeeds. A kind of 2 or 3 sets the top bit, so such a date
    // is written as a negative number: kind 2 with 0 ticks is -9223372036854775808. The cast back
    // to unsigned restores the same bits.
    if (const auto isSigned = ParseNumber<std::int64_t>(text)) number = static_cast<std::uint64_t>(*isSigned);
    if (!number) return std::nullopt;
    const auto kind = static_cast<DateTime::Kind>(*number >> kKindShift);
    const auto ticks = static_cast<std::int64_t>(*number & ((std::uint64_t(1) << kKindShift) - 1));
    if (kind > DateTime::Kind::Local || ticks >= DateTime::Of({.year = 9999}).ticks) return std::nullopt;
    // The stored ticks are UTC even for a local date, so they are labelled Utc first and then
    // converted. The result follows the zone the device has now, not the one it had when the date
    // was saved.
    if (kind == DateTime::Kind::Local) return DateTime{ticks, DateTime::Kind::Utc}.ToLocal();
    return DateTime{ticks, kind};
}
void SetDate(std::string_view key, DateTime value) { SetString(key, AsStored(value)); }
// Only a Local date is converted to UTC; other kinds keep their ticks as they are.
Text AsStored(DateTime value) {
    const DateTime stored = value.kind == DateTime::Kind::Local ? value.ToUtc() : value;
    // The kind comes from value, not from stored, which may have become UTC by now. Otherwise
    // GetDate could not tell that the date has to be turned back into local time.
    const auto kind = static_cast<std::uint64_t>(value.kind) << kKindShift;
    return std::to_string(static_cast<std::int64_t>(static_cast<std::uint64_t>(stored.ticks) | kind));
}
void SetLastTimeNow(std::string_view key) { SetDate(key, Time::LocalNow()); }
// Both moments are taken in UTC, so a change of zone between them does not shift the result. A
// stored date with 0 ticks counts as never, just like a missing one.
int CheckLastTime(std::string_view key) {
    const auto last = GetDate(key);
    return last && last->ticks ? ToInt(Time::UtcNow() - last->ToUtc()) : -1;
}

// The first item is stored with a comma before it: "5" gives ",5", and "8" after it gives ",5,8".
// The search by pieces finds both. Items must not contain a comma.
void SetList(std::string_view list_key, std::string_view item) {
    const Text list = GetString(list_key);
    if (!IsListed(list, item)) SetString(list_key, list + "," + std::string(item));
}
bool IsInList(std::string_view list_key, std::string_view item) { return IsListed(GetString(list_key), item); }

Text GetCurHeroID() { return GetString(PREF_CUR_HERO); }
void SaveCurHeroID(std::string_view heroUID) { SetString(PREF_CUR_HERO, heroUID); }
int GetCurActID() { return GetInt(PREF_CUR_ACT, 1); }
void SaveCurActID(int actID) { SetInt(PREF_CUR_ACT, actID); }
int GetCurMissionID() { return GetInt(PREF_CUR_MISSION, 1); }
void SaveCurMissionID(int missionID) { SetInt(PREF_CUR_MISSION, missionID); }
int GetConfigFPS() { return GetInt(PREF_CONFIG_FPS, 60); }
void SetConfigFPS(int fps) { SetInt(PREF_CONFIG_FPS, fps); }
Text GetOneSignalUserID() { return GetString(PREF_ONE_SIGNAL_ID); }
void SaveOneSignalUserID(std::string_view user_id) { SetString(PREF_ONE_SIGNAL_ID, user_id); }
bool IsSaveOneSignalID() { return GetInt(PREF_IS_SAVE_ONE_SIGNAL_ID) > 0; }
void SetIsSaveOneSignalID(bool isSave) { SetInt(PREF_IS_SAVE_ONE_SIGNAL_ID, isSave); }
Text GetAdsConfig() { return GetString(PREF_ADS_CONFIG); }
void SaveAdsConfig(std::string_view ads_config) { SetString(PREF_ADS_CONFIG, ads_config); }
Text GetLocalize() { return GetString(PREF_MY_LOCALIZE, "en"); }
void SaveLocalize(std::string_view local) { SetString(PREF_MY_LOCALIZE, local); }
bool IsWatchedIntro() { return GetInt(PREF_WATCHED_INTRO) > 0; }
void SetWatchedIntro() { SetInt(PREF_WATCHED_INTRO, 1); }
int GetOpenGameCount() { return GetInt(PREF_OPEN_GAME_COUNT); }
void IncreaseOpenGameCount() { SetInt(PREF_OPEN_GAME_COUNT, AddHeld(GetOpenGameCount(), 1)); }
// Above 0 includes kPlayedElsewhere, so that state asks for a reload as well.
bool IsShouldReloadPlayerData() { return GetInt(PREF_SHOULD_RELOAD_PLAYER_DATA, 1) > 0; }
void SetReloadPlayerData(int value) {
    // 0 is written in any case and so is the way out of kPlayedElsewhere. With 2 stored, a call
    // with 1 changes nothing; after a call with 0, 1 is accepted again.
    if (value == 0 || !IsPlayedElsewhere()) SetInt(PREF_SHOULD_RELOAD_PLAYER_DATA, value);
}
// Here a missing key reads as 0, whereas IsShouldReloadPlayerData reads the same missing key as 1:
// a fresh device wants a reload but is not taken as played elsewhere.
bool IsPlayedElsewhere() { return GetInt(PREF_SHOULD_RELOAD_PLAYER_DATA) == kPlayedElsewhere; }

void SetMailRead(int mailId) { SetList(MAIL_READ, std::to_string(mailId)); }
bool IsMailRead(int mailId) { return IsInList(MAIL_READ, std::to_string(mailId)); }
void SetMailDelete(int mailId) { SetList(MAIL_DELETE, std::to_string(mailId)); }
bool IsMailDelete(int mailId) { return IsInList(MAIL_DELETE, std::to_string(mailId)); }
void SetGearImageCacheOk(int gearId) { SetList(PREFT_LOAD_CACHE_GEARS, std::to_string(gearId)); }
bool IsGearImageCache(int gearId) { return IsInList(PREFT_LOAD_CACHE_GEARS, std::to_string(gearId)); }

// Replaces the whole stored list, unlike SetList, which appends. The ids 4 and 7 become "4,7", in
// the order given and with duplicates kept.
void SaveListChallenges(const List<int>& list) {
    std::string joined;
    for (int id : list) joined += (joined.empty() ? "" : ",") + std::to_string(id);
    SetString(PREF_PLAYER_CHALLENGE_LIST, joined);
}
// Pieces that are no whole number are skipped, and the others keep their order.
List<int> GetListChallenges() {
    List<int> ids = List<int>::Empty();
    for (const auto& item : Pieces(GetString(PREF_PLAYER_CHALLENGE_LIST), ','))
        if (const auto id = ReadInt(item)) ids.Add(*id);
    return ids;
}

void SetMailRewardReceive(int mailId) {
    const auto gameData = DBHelper::GetGameData();
    if (!gameData) return;
    // The row may exist without its data part, which has to be there before a reference to
    // mail_rewards is taken.
    if (!gameData->data) gameData->data.emplace();
    Text& taken = gameData->data->mail_rewards;
    const std::string id = std::to_string(mailId);
    if (!IsListed(taken, id)) taken = taken.empty() ? id : taken + "," + id;
    DBHelper::SaveGameData(gameData);
    SimpleLog::Log("Mail reward " + taken);
}
// Without a game data row, or without its data, no reward counts as received.
bool IsMailRewardReceive(int mailId) {
    const auto gameData = DBHelper::GetGameData();
    return gameData && gameData->data && IsListed(gameData->data->mail_rewards, std::to_string(mailId));
}

void SaveMaxMission(const DBMissionConfig& mission, MissionDifficulty m_Difficulty) {
    const Text progress =
        std::to_string(mission.act_ref_id) + "_" + std::to_string(mission.number) + "_" + NameOf(m_Difficulty);
    // The stored progress is replaced only when CompareMission accepts the new one, so replaying
    // an earlier mission leaves both the preference and the analytics property alone. Act 2,
    // mission 5 begins as "2_5_", followed by the name of the difficulty.
    if (!MyUtils::CompareMission(progress, GetString(PREF_CAMPAIGN_LEVEL_MAX))) return;
    SetString(PREF_CAMPAIGN_LEVEL_MAX, progress);
    HMGameLog::SetUserProperty("max_mission_campaign", progress);
}

}
