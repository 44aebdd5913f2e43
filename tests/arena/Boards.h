#pragma once
#include <string>
#include <vector>

#include "support/Backend.h"

// What the test backend says of other players, as JSON.
namespace Boards {

inline std::string Joined(const std::vector<std::string>& items) {
    std::string text;
    for (const std::string& item : items) text += (text.empty() ? "" : ",") + item;
    return "[" + text + "]";
}
inline std::string Field(const char* name, long long number) {
    return "\"" + std::string(name) + "\":" + std::to_string(number) + ",";
}

inline std::string Hero(int id, int level = 5, int evolve = 2, const std::string& items = "[]") {
    return "{" + Field("heroId", id) + Field("level", level) + Field("evolve", evolve) + R"("hero_items":)" + items +
           "}";
}

struct Rival {
    int id = 0, rank = 0, power = 1000, trophies = 100;
    std::string name = "Player " + std::to_string(id);
    std::vector<std::string> heroes = {Hero(id % 15 + 1), Hero((id + 4) % 15 + 1), Hero((id + 9) % 15 + 1)};

    operator std::string() const {
        return R"({"id":")" + std::to_string(id) + R"(",)" + Field("playerId", id) + Field("rank", rank) +
               R"("username":")" + name + R"(","arena":{)" + Field("trophy", trophies) + R"("heros":{)" +
               Field("total_power", power) + R"("hero_list":)" + Joined(heroes) + "}}}";
    }
};

struct League {
    std::vector<std::string> top, byPower;
    int myRank = 0, myBoard = -1;
};
inline void Serve(Backend& backend, const League& league) {
    backend.On("/v2/arena/get_list", {.body = R"({"success":1,"data":{)" + Field("player_rank", league.myRank) +
                                              Field("arena_board", league.myBoard) + R"("top":)" + Joined(league.top) +
                                              R"(,"enemy":)" + Joined(league.byPower) + "}}"});
}

// Three boards of so many rows. All but the first are called Guest; the second has only a hero who is unknown here.
inline void ServeLeaders(Backend& backend, int count, int myId, int myRank) {
    const auto board = [&](const std::string& key) {
        std::vector<std::string> rows;
        for (int rank = 1; rank <= count; ++rank)
            rows.push_back("{" + Field("id", static_cast<long long>(key.size()) * 1000 + rank) +
                           Field("playerId", rank == myRank ? myId : 100 + rank) + Field("rank", rank) +
                           Field("level", 60) + Field("total_power", 999'999 / rank) +
                           Field("best_hero", 88'888 / rank) + Field("total_gold", 3'000'000'000 / rank / rank) +
                           R"("key":")" + key + R"(","username":")" + (rank == 1 ? "<size=90>Big" : "Guest") +
                           R"(","hero_list":[{)" + Field("hero_ref_id", rank == 2 ? 99 : 7) +
                           R"("level":40,"evolve":9,"power":88888,"weapon":{"weapon_id":55,"level":30}}]})");
        return "\"top_" + key + "\":" + Joined(rows);
    };
    backend.On("/v2/leaderboard/get_top", {.body = R"({"success":1,"data":{)" + board("total_power") + "," +
                                                   board("best_hero") + "," + board("total_gold") + "}}"});
}

}
