#include "backend/account/AccountCalls.h"
#include "backend/api/APIHelper.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Heroes.h"
#include "data/state/PlayerToken.h"
#include "economy/tasks/DailyGift.h"
#include "engine/json/Json.h"
#include "features/AtTheFair.h"
#include "features/TaskRooms.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/WeeklyGift.h"

namespace {

class TasksSync : public AtTheFair {
protected:
    TasksSync() {
        APIHelper::SetPlayerToken(Backend::TokenOf(Backend::kFirstId));
        save->playerId = Backend::kFirstId;
        DBHelper::ReplaceGameData(save);
        UpdateTaskMgr::getInstance()->Init();
    }
    ~TasksSync() override { APIHelper::ClearPlayerToken(); }

    static std::string State() {
        const auto job = DBHelper::GetPlayerAssignmentById(1);
        const auto& tier = *DBHelper::GetListBPReward()[0];
        const auto board = DBHelper::GetPlayerAssignmentData().first;
        const auto& bpTask = *DBHelper::GetListBPTask("daily")[1];
        std::string text = "jobs";
        for (const int id : board->list_mission) text += " " + std::to_string(id);
        const std::pair<const char*, int> numbers[] = {
            {"minutes", AssignmentUtils::GetRunningTime(*DBHelper::GetAssignmentById(1), *job)},
            {"busy", DBHelper::GetListPlayerHeros()[0]->busy_status},
            {"mission", DBHelper::GetPlayerDailyMission(4, DailyMissionUtils::GetCurrentDailyFrame())->complete},
            {"counters", DBHelper::GetListPlayerDailyMissionTasks(DailyMissionUtils::GetCurrentDailyFrame()).Count()},
            {"event", EventUtils::ProgressOf("playchallenge_50")->complete},
            {"tokens", DBHelper::GetGameData()->GetTokenCount("silver")},
            {"task", static_cast<int>(BattlePassUtils::ProgressOf(bpTask)->status)},
            {"pass tokens", BattlePassUtils::Tokens()},
            {"tier", BattlePassUtils::CanClaimNormal(tier)},
            {"gift", GiftRun::Current("week").CanClaim()},
        };
        for (const auto& [name, number] : numbers) text += std::string(", ") + name + " " + std::to_string(number);
        return text;
    }

    // The rows that the backend holds after all it was told, each once.
    std::string Told(std::string_view path) const {
        std::map<int, std::string> rows;
        for (const Backend::Change& change : backend.Changes()) {
            if (change.path != path) continue;
            const auto body = json::Node::Parse(change.body);
            if (body.GetKind() != json::Node::Kind::Array) rows[body["id"].AsInt()] = body.Write();
            for (const json::Node& row : body)
                if (body.GetKind() == json::Node::Kind::Array) rows[row["id"].AsInt()] = row.Write();
        }
        std::string all;
        for (const auto& [id, row] : rows) all += (all.empty() ? "" : ",") + row;
        return all;
    }
    void SendAll() {
        std::optional<bool> isSent;
        UpdateTaskMgr::getInstance()->SendAll([&](bool ok) { isSent = ok; });
        ASSERT_TRUE(Await(World::Get(), [&] { return isSent.has_value(); }) && *isSent);
    }
    void LoadOnANewDevice() {
        const std::pair<const char*, const char*> lists[] = {
            {"player_heros", "/v2/hero/add_new_hero"},
            {"player_daily_missions", "/v2/daily_mission/update_mission"},
            {"player_daily_mission_tasks", "/v2/daily_mission/record_task"},
            {"player_assignments", "/v2/assignment/update_assignment"},
            {"player_event_tasks", "/v2/event/update_player_task"},
            {"player_daily_gift", "/v2/daily/update_daily_gift"},
            {"bp_tasks", "/v2/battlepass/add_bp_task"},
            {"bp_rewards", "/v2/battlepass/add_bp_reward"},
        };
        std::string answer = R"({"success":1,"data":{"game_data":)" + Told("/v2/game_data/update_game_data") +
                             R"(,"player_assignment_data":)" + Told("/v2/assignment/update_assignment_data");
        for (const auto& [name, path] : lists) answer += ",\"" + std::string(name) + "\":[" + Told(path) + "]";
        backend.On("/v2/player/load_player_data", {.body = answer + "}}"});
        DBHelper::ClearAllPlayerData();
        std::optional<bool> isLoaded;
        APIHelper::LoadPlayerData("", "", [&](bool ok, int, const auto*) { isLoaded = ok; });
        ASSERT_TRUE(Await(World::Get(), [&] { return isLoaded.has_value(); }) && *isLoaded);
    }

    Backend backend;
};

TEST_F(TasksSync, ANewDeviceGoesOnWithJobsTasksAndClaims) {
    for (const HomeRoom room : {HomeRoom::DailyMission, HomeRoom::Assignment}) BuildRoom(room);
    APIHelper::GetAssignments({30, 1, 2}, /*shouldReload*/ true);
    APIHelper::StartAssignment(1, {hank->uid});
    DailyMissionUtils::RecordWinStreak();
    APIHelper::PassDailyMission(4, "ruby");
    EventUtils::RecordTask("playchallenge_50,survival_victory");
    APIHelper::CompleteEventTask(13);
    BattlePassUtils::CheckSeason();
    BattlePassUtils::RecordTask("craftgear");
    APIHelper::ClaimBPTask(DBHelper::GetListBPTask("daily")[1]);
    APIHelper::ClaimBPReward(DBHelper::GetListBPReward()[0], BPRewardType::Normal,
                             BattlePassUtils::GetCurrentBPTaskFrame(BattlePassUtils::kSeason));
    OfferWeeklyGift();
    APIHelper::ClaimDailyGift(GiftRun::Current("week").TodaysGift(), /*isDoubled*/ false, Time::LocalNow());
    LetMinutesPass(10);
    const std::string before = State();
    EXPECT_EQ(before,
              "jobs 30 20 2, minutes 10, busy 2, mission 1, counters 2, event 1, tokens 5, task 1, "
              "pass tokens 10, tier 0, gift 0");
    SendAll();
    LoadOnANewDevice();
    EXPECT_EQ(State(), before);
}

TEST_F(TasksSync, ItsEventReplacesOursAndNoneNeedFollow) {
    backend.On("/api/update_version", {.body = R"({"success":1,"data":{"versions":[{"name":"event","version":9}],
        "events":[{"id":1,"eventId":7,"name_code":"sun","show":true,
                   "start_date":"2026-03-01T00:00:00","end_date":"2026-03-02T00:00:00"}],
        "event_tasks":[{"id":1,"eventId":7,"taskId":70,"action":"win_arena","go_to":"arena","count":1,
                        "tokens":{"silver":3}}]}})"});
    std::optional<bool> isUpdated;
    APIHelper::UpdateGameVersion([&](bool ok) { isUpdated = ok; });
    ASSERT_TRUE(Await(World::Get(), [&] { return isUpdated.has_value(); }) && *isUpdated);
    EventUtils::RecordTask("win_arena");
    ComeHome();
    Press("btnEvent");
    EXPECT_EQ(Finger::TextOf("txtEventName"), "Sun Carnival");
    Press("btnClaim");
    CloseReveal();
    EXPECT_EQ(Finger::TextOf("tokenSilver"), "3");

    Pass(12);
    EXPECT_FALSE(Finger::IsShown("btnClaim"));
    EXPECT_TRUE(Finger::IsShown("btnBuy"));
    ComeHome();
    EXPECT_FALSE(Finger::IsShown("btnEvent"));
}

}
