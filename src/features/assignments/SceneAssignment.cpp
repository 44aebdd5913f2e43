/*
 * Runs the screen that lists the jobs on offer and carries out what their cells ask for.
 * UpdateTime ticks each second, shows the time left and reloads the board when the time frame
 * changes. Starting, completing, watching and resetting each send a request, and their answers end
 * in ShowListAssignments, which rebuilds all cells from the stored rows. Because those rows can
 * change while a popup or video is open, an action on a job checks its row again through Confirm
 * before it sends anything.
 */
#include "features/assignments/SceneAssignment.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/AssignmentOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/DailyFeatures.h"
#include "data/rules/HeroPower.h"
#include "data/tuning/DailyTuning.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"
#include "engine/core/UnlessGone.h"
#include "engine/ui/pointer/QuickPresses.h"
#include "engine/values/Case.h"
#include "features/RoomScreens.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(SceneAssignment, MyScene,
                  FIELDS(gridAssignmentList, m_NoJobs, m_PrefabAssignmentItem, m_PrefabAdItem, txtTime, txtRuby),
                  METHODS(UpdateTime, ResetMission))

using namespace AssignmentUtils;
using LanguageUtils::GetLocalizeString;

namespace {

constexpr char kCompleted[] = "complete_assignment";
constexpr int kRedraws = 5; // when all jobs of a draw are listed already

Row<DBPlayerAssignment> RowOf(const DBAssignment& job) { return DBHelper::GetPlayerAssignmentById(job.assignmentId); }

// Stricter than IsListed: the job must also be free, as it is about to be started or done by a
// video.
bool IsOffered(const DBAssignment& job) {
    const auto row = RowOf(job);
    return isFree(*row) && CanShow(job, *row, DBHelper::GetPlayerAssignmentData().first.get());
}

bool IsListed(int jobId) {
    const auto job = DBHelper::GetAssignmentById(jobId);
    return CanShow(*job, *RowOf(*job), DBHelper::GetPlayerAssignmentData().first.get());
}

// The order of these values is the order on screen, since they are the keys of the sorted map in
// ShowListAssignments.
enum class Place { AdJob, FirstErrand, Done, Running, Free };

Place PlaceOf(const DBAssignment& job, const DBPlayerAssignment& row) {
    // The type is tested before the state, so a first errand keeps its place even while it runs or
    // when it is done.
    if (job.type == kAdJob) return Place::AdJob;
    if (job.type == kFirstErrand) return Place::FirstErrand;
    if (!isRunning(row)) return Place::Free;
    return CanFinish(job, row) ? Place::Done : Place::Running;
}

}

void SceneAssignment::Open() { SceneConfig::LoadScene(SceneConfig::SCENE_ASSIGNMENT); }

void SceneAssignment::OnStart() {
    MyScene::OnStart();
    RoomScreens::ShowHeader(GetLocalizeString("assignment", "Assignment"), "assignment");
    PriceLabel::Show(*txtRuby, Price::Ruby(DBHelper::GetConfigInt(Tuning::ASSIGNMENT_RUBY_RESET_ALL)));
    UpdateTime();
    RoomScreens::GreetFirstVisit(HomeRoom::Assignment);
}

// ---- the list

void SceneAssignment::UpdateTime() {
    // Each call books the next one, which keeps the clock going.
    CallLater(&SceneAssignment::UpdateTime, 1);
    const TimeFrame frame = GetTimeFrame(Time::UtcNow());
    // The remaining seconds become minutes: 5400 seconds left are shown as 90 minutes.
    txtTime->SetText(ToUpper(GetLocalizeString("assignment_time_reset_in", "Misison Reset In:") + " " +
                             MyUtils::FormatTimeMinutes(ToInt((frame.end - Time::UtcNow()) / 60))));
    // The new key is stored before the comparison decides, so ReloadAssignment already reads the
    // new m_Frame, and later ticks in the same frame reload nothing.
    if (std::exchange(m_Frame, frame.key) != frame.key) ReloadAssignment();
}

void SceneAssignment::ReloadAssignment() {
    using namespace GamePlayerPrefs;
    SetString(PREF_LAST_ASSIGNMENT_TIME_FRAME, m_Frame);
    const bool hasBoard = !DBHelper::GetPlayerAssignmentData().first->list_mission.empty();
    // A frame whose reset is on record needs no second one, provided that there is a board to
    // show; reopening the screen then keeps its jobs.
    if (hasBoard && GetString(PREF_LAST_ASSIGNMENT_RESET) == m_Frame) return ShowListAssignments(/*reroll*/ false);
    const auto show = [this] {
        // Recorded only when DoReloadAssignment calls back. Written any earlier, a reload that
        // never got that far would count as done for the whole frame.
        SetString(PREF_LAST_ASSIGNMENT_RESET, m_Frame);
        ShowListAssignments(/*reroll*/ true);
    };
    DoReloadAssignment(show, /*showLoading*/ true);
}

