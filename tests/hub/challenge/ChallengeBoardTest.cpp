/*
 * Checks the weekly boards of a challenge: how they are named, how an answer of the backend
 * replaces the stored rows and how the popup shows them. A test sets the reply with Answer(), asks
 * through APIHelper or ChallengeUtils and lets the world run until the callback or the score has
 * arrived. The rows are then stored under the name of their board. Entry() writes for week 10 of
 * 2026 unless told otherwise, which the popup test treats as the current week.
 */
#include "backend/account/ChallengeTop.h"
#include "data/state/PlayerToken.h"
#include "hub/challenge/PopupChallengeTicket.h"
#include "hub/challenge/PopupChallengeTop.h"
#include "ingame/modes/challenge/Challenge.h"
#include "support/Await.h"
#include "support/Backend.h"

namespace {

class ChallengeBoard : public Challenge {
protected:
    // The data is spliced in as it stands, so it has to be a complete JSON value. A success of 0
    // makes the reply a refusal.
    void Answer(const std::string& data, int success = 1) {
        backend.On("/challenge/get_top_pack",
                   {.body = R"({"success": )" + std::to_string(success) + R"(, "data": )" + data + "}"});
    }
    static void Load() {
        bool isAnswered = false;
        APIHelper::GetTopChallenge(1, [&](bool, int, const auto*) { isAnswered = true; });
        // A failed ASSERT returns from Load() alone; the test that called it goes on.
        ASSERT_TRUE(Await(World::Get(), [&] { return isAnswered; }));
    }
    // The id is 100 * week + rank, which gives 1002 for rank 2 of week 10 and 901 for rank 1 of
    // week 9. The weeks stay apart as long as ranks are below 100.
    static std::string Entry(int rank, const std::string& name, int week = 10) {
        return R"({"pack": 1, "missionId": 1, "time_finish": 41.256, "playerId": 900, "id": )" +
               std::to_string(100 * week + rank) + R"(, "rank": )" + std::to_string(rank) + R"(, "username": ")" +
               name + R"(", "board": "challenge_1_2026_)" + std::to_string(week) + "\"}";
    }
    static std::vector<std::string> NamesShown() {
        std::vector<std::string> names;
        for (auto* row : PopupChallengeTop::getInstance()->m_GridList->GetComponentsInChildren<ChallengeTopItem>())
            names.push_back(Finger::TextOf(*row->txtName->GetObject()));
        return names;
    }

    Backend backend;
    const Row<DBChallengeMission> mission = DBHelper::GetChallengeMissionById(1);
};

TEST_F(ChallengeBoard, IsNamedAfterItsWeekWhichEndsOnMonday) {
    // A week ends at midnight before Monday: the last minute of 8 March 2026 is in week 10, and
    // midnight already belongs to week 11, which ends seven days later. On 1 January 2027 the name
    // has the new year but still week 53, and the week before it is 2026_52.
    const struct {
        const char *now, *thisWeek, *lastWeek, *ends;
    } cases[] = {
        {"2026-03-08 23:59:00", "2026_10", "2026_9", "2026-03-09 00:00:00"},
        {"2026-03-09 00:00:00", "2026_11", "2026_10", "2026-03-16 00:00:00"},
        {"2027-01-01 12:00:00", "2027_53", "2026_52", "2027-01-04 00:00:00"},
        {"2024-12-30 12:00:00", "2024_53", "2024_52", "2025-01-06 00:00:00"}, // December never begins a new count
        {"2025-01-01 12:00:00", "2025_1", "2024_52", "2025-01-06 00:00:00"},
    };
    for (const auto& c : cases) {
        SetClock(c.now);
        EXPECT_EQ(ChallengeUtils::GetThisWeekBoard(*mission), std::string("challenge_1_") + c.thisWeek);
        EXPECT_EQ(ChallengeUtils::GetLastWeekBoard(*mission), std::string("challenge_1_") + c.lastWeek);
        EXPECT_EQ(ChallengeUtils::GetEndOfWeek().ToColumn(), c.ends);
    }
}

TEST_F(ChallengeBoard, AnAnswerReplacesThePacksRows) {
    // The order matters, as each answer meets the rows left by the one before. Two lists are
    // stored together as 2 rows, a refusal keeps them, a list of one replaces both, and a
    // successful answer without lists clears the board.
    const struct {
        std::string data;
        int success;
        std::size_t rows;
    } answers[] = {
        {R"({"top": [)" + Entry(1, "A") + R"(], "top_1": [)" + Entry(2, "B") + "]}", 1, 2},
        {"{}", 0, 2},
        {R"({"top_1": [)" + Entry(1, "C") + "]}", 1, 1},
        {"{}", 1, 0},
    };
    for (const auto& answer : answers) {
        Answer(answer.data, answer.success);
        Load();
        EXPECT_EQ(DBHelper::GetTopChallengeList(1, "challenge_1_2026_10").size(), answer.rows) << answer.data;
    }
}

TEST_F(ChallengeBoard, AnAnswerForAPlayerWhoHasLeftIsDropped) {
    Answer(R"({"top": [)" + Entry(1, "A") + "]}");
    // Empty until the callback runs, which tells no answer yet from an answer of false.
    std::optional<bool> isTaken;
    APIHelper::GetTopChallenge(1, [&](bool ok, int, const auto*) { isTaken = ok; });
    // The world has not run since the request, so the token changes before the reply is handled.
    APIHelper::SetPlayerToken("of the next player");
    ASSERT_TRUE(Await(World::Get(), [&] { return isTaken.has_value(); }));
    EXPECT_FALSE(*isTaken);
    EXPECT_TRUE(DBHelper::GetTopChallengeList(1, "challenge_1_2026_10").empty());
}

TEST_F(ChallengeBoard, ShowsBothWeeksByRankAndThePlayersOwnTime) {
    // Rank 2 comes first and has no name, rank 1 has tags in his, and one row is a week old. The
    // popup has to sort them, put in NO NAME, show the tags as plain text and keep the weeks
    // apart.
    Answer(R"({"score_this_week": {"1": 77.5}, "top": [)" + Entry(2, "") + "," + Entry(1, "<b>Al</b>") + "," +
           Entry(1, "Old", 9) + "]}");
    ChallengeUtils::LoadChallengeTop(1);
    ASSERT_TRUE(Await(World::Get(), [] { return !ChallengeUtils::score_this_week.IsNull(); }));
    PopupChallengeTop::getInstance()->Show(mission, "");
    Run(1);
    EXPECT_THAT(NamesShown(), testing::ElementsAre("<b>Al</b>", "NO NAME"));
    EXPECT_EQ(Finger::TextOf("txtTime"), "41.26s");
    EXPECT_EQ(Finger::TextOf("txtScore"), "77.50s");

    Finger::Click("LAST WEEK");
    Run(1);
    EXPECT_THAT(NamesShown(), testing::ElementsAre("Old"));
    // The answer had a score for this week only.
    EXPECT_EQ(Finger::TextOf("txtScore"), "NONE");
}

TEST_F(ChallengeBoard, TheTicketOfferLeavesTheVideoToItsCaller) {
    int videos = 0;
    PopupChallengeTicket::getInstance()->Show([&] { videos++; });
    Run(1);
    EXPECT_TRUE(Finger::IsShown("+2"));
    Finger::Click("btnWatch");
    Run(1);
    // The popup runs the callback once and closes, but shows no video itself.
    EXPECT_EQ(videos, 1);
    EXPECT_FALSE(Finger::IsShown("btnWatch"));
}

}
