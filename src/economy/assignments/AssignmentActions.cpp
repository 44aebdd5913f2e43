/*
 * Carries out the player's actions on timed jobs: load the board, start a job, finish it, or pay
 * for a new board. Each action runs in a transaction, and refusals return before it is committed.
 * The status in the player's row drives everything: starting sets it to running and sends the
 * heroes to work, finishing gives the reward, and reopening makes finished rows idle again.
 * Changed rows and boards are stored on the device and also handed to TaskCreator, so both steps
 * belong together.
 */
#include "economy/assignments/AssignmentActions.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/DailyFeatures.h"
#include "data/facade/Heroes.h"
#include "data/tuning/DailyTuning.h"
#include "economy/assignments/AssignmentUtils.h"
#include "economy/heroes/BusyHero.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/TimedJob.h"
#include "services/analytics/GameTracking.h"

namespace OfflineLogic {
namespace {
using namespace AssignmentUtils;

constexpr char kLocation[] = "assignment_complete";
constexpr Price::Codes kLack{.ruby = ErrorCode::ASSIGNMENT_RUBY_NOT_ENOUGH};
// An open type that isn't known gets the same refusal as a job that isn't over yet.
constexpr JobCodes kCodes{.tooEarly = ErrorCode::ASSIGNMENT_TIME_NOT_ENOUGH,
                          .unknownType = ErrorCode::ASSIGNMENT_TIME_NOT_ENOUGH,
                          .lack = kLack};

// Makes sure that the first errand is on the board, in second place if there are two or more jobs.
// With errand 9, the draw {7, 4, 9} becomes {7, 9, 4}, and {7, 4, 5} becomes {7, 9, 5}, where 4
// drops out. It works on a clone, so the caller's draw stays as it was.
List<int> WithFirstErrand(const List<int>& draw) {
    List<int> board = draw.Clone();
    const auto jobs = DBHelper::GetListAssignment();
    const auto errand = std::ranges::find(jobs, kFirstErrand, &DBAssignment::type);
    if (errand == jobs.end()) return board;
    const int id = (*errand)->assignmentId;
    const auto place = std::ranges::find(board, id);
    if (board.size() < 2) {
        if (place == board.end()) board.Add(id);
        return board;
    }
    // An errand drawn elsewhere swaps places with the second job; without this step its id would
    // stand on the board twice.
    if (place != board.end()) *place = board[1];
    board[1] = id;
    return board;
}

void Keep(const Row<DBPlayerAssignment>& row) {
    DBService::AddNewItem(row);
    TaskCreator::AddUpdatePlayerAssignment(row);
}

void ReopenFinishedJobs() {
    for (const auto& row : DBHelper::GetListPlayerAssignment()) {
        // Running rows are passed over, so a reload or a paid reset doesn't interrupt a job.
        if (row->status != kFinished) continue;
        row->status = kIdle;
        row->reset_count = 0;
        Keep(row);
    }
}

// Returns the heroes that SetWork found, for the response; uids without a hero are left out.
Rows<DBPlayerHero> SetWorkOfTeam(const DBPlayerAssignment& row, HeroWork work) {
    auto heroes = Rows<DBPlayerHero>::Empty();
    for (const auto& uid : Pieces(row.hero_uids, '|'))
        if (const auto hero = SetWork(Text(uid), work)) heroes.Add(hero);
    return heroes;
}

TimedJob ProgressOf(const DBAssignment& job, const DBPlayerAssignment& row) {
    // The time passed already contains the minutes cut by earlier videos, and the ruby price falls
    // with it.
    return {.minutes = job.time_wait,
            .passed = double(GetRunningTime(job, row)),
            .ruby = GetRubyComplete(job, row),
            .adCut = GetAdsReduceTime()};
}

// Nobody could collect them, and their heroes would stay away for good.
void EndJobsThatLeftTheTables() {
    for (const auto& row : DBHelper::GetListPlayerAssignment()) {
        if (!isRunning(*row) || DBHelper::GetAssignmentById(row->assignment_ref_id)) continue;
        row->status = kFinished;
        SetWorkOfTeam(*row, HeroWork::None);
        Keep(row);
    }
}

// The level is read before anything is given, so a level gained through this reward doesn't raise
// its gold.
BaseRewardData Reward(const DBAssignment& job, const Row<DBGameData>& save) {
    return GiveReward(GetRewards(job, save->level), save, kLocation);
}

}

GetAssignmentResponse GetAssignments(const List<int>& draw, bool shouldReload) {
    Transaction all;
    const auto [board, isNew] = DBHelper::GetPlayerAssignmentData();
    // Within the frame of the stored board the given draw is ignored. Only a board that is new
    // gets the first errand put in.
    if (board->list_mission.empty() || GetTimeFrame(board->reset_time).key != GetCurrentAssignmentTimeFrame()) {
        board->list_mission = isNew ? WithFirstErrand(draw) : draw.Clone();
        board->reset_time = Time::UtcNow();
    }
    if (shouldReload) {
        DoRandomItem(DBHelper::GetListAssignment());
        // Comes before ReopenFinishedJobs, which then turns the rows ended here from finished to
        // idle in the same call.
        EndJobsThatLeftTheTables();
        ReopenFinishedJobs();
    }
    DBService::AddNewItem(board);
    TaskCreator::AddUpdatePlayerAssignmentData(board);
    return all.Commit(Done<GetAssignmentResponse>(
        {.player_assignments = DBHelper::GetListPlayerAssignment(), .player_assignment_data = board}));
}

StartAssignmentResponse StartAssignment(int assignmentId, const List<Text>& heroUids) {
    Transaction all;
    if (!DBHelper::GetAssignmentById(assignmentId)) return Refusal{ErrorCode::ASSIGNMENT_NOT_FOUND};

    const auto row = DBHelper::GetPlayerAssignmentById(assignmentId);
    row->status = kRunning;
    row->time_start = Time::UtcNow();
    // Minutes cut during an earlier run must not count for this one.
    row->ad_time = 0;
    row->hero_uids = "";
    // Two heroes a and b are stored as "a|b", the form that SetWorkOfTeam takes apart; it must
    // therefore be complete before the heroes are sent off.
    for (const Text& uid : heroUids) row->hero_uids += (row->hero_uids.empty() ? "" : "|") + uid;
    Keep(row);
    return all.Commit(Done<StartAssignmentResponse>(
        {.player_assignment = row, .player_heros = SetWorkOfTeam(*row, HeroWork::Assignment)}));
}

CompleteAssignmentResponse CompleteAssignment(int assignmentId, const Text& openType) {
    Transaction all;
    const auto job = DBHelper::GetAssignmentById(assignmentId);
    const auto save = DBHelper::GetGameData();
    if (!job || !save) return Refusal{ErrorCode::ASSIGNMENT_NOT_FOUND};
    const auto row = DBHelper::GetPlayerAssignmentById(assignmentId);

    // Advance has three outcomes: a refusal, a step that only shortens the wait, or the end of the
    // job.
    const auto step =
        Advance(ProgressOf(*job, *row), openType, kCodes, kLocation, {{"assignment_id", std::to_string(assignmentId)}});
    if (step.refusal) return *step.refusal;
    if (!step.isFinished) {
        // The job goes on with less time left: GetRunningTime adds ad_time to the minutes waited.
        // Status and heroes stay as they are.
        row->ad_time += step.adMinutes;
        KeepGameData(save);
        Keep(row);
        return all.Commit(Done<CompleteAssignmentResponse>({{.game_data = save}, row}));
    }

    row->status = kFinished;
    // isFree compares this time's frame with the current one, so the job stays closed for the rest
    // of the frame unless its row is reopened.
    row->time_finish = Time::UtcNow();
    const BaseRewardData given = Reward(*job, save);
    const auto heroes = SetWorkOfTeam(*row, HeroWork::None);
    Keep(row);
    return all.Commit(Done<CompleteAssignmentResponse>({given, row, heroes}));
}

// Finishes the job at once, with no look at its running time and no heroes to call back. A job of
// type kAdJob shows only while idle, so it returns once ReopenFinishedJobs has run.
CompleteAssignmentResponse CompleteAssignmentAd(int assignmentId) {
    Transaction all;
    const auto job = DBHelper::GetAssignmentById(assignmentId);
    const auto save = DBHelper::GetGameData();
    if (!job || !save) return Refusal{ErrorCode::ASSIGNMENT_NOT_FOUND};

    GameTracking::TrackAds(*save);
    const auto row = DBHelper::GetPlayerAssignmentById(assignmentId);
    row->status = kFinished;
    const BaseRewardData given = Reward(*job, save);
    Keep(row);
    return all.Commit(Done<CompleteAssignmentResponse>({given, row}));
}

ResetAllAssignmentResponse ResetAllAssignment(const List<int>& draw) {
    Transaction all;
    const Price price = Price::Ruby(DBHelper::GetConfigInt(Tuning::ASSIGNMENT_RUBY_RESET_ALL));
    // The price is tested before anything changes, so a refusal leaves board and rows untouched.
    if (const auto lack = price.Check(kLack)) return *lack;

    price.Pay("assignment_reset");
    ReopenFinishedJobs();
    const auto save = DBHelper::GetGameData();
    const auto board = DBHelper::GetPlayerAssignmentData().first;
    // The board's reset_time stays, so the paid draw lasts until the current frame ends and
    // GetAssignments then replaces it as usual.
    board->list_mission = draw.Clone();
    KeepGameData(save);
    DBService::AddNewItem(board);
    TaskCreator::AddUpdatePlayerAssignmentData(board);
    return all.Commit(Done<ResetAllAssignmentResponse>({.player_assignments = DBHelper::GetListPlayerAssignment(),
                                                        .game_data = save,
                                                        .player_assignment_data = board}));
}

}
