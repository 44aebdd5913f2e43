#include "shell/startup/StartupCheck.h"

#include "backend/account/AccountCalls.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "data/tuning/StaminaTuning.h"
#include "economy/chests/ChestOpenings.h"
#include "economy/heroes/TierShards.h"
#include "economy/tasks/EventUtils.h"
#include "framework/rules/TimeFrames.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/GameTracking.h"
#include "services/analytics/MyAdjust.h"
#include "services/remote/UserSegmentUtils.h"

namespace {

using Save = Row<DBGameData>;

// Older versions kept the rewarded mails on the device. They leave it once the save row has them.
void TakeOverMailRewards(const Save& save) {
    const Text mails = GamePlayerPrefs::GetString(GamePlayerPrefs::MAIL_REWARD_RECEIVE);
    if (mails.empty() || !save) return;
    GameTracking::CountersOf(*save).mail_rewards = mails;
    DBHelper::SaveGameData(save);
    GamePlayerPrefs::SetString(GamePlayerPrefs::MAIL_REWARD_RECEIVE, "");
}

void RefillStamina(DBGameData& save) {
    const int full = DBHelper::GetConfigInt(Tuning::STAMINA_MAX);
    const DateTime now = Time::UtcNow();
    if (!save.stamina) save.stamina = DBStamina{.type = DBStamina::kRegenerates, .value = full, .start_time = now};
    const int before = save.stamina->value;
    if (save.stamina->type != DBStamina::kRegenerates || before >= full) return;
    save.stamina->value = full;
    save.stamina->start_time = now;
    GameTracking::TrackAssetIncrease(save, "stamina", "daily", {full, before, full});
}

void BeginDay(const Save& save, bool isFirstDay) {
    Transaction all;
    ChestOpenings::BeginDay(*save);
    RefillStamina(*save);
    if (!isFirstDay) GameTracking::CountersOf(*save).login_day_count++;
    save->daily_reset_time = Time::UtcNow();
    if (save->tokens.IsNull()) save->tokens = Map<Text, int>::Empty();
    DBHelper::SaveGameData(save);
    TaskCreator::AddTaskUpdateGameData();
    all.Commit();
}

// The save row knows it, too, where the preferences are lost.
Text LastDay(const Save& save) {
    const Text known = GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_CURRENT_GAME_DATE);
    if (!known.empty() || !save || save->daily_reset_time == DateTime()) return known;
    return MyUtils::GetTimeFrameStr(24, save->daily_reset_time);
}

void CheckNewDay(const Save& save) {
    const Text today = MyUtils::GetTimeFrameNow(24), last = LastDay(save);
    if (last == today) return;
    for (const auto& ad : DBHelper::GetListWatchAdReward())
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_WATCH_ADS_COUNT + ad->location, 0);
    if (save) BeginDay(save, last.empty());
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_CURRENT_GAME_DATE, today);
}

}

void StartupCheck::CheckNextDay() {
    const auto save = DBHelper::GetGameData();
    if (!LastDay(save).empty()) CheckNewDay(save);
}

void StartupCheck::CheckOnOpenGame() {
    const TaskCreator::TimePasses unplayed;
    const auto save = DBHelper::GetGameData();
    TakeOverMailRewards(save);
    CheckNewDay(save);
    HeroUtils::GiveTierShards();
    if (!save) return;
    World::Guard("start-up check", [] {
        CheckClearTokenEvent();
        CheckIDFA();
        CheckPlayerLastConfig();
        UserSegmentUtils::CheckEnterSegmentOffline();
    });
}

void StartupCheck::CheckClearTokenEvent() {
    const auto save = DBHelper::GetGameData();
    if (!save || save->tokens.empty() || EventUtils::HasRunningEvent()) return;
    save->tokens = Map<Text, int>::Empty();
    DBHelper::SaveGameData(save);
}

void StartupCheck::CheckIDFA() {
    if (GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_SENT_ADS_ID_TO_SERVER) > 0) return;
    MyAdjust::GetAdvertisingId([](const Text& id) {
        GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_ADVERTISING_ID, id);
        SendIDFAToServer();
    });
}

void StartupCheck::SendIDFAToServer() {
    const Text id = GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_ADVERTISING_ID);
    if (id.empty()) return;
    APIHelper::UpdatePlayerData({{"advertisingId", id}}, [](bool ok, int, const UpdatePlayerDataResponse*) {
        if (ok) GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_SENT_ADS_ID_TO_SERVER, 1);
    });
}

void StartupCheck::CheckPlayerLastConfig() {
    const auto player = DBHelper::GetPlayer();
    if (!APIHelper::IsAccount(player) || player->last_config == Constants::CONFIG_VERSION) return;
    player->last_config = Constants::CONFIG_VERSION;
    APIHelper::UpdatePlayerData({{"last_config", std::to_string(Constants::CONFIG_VERSION)}}, nullptr);
}
