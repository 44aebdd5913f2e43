/*
 * Sets up a local guest, so that play can start without an account. InitData resets a few
 * preferences and the token, then replaces all player data in one Transaction: the player, the
 * save and the first hero, each with its backend task. The online status is separate, a single
 * number in the preferences.
 */
#include "economy/kit/OfflineMgr.h"

#include "backend/account/AccountCalls.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "data/state/MigrationMgr.h"
#include "data/state/PlayerToken.h"
#include "data/tuning/StaminaTuning.h"
#include "economy/items/NewItems.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/remote/AccountKeys.h"

namespace OfflineMgr {

void SetOnline() { ChangeOfflineMode(1); }
void SetOffline() { ChangeOfflineMode(0); }
void ChangeOfflineMode(int mode) { GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_ONLINE_STATUS, mode); }

static Row<DBPlayer> NewGuest() {
    const auto guest = std::make_shared<DBPlayer>();
    guest->id = DBHelper::kGuestId;
    guest->username = "Guest";
    guest->game_id = "Guest";
    guest->config_set_name = APIHelper::CONFIG_SET_NAME;
    guest->os_type = MyUtils::GetCurrentRuntimePlatform();
    guest->country_code = Preferences::GetText(GamePlayerPrefs::PREF_MY_COUNTRY);
    // A new guest has seen one config only, so first and last are the same.
    guest->first_config = guest->last_config = Constants::CONFIG_VERSION;
    return guest;
}

// The free wooden and shard chests have to be waited for; the others can be opened at once.
static ChestTime FirstChests(DateTime now) {
    const ChestTimeWoodData waiting{.reset_time = now, .last_free_open = now, .last_ads_open = now};
    return {.chest_wood = waiting,
            .chest_iron = ChestTimeData{.reset_time = now},
            .chest_gold = ChestTimeData{.reset_time = now},
            .chest_premium = ChestPremiumData{.reset_time = now},
            .chest_shard = waiting};
}

static Row<DBGameData> NewSave() {
    const auto now = Time::UtcNow();
    const auto save = std::make_shared<DBGameData>();
    // Has to be the id that NewGuest gives the player, since it ties the save to that row.
    save->playerId = DBHelper::kGuestId;
    save->level = 1;
    // Starting rubies and revives come from the remote config, stamina from the tuning tables, and
    // material is fixed here.
    save->ruby = GetRemoteConfigInt(MyFirebase::INIT_RUBY);
    save->revive = GetRemoteConfigInt(MyFirebase::INIT_REVIVE);
    save->compose_slot = 1;
    save->daily_reset_time = now;
    save->data = DBUserProperty{.login_day_count = 1, .hero_skill = Map<Text, int>::Empty()};
    // Starts full, and of the regenerating type; Price treats other types as endless.
    save->stamina = DBStamina{.type = DBStamina::kRegenerates, .value = DBHelper::GetConfigInt(Tuning::STAMINA_MAX)};
    save->material = MaterialData{500};
    save->chest_time = FirstChests(now);
    save->shop_time = Map<Text, ShopTime>::Empty();
    save->tokens = Map<Text, int>::Empty();
    return save;
}

void GiveFirstHero() {
    constexpr int kFirstHero = 4;
    // Has a Transaction of its own because it can also be called alone; from InitData it runs
    // inside the outer one.
    Transaction all;
    const auto hero = NewItems::Hero(kFirstHero);
    DBHelper::SavePlayerHero(hero);
    TaskCreator::AddTaskUpdateHeroId(hero->uid);
    all.Commit();
}

void InitData() {
    Log::Info("Init data");
    // These resets, like the two calls after them, run before the Transaction opens and aren't
    // part of it.
    for (const char* key : {GamePlayerPrefs::PREF_PLAY_FIRST_GAME, GamePlayerPrefs::PREF_PLAY_MISSION_1_2,
                            GamePlayerPrefs::PREF_LAST_PLAYED_DIFFICULTY})
        GamePlayerPrefs::SetInt(key, 0);
    MigrationMgr::SetMigrationComplete();
    APIHelper::ClearPlayerToken();

    Transaction all;
    // Must come first, or it would wipe the rows written below.
    DBHelper::ClearAllPlayerData();
    DBHelper::SavePlayer(NewGuest());
    DBHelper::SaveGameData(NewSave());
    TaskCreator::AddTaskCreatePlayer();
    TaskCreator::AddTaskUpdateGameData();
    // Comes after the guest is saved, because NewItems::Hero asks for the current player's id to
    // mark the owner.
    GiveFirstHero();
    all.Commit();
}

}
