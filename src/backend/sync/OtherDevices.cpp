#include "backend/sync/OtherDevices.h"

#include "backend/account/AccountCalls.h"
#include "backend/api/APIService.h"
#include "data/records/ToldSave.h"
#include "data/state/PlayerToken.h"
#include "data/store/DBService.h"

namespace {

constexpr int kRemembered = 100; // a backend that is set back to an older state isn't another device
constexpr double kSilence = 60;  // seconds
DateTime& s_LastAnswer = Resettable(DateTime());

// What a backend has no reason to work out anew.
Text StateOf(const DBGameData& save) {
    std::string state;
    const int chests = save.data ? save.data->chest_opened : 0;
    for (const std::int64_t value : {save.gold, save.ruby, std::int64_t(save.level), std::int64_t(save.exp),
                                     save.total_gold, std::int64_t(save.shop_token), std::int64_t(chests)})
        state += std::to_string(value) + " ";
    return state;
}

// A backend may begin an account with a save row of its own.
bool IsUntouched(const DBGameData& save) { return save.level <= 1 && save.exp == 0; }

bool IsAnyRemembered() { return !ReadRows<DBToldSave>({}, 1).empty(); }

}

namespace OtherDevices {

void Remember(const Row<DBGameData>& save) {
    if (!save) return;
    const auto told = std::make_shared<DBToldSave>();
    told->state = StateOf(*save);
    Transaction all;
    if (const auto known = ReadRow<DBToldSave>({{"state", told->state}})) DBService::DeleteItem(known);
    DBService::InsertNew(told);
    Database::Get().Run("delete from DBToldSave where id <= " + std::to_string(*told->id - kRemembered));
    all.Commit();
}

void Forget() { DBService::ReplaceItems(Rows<DBToldSave>::Empty()); }

bool HavePlayed(const Row<DBGameData>& ofAccount) {
    if (!ofAccount || IsUntouched(*ofAccount) || !IsAnyRemembered()) return false;
    return !ReadRow<DBToldSave>({{"state", StateOf(*ofAccount)}});
}

bool MayHavePlayed() {
    return std::abs(Time::UtcNow() - s_LastAnswer) > kSilence && !APIHelper::GetPlayerToken().empty() &&
           IsAnyRemembered();
}

void AskIfPlayed(std::function<void(Answer answer)> then) {
    if (!IsAnyRemembered()) return then(Answer::NotPlayed);
    const Text token = APIHelper::GetPlayerToken();
    APIService::getInstance()->SendBaseRequest<LoadAllGearsResponse>(
        APIService::Url("/v2/player/load_player_data",
                        {{"token", token}, {"bp_daily_frame", ""}, {"bp_season_frame", ""}}),
        [token, then = std::move(then)](bool ok, int errorCode, const LoadAllGearsResponse* response) {
            if (!response || errorCode == ErrorCode::SERVER_ERROR) return then(Answer::None);
            Answer answer = Answer::NotPlayed;
            World::Guard("other devices", [&] {
                if (!ok || token != APIHelper::GetPlayerToken() || !APIHelper::IsSaveOf(token, response->data)) return;
                const auto& save = response->data.game_data;
                if (HavePlayed(save)) {
                    answer = Answer::Played;
                    return;
                }
                Remember(save); // as the latest: it may stay there for long, while rows are refused
                NoteAnswer();
            });
            then(answer);
        });
}

void NoteAnswer() { s_LastAnswer = Time::UtcNow(); }

}
