#include "backend/account/AccountCalls.h"

#include "backend/account/NewPlayer.h"
#include "backend/account/Unheard.h"
#include "backend/account/UsedUp.h"
#include "backend/api/APIService.h"
#include "backend/api/Keeping.h"
#include "backend/sync/TaskCreator.h"
#include "backend/sync/WholePlayer.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "economy/kit/OfflineMgr.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/settings/Settings.h"

namespace APIHelper {

Text& API_GET_COUNTRY = BuildValue(Settings::Get("country_service"));

namespace {

// The calls of the social network know one platform by another name than all others do.
Text SocialOsType() {
    const Text platform = MyUtils::GetCurrentRuntimePlatform();
    return platform == "ios" ? Text("iphone") : platform;
}

// An answer that was asked for while a change of that kind waited knows nothing of it.
struct Heard {
    bool profile = !Unheard::IsAny(TaskCreator::AddTaskUpdatePlayerData);
    bool arena = !Unheard::IsAny(TaskCreator::AddUpdatePlayerArena);
};

void TakeOver(const Row<DBPlayer>& answer, const Heard& whenAsked) {
    const auto own = DBHelper::GetPlayer();
    if (own && own->id == answer->id && !(whenAsked.profile && Heard().profile)) {
        answer->username = own->username;
        answer->hack = own->hack;
    }
    DBHelper::SavePlayer(answer);
}

// The log-in brings it, the load of the account's game doesn't.
Row<DBPlayerArena>& s_ArenaToLoad = Resettable(Row<DBPlayerArena>());

// The backend knows the standing, this device everything else.
void MergeArena(const Row<DBPlayerArena>& answer) {
    if (!answer) return;
    answer->playerId = DBHelper::GetPlayerId();
    if (DBHelper::IsEmptyArena()) return DBHelper::ReplaceItems(Rows<DBPlayerArena>{answer});
    const auto own = DBHelper::GetPlayerArena(false);
    own->changes = answer->changes;
    own->board = answer->board;
    own->trophy = answer->trophy;
    DBHelper::AddNewItem(own);
}

DBUserProperty CountersOf(const Row<DBGameData>& save) { return save && save->data ? *save->data : DBUserProperty(); }

// For a request whose answer brings another state of the player.
template <class Response>
void AskOnceAllIsTold(const ResponseCallback<Response>& callback, std::function<void()> ask) {
    Unheard::TellFirst(std::move(ask), [callback] {
        if (callback) callback(false, ErrorCode::kNoAnswer, nullptr);
    });
}

}

bool IsAccount(const Row<DBPlayer>& player) { return player && player->id > DBHelper::kGuestId; }
bool IsAccountOf(const Text& token, const Row<DBPlayer>& player) {
    return IsAccount(player) && player->id == AccountOf(token);
}

void LoginDevice(const ResponseCallback<LoginResponse>& onFinish) {
    const Text token = GetPlayerToken();
    const auto url =
        APIService::Url("/api/login_device", {{"token", token},
                                              {"config_set_name", CONFIG_SET_NAME},
                                              {"client_version", std::to_string(Constants::CONFIG_VERSION)}});
    APIService::getInstance()->SendBaseRequest<LoginResponse>(
        url, Keeping<LoginResponse>(onFinish, [token, heard = Heard()](const LoginResponse& r) {
            if (!IsAccountOf(token, r.data.player)) return false;
            const bool isOlder = CountersOf(DBHelper::GetGameData()).told < CountersOf(r.data.game_data).told;
            if (r.data.need_reload || isOlder) GamePlayerPrefs::SetReloadPlayerData(GamePlayerPrefs::kPlayedElsewhere);
            Transaction all;
            TakeOver(r.data.player, heard);
            const bool isElsewhere = GamePlayerPrefs::IsPlayedElsewhere();
            s_ArenaToLoad = isElsewhere ? r.data.player_arena : nullptr;
            if (!isElsewhere && heard.arena && Heard().arena) MergeArena(r.data.player_arena);
            return all.Commit(true);
        }));
}

void LoginWithFB(const FBLoginInfo& info, int type, const ResponseCallback<FBLoginResponse>& callBack) {
    AskOnceAllIsTold(callBack, [=] {
        const auto url = APIService::Url("/api/login_with_fb", {{"token", GetPlayerToken()},
                                                                {"update_type", std::to_string(type)},
                                                                {"config_set_name", CONFIG_SET_NAME},
                                                                {"os_type", SocialOsType()}});
        APIService::getInstance()->SendBasePost<FBLoginResponse>(
            url, json::ToText(info), [callBack](bool ok, int errorCode, const FBLoginResponse* response) {
                SimpleLog::Log("Login with FB:", ok, errorCode);
                if (callBack) callBack(ok, errorCode, response);
            });
    });
}

void RegisterWithFB(const FBLoginInfo& info, const ResponseCallback<FBRegisterResponse>& callBack) {
    const auto url =
        APIService::Url("/api/register_with_fb", {{"config_set_name", CONFIG_SET_NAME}, {"os_type", SocialOsType()}});
    APIService::getInstance()->SendBasePost<FBRegisterResponse>(
        url, json::ToText(info), Keeping<FBRegisterResponse>(callBack, [](const FBRegisterResponse& r) {
            const auto& player = r.data.player;
            const auto& save = r.data.game_data;
            if (!IsAccountOf(r.data.token, player) || (save && save->playerId != player->id)) return false;
            Unheard::KeepOldGame(Unheard::Next::AccountsGame);
            // The token comes last: the new account must never get what the old player's queue holds.
            Transaction all;
            DBHelper::ClearAllPlayerData();
            DBHelper::SavePlayer(r.data.player);
            DBHelper::SaveGameData(r.data.game_data);
            all.Commit();
            SetPlayerToken(r.data.token);
            return true;
        }));
}

void UpdatePlayerData(const Map<Text, Text>& data, const ResponseCallback<UpdatePlayerDataResponse>& callback) {
    const Text token = GetPlayerToken();
    if (token.empty()) return;
    APIService::getInstance()->SendBasePost<UpdatePlayerDataResponse>(
        APIService::Url("/player/update_player_data", {{"token", token}}), json::ToText(data),
        Keeping<UpdatePlayerDataResponse>(callback, [token, heard = Heard()](const UpdatePlayerDataResponse& r) {
            if (!r.data.player) return true;
            if (token != GetPlayerToken() || !IsAccountOf(token, r.data.player)) return false;
            TakeOver(r.data.player, heard);
            return true;
        }));
}

void RequestCountry(std::function<void(const Text& country)> callback) {
    Http::Send({.url = API_GET_COUNTRY}, [callback = std::move(callback)](const HttpResponse& http) {
        Text country = "";
        if (http.status == 200 || http.status == 304)
            World::Guard("country", [&] { country = json::Node::Parse(http.body)["countryCode"].AsText(""); });
        if (callback) callback(country);
    });
}

// ---- the whole player

// A save row is found by its owner: with that of another, or of nobody, the player would have none.
bool IsSaveOf(const Text& token, const GearsData& all) {
    if (!all.game_data || (all.player && !IsAccountOf(token, all.player))) return false;
    return all.game_data->playerId == AccountOf(token);
}

// The backend may have numbered it otherwise than this device.
template <class T>
static void ReplaceOwn(const Row<T>& row) {
    if (row) DBService::ReplaceItems(Rows<T>{row});
}
static void ReplaceDailyGifts(const Rows<DBPlayerDailyGift>& gifts) {
    for (const auto& gift : gifts) {
        for (const auto& own : ReadRows<DBPlayerDailyGift>({{"type", gift->type}})) DBService::DeleteItem(own);
        DBService::GiveUpTakenId(gift);
        DBService::AddNewItem(gift);
    }
}

static std::int64_t GoldEverEarned(const Row<DBGameData>& save) {
    return save ? save->gold + CountersOf(save).gold_spent : 0;
}

static void ReplacePlayer(const GearsData& all) {
    const DBUserProperty own = CountersOf(DBHelper::GetGameData()), other = CountersOf(all.game_data);
    // The backend itself may have lost some of what it was told.
    const bool isLess = GoldEverEarned(all.game_data) < GoldEverEarned(DBHelper::GetGameData());
    if (isLess || other.choices > own.choices || Unheard::IsAny()) {
        TaskCreator::AddTaskUpdateGameData(); // then he is asked again, should he put the copy back
        Unheard::KeepOldGame(Unheard::Next::AccountsGame);
    }
    if (all.game_data->data) all.game_data->data->told = std::max(own.told, other.told);
    Transaction replacement;
    DBService::ReplaceItems(Rows<DBUpdateTask>::Empty()); // they would change the loaded state
    if (all.player) DBHelper::SavePlayer(all.player);
    DBService::ReplaceItems(Rows<DBGameData>{all.game_data});
    DBService::ReplaceItems(all.gears);
    DBService::ReplaceItems(all.weapons);
    DBService::ReplaceItems(all.player_compose_items);
    DBService::ReplaceItems(all.player_compose_gears);
    DBService::ReplaceItems(all.player_medals);
    DBService::ReplaceHeroShards(all.shards);
    DBService::SavePlayerHeros(all.player_heros);
    DBService::ReplaceItems(all.chests);
    DBService::ReplaceItems(all.rooms);
    DBService::ReplacePlayerMissions(all.player_missions);
    DBService::ReplaceItems(all.player_acts);
    DBService::ReplaceItems(all.player_challenge_missions);
    DBService::ReplaceItems(all.player_daily_missions);
    DBService::ReplaceItems(all.player_daily_mission_tasks);
    DBService::ReplaceItems(all.player_event_tasks);
    DBService::ReplaceItems(all.player_staminas);
    DBService::ReplaceItems(all.player_assignments);
    ReplaceOwn(all.player_assignment_data);
    ReplaceOwn(all.player_challenge_reward);
    ReplaceOwn(all.player_survival);
    ReplaceOwn(all.player_strike);
    ReplaceDailyGifts(all.player_daily_gift);
    DBService::ReplaceItems(all.bp_tasks);
    DBService::ReplaceItems(all.bp_rewards);
    // Skill levels come back from the loaded save row; this device's rows would overwrite them at its next save.
    if (all.game_data->data && !all.game_data->data->hero_skill.IsNull())
        DBService::ReplaceItems(Rows<DBPlayerHeroSkill>::Empty());
    ReplaceOwn(s_ArenaToLoad);
    NewPlayer::MigrateNewPlayerId(all.game_data->playerId); // some of it was told when he was a guest
    replacement.Commit();
    DBHelper::ForgetEverything();
    UsedUp::TakeFrom(*all.game_data);
}

// Nobody has played this account yet, neither here nor elsewhere.
static void BeginGame(const Text& token) {
    const auto player = DBHelper::GetPlayer();
    Unheard::KeepOldGame(Unheard::Next::NewGame);
    OfflineMgr::InitData();
    SetPlayerToken(token);
    NewPlayer::FinishInterruptedMove();
    DBHelper::SavePlayer(player);
}

static bool IsUnplayed(const GearsData& all) { return IsAccountOf(GetPlayerToken(), all.player) && !all.game_data; }
static bool IsOwn(const GearsData& all) { return IsUnplayed(all) || IsSaveOf(GetPlayerToken(), all); }
static bool TakePlayer(const GearsData& all) {
    const Text token = GetPlayerToken();
    if (IsUnplayed(all) && !DBHelper::GetGameData()) {
        BeginGame(token);
        return true;
    }
    if (!IsSaveOf(token, all)) return false;
    ReplacePlayer(all);
    return true;
}

static void AskForPlayer(const Text& bp_daily_frame, const Text& bp_season_frame,
                         const ResponseCallback<LoadAllGearsResponse>& callBack, bool (*take)(const GearsData& all)) {
    const Text token = GetPlayerToken();
    const auto url =
        APIService::Url("/v2/player/load_player_data",
                        {{"token", token}, {"bp_daily_frame", bp_daily_frame}, {"bp_season_frame", bp_season_frame}});
    APIService::getInstance()->SendBaseRequest<LoadAllGearsResponse>(
        url, Keeping<LoadAllGearsResponse>(callBack, [token, take](const LoadAllGearsResponse& r) {
            return token == GetPlayerToken() && take(r.data);
        }));
}

void LoadPlayerData(const Text& bp_daily_frame, const Text& bp_season_frame,
                    const ResponseCallback<LoadAllGearsResponse>& callBack) {
    const auto load = [=] { AskForPlayer(bp_daily_frame, bp_season_frame, callBack, &TakePlayer); };
    GamePlayerPrefs::IsPlayedElsewhere() ? load() : AskOnceAllIsTold(callBack, load);
}

void LookAtPlayerData(const ResponseCallback<LoadAllGearsResponse>& callBack) {
    AskForPlayer("", "", callBack, &IsOwn);
}

void KeepOwnGame(const Row<DBGameData>& ofAccount) {
    const auto save = DBHelper::GetGameData();
    const DBUserProperty other = CountersOf(ofAccount);
    Transaction all;
    if (!save->data) save->data.emplace();
    save->data->told = std::max(save->data->told, other.told);
    save->data->choices = other.choices + 1;
    DBHelper::SaveGameData(save);
    WholePlayer::TellAgain();
    all.Commit();
    GamePlayerPrefs::SetReloadPlayerData(0);
}

}