void SceneAssignment::ShowListAssignments(bool reroll) {
    const auto jobs = DBHelper::GetListAssignment();
    if (reroll || !CheckRandomCacheExist(jobs)) DoRandomItem(jobs);
    const auto board = DBHelper::GetPlayerAssignmentData().first;
    // A multimap, because many jobs share a place; those with equal keys keep the order of the
    // table. Jobs that are free, running and free again come out as the running one, then the two
    // free ones.
    std::multimap<Place, Job> listed;
    for (const Job& job : jobs)
        if (const auto row = RowOf(*job); CanShow(*job, *row, board.get())) listed.emplace(PlaceOf(*job, *row), job);

    // Found once for all cells, since the required power of each job depends on it.
    const float maxPower = HeroUtils::FindBestHero().first;
    MyUtils::RemoveAllChildrenObject(*gridAssignmentList);
    for (const auto& [place, job] : listed) place == Place::AdJob ? AddAdCell(job) : AddJobCell(job, maxPower);
    m_NoJobs->SetActive(listed.empty());
    UIHeader::getInstance()->UpdateUI();
    TutorialTrigger::TriggerAssignmentLoadDone(DBHelper::GetGameData()->level);
}

void SceneAssignment::AddJobCell(const Job& job, float maxPower) {
    AssignmentItem& cell = *MyUtils::AddCell(m_PrefabAssignmentItem, *gridAssignmentList);
    cell.SetAssignment(job, RowOf(*job));
    cell.ShowPowerRequire(AssignmentItem::kNoTeam, GetPowerRequire(*job, maxPower));
    cell.SetClickHolderToSelf();
    cell.StartAction = [this](const Job& chosen) {
        PopupAssignment::getInstance()->Show(chosen, UnlessGone(this, &SceneAssignment::StartAssignment));
    };
    cell.CompleteAction = [this](const Job& chosen, const Text& type) {
        // Only "ads" has to wait for a video; "ruby" and "normal" go to the backend at once.
        if (type != "ads") return CompleteAssignment(chosen, type);
        AdUtils::AfterVideo(this, "assignment_complete_ad", [=, this] { CompleteAssignment(chosen, type); });
    };
}

void SceneAssignment::AddAdCell(const Job& job) {
    AssignmentAdItem& cell = *MyUtils::AddCell(m_PrefabAdItem, *gridAssignmentList);
    cell.SetAssignment(job);
    cell.actionWatchAd = [this](const Job& chosen) { WatchAdItem(chosen); };
    HMGameLog::LogEvent(HMGameLogCode::assignment_show_ad_item);
}

// ---- the buttons

bool SceneAssignment::Confirm(bool fits) {
    if (!fits) ShowListAssignments(/*reroll*/ false);
    return fits;
}

void SceneAssignment::StartAssignment(const Job& job, const PopupAssignment::Heroes& heroes) {
    if (!Confirm(IsOffered(*job))) return;
    auto uids = List<Text>::Empty();
    // The uids go out in the order in which the heroes were chosen, not by slot.
    for (const auto& hero : heroes) uids.Add(hero->m_PlayerHeroUId);
    const auto show = [this, job](const StartAssignmentResponse&) {
        DailyMissionUtils::RecordAssignmentStart(job->assignmentId);
        ShowListAssignments(/*reroll*/ false);
    };
    APIHelper::StartAssignment(job->assignmentId, uids, WhenDone(this, show).Behind("Start Assignment..."));
}

void SceneAssignment::CompleteAssignment(const Job& job, const Text& finishType) {
    if (!Confirm(isRunning(*RowOf(*job)))) return;
    const auto show = [this, job](const CompleteAssignmentResponse& answer) {
        // Nothing is collected or recorded until the answer's row has stopped running; a shortened
        // job just gets its new time drawn.
        if (isRunning(*answer.data.player_assignment)) return ShowListAssignments(/*reroll*/ false); // only shortened
        ShowCollected(answer.data, job->assignmentId);
        BattlePassUtils::RecordTask(kCompleted);
    };
    APIHelper::CompleteAssignment(job->assignmentId, finishType, WhenDone(this, show).Behind("Loading"));
}

void SceneAssignment::WatchAdItem(const Job& job) {
    AdUtils::AfterVideo(this, "assignment_ad", [this, job] {
        // Checked after the video, not before it, as the job may have been taken off the board
        // while it played.
        if (!Confirm(IsOffered(*job))) return;
        const auto show = [this, job](const CompleteAssignmentResponse& answer) {
            ShowCollected(answer.data, job->id);
        };
        APIHelper::CompleteAssignmentAd(job->assignmentId, WhenDone(this, show));
    });
}

void SceneAssignment::ShowCollected(const CompleteAssignmentData& collected, int loggedId) {
    RoomScreens::ShowReward(collected);
    EventUtils::RecordTask(kCompleted);
    HMGameLog::LogEvent(HMGameLogCode::complete_assignment, {{"assignment_id", loggedId}});
    // Drawn last, so that the finished job leaves the list or shows its new state.
    ShowListAssignments(/*reroll*/ false);
}

void SceneAssignment::ResetMission() {
    const auto show = [this](const ResetAllAssignmentResponse&) {
        ShowListAssignments(/*reroll*/ true);
        QuickPresses::Renew();
    };
    List<int> draw = GetListRandomAssignment();
    // One job that isn't listed yet is enough to keep a draw: with 1 and 2 on the board, {1, 2} is
    // drawn again and {1, 3} is kept. After the first draw and five more, the last one is sent
    // even if it brings nothing new, so the loop can't run on when the board already holds
    // everything.
    for (int i = 0; i < kRedraws && std::ranges::all_of(draw, IsListed); i++) draw = GetListRandomAssignment();
    APIHelper::ResetAllAssignment(draw, WhenDone(this, show).Behind("Loading"));
}
