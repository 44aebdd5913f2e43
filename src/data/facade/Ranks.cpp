/*
 * Looks up leaderboard and reward rows, and builds the medal list by joining the player's medal
 * rows with the configured medals.
 */
#include "data/facade/Ranks.h"

#include "data/facade/NewRow.h"
#include "data/facade/Rows.h"

namespace DBHelper {

Rows<DBLeaderBoard> GetLeaderBoard(const Text& key) {
    return GetListWhere<DBLeaderBoard>([&](const auto& row) { return row.key == key; });
}
Row<DBPlayerRankReward> GetPlayerRankReward(const Text& board) {
    // A made-up row already carries the player and the board, the two keys it was sought by.
    return OrNewRow(DBQueries::GetPlayerRankReward(GetPlayerId(), board),
                    [&](DBPlayerRankReward& row) { row.board = board; });
}

PlayerMedalModel GetPlayerMedalFromConfig(const Row<DBMedal>& medal) {
    return {.medalId = medal->medalId, .name = medal->name, .name_code = medal->name_code, .desc = medal->desc};
}
// Starts from the unearned model of the configured medal, then adds the row's id and the unlocked
// mark.
std::optional<PlayerMedalModel> GetPlayerMedalModelFromDB(const Row<DBPlayerMedal>& playerMedal) {
    const auto config = GetMedalConfig(playerMedal->medal_ref_id);
    if (!config) return std::nullopt;
    PlayerMedalModel medal = GetPlayerMedalFromConfig(config);
    medal.playerMedalId = playerMedal->id;
    medal.isUnlocked = true;
    return medal;
}
List<PlayerMedalModel> GetPlayerMedalModels() {
    auto medals = List<PlayerMedalModel>::Empty();
    // Keeps the second loop from adding an earned medal twice: with 1, 2 and 3 configured in that
    // order and a row for 2, the list is 2, 1, 3.
    std::set<int> earned;
    for (const auto& row : GetPlayerMedalList()) {
        earned.insert(row->medal_ref_id);
        if (const auto medal = GetPlayerMedalModelFromDB(row)) medals.Add(*medal);
    }
    for (const auto& config : DBQueries::GetMedalConfigList())
        if (!earned.contains(config->medalId)) medals.Add(GetPlayerMedalFromConfig(config));
    return medals;
}

}
