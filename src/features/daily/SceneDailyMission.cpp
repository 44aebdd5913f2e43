/*
 * Runs the daily mission scene: it lists the missions by state, counts down to the end of the
 * period and carries out claims, passes and resets. LoadMissions rebuilds all cells and ties their
 * callbacks to the frame they were drawn for. Each action first goes through IsStill, which turns
 * it down and redraws the list when frame or state no longer fits. Claims and passes both end in
 * OnClaimed. UpdateTime loads the list anew, with new random items, when the period changes.
 */
#include "features/daily/SceneDailyMission.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/TaskOperations.h"
#include "data/facade/Rooms.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "features/RoomScreens.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdMediationMgr.h"
#include "services/ads/AdUtils.h"
#include "shell/header/UIHeader.h"

REFLECT_COMPONENT(SceneDailyMission, MyScene, FIELDS(m_GridMissions, m_PrefabMissionItem, txtTime), METHODS(UpdateTime))

using namespace DailyMissionUtils;
using GamePlayerPrefs::PREF_LAST_DAILY_MISSION_RESET;

bool SceneDailyMission::CanDoDailyMisison() {
    return DBHelper::IsRoomBuilt(HomeRoom::DailyMission) && CheckCanNoticeMisison();
}

// With all missions finished, next is handed on to the recording call; otherwise it runs at once,
// and may be empty.
void SceneDailyMission::CheckDoneAllMission(const std::function<void()>& next) {
    if (CheckFinishAllMission()) return RecordFinishAllDailyMission(next);
    if (next) next();
}

Rows<DBDailyMission> SceneDailyMission::GetListDailyMisisonWithOrder() {
    const Text frame = GetCurrentDailyFrame();
    // The multimap sorts by the order in which State declares its values. Missions of equal state
    // keep the order of GetCurrentMissions, as a multimap inserts equal keys behind one another.
    std::multimap<State, Row<DBDailyMission>> byState;
    for (const auto& mission : GetCurrentMissions()) byState.emplace(GetState(*mission, frame), mission);
    auto ordered = Rows<DBDailyMission>::Empty();
    for (const auto& [state, mission] : byState) ordered.Add(mission);
    return ordered;
}

void SceneDailyMission::OnStart() {
    MyScene::OnStart();
    RoomScreens::ShowHeader(LanguageUtils::GetLocalizeString("daily_mission", "Daily Mission"), "dailymission");
    // Set before UpdateTime, whose first run would otherwise see a changed frame and load the
    // list, only for it to be loaded again below.
    m_Frame = GetCurrentDailyFrame();
    UpdateTime();
    LoadMissions(/*reroll*/ GamePlayerPrefs::GetString(PREF_LAST_DAILY_MISSION_RESET) != m_Frame);
    AdMediationMgr::CheckReloadRewardVideo();
    RoomScreens::GreetFirstVisit(HomeRoom::DailyMission);
}

void SceneDailyMission::UpdateTime() {
    // Books its next run before anything else, so the early return below does not stop the
    // countdown.
    CallLater(&SceneDailyMission::UpdateTime, 1);
    const TimeFrame frame = GetTimeFrame();
    txtTime->SetText(ToUpper(LanguageUtils::GetLocalizeString("daily_mission_reset", "DAILY MISSION RESET IN:")) + " " +
                     MyUtils::FormatTimeSeconds(ToInt(frame.end - Time::UtcNow())));
    // The exchange keeps the new key and returns the old one, so the list is loaded once per
    // change of period.
    if (std::exchange(m_Frame, frame.key) == frame.key) return;
    GamePlayerPrefs::SetString(PREF_LAST_DAILY_MISSION_RESET, frame.key);
    LoadMissions(/*reroll*/ true);
}

void SceneDailyMission::LoadMissions(bool reroll) {
    UIHeader::getInstance()->UpdateUI();
    const Text frame = GetCurrentDailyFrame();
    const auto missions = GetListDailyMisisonWithOrder();
    // Items are also drawn when the cache lacks some for these missions. This comes before the
    // cells are built, so they show the rewards after the draw.
    if (reroll || !CheckRandomCacheExist(missions)) DoRandomItem(missions);
    MyUtils::RemoveAllChildrenObject(*m_GridMissions);
    for (const auto& mission : missions) {
        DailyMissionItem& cell = *MyUtils::AddCell(m_PrefabMissionItem, *m_GridMissions);
        cell.GetObject()->SetName("mission" + std::to_string(mission->dailyMissionId));
        cell.SetDailyMission(mission, frame);
        cell.ActionCompleteDailyMission = [=, this](int id) { Claim(id, frame); };
        cell.ActionPassDailyMission = [=, this](int id, const Text& type) {
            // A ruby pass goes ahead at once with the cell's own frame; only the ad pass waits for
            // a video.
            if (type != "ads") return Pass(id, type, frame);
            // The period may have changed meanwhile; then it pays for the new one's mission.
            AdUtils::AfterVideo(this, "daily_mission_complete_ad",
                                [=, this] { Pass(id, type, GetCurrentDailyFrame()); });
        };
        cell.ActionResetDailyMission = [=, this](int id) {
            // Keeps the frame of the cell, unlike the ad pass: if the period ends during the
            // video, IsStill turns the reset down and redraws the list.
            AdUtils::AfterVideo(this, "daily_mission_reset_ad", [=, this] { Reset(id, frame); });
        };
    }
}

// ---- the buttons

bool SceneDailyMission::IsStill(State state, int missionId, const Text& frame) {
    // Looks the mission up again by its id, since the cell's row may be out of date. It must still
    // exist, belong to the current frame and be in the state that the button stood for. Otherwise
    // the list is redrawn without new items, and the caller must stop.
    const auto mission = GetMission(missionId);
    if (mission && frame == GetCurrentDailyFrame() && GetState(*mission, frame) == state) return true;
    LoadMissions(/*reroll*/ false);
    return false;
}

void SceneDailyMission::Claim(int missionId, const Text& frame) {
    if (!IsStill(State::Claimable, missionId, frame)) return;
    APIHelper::CompleteDailyMission(missionId, WhenDone(this, &SceneDailyMission::OnClaimed).Behind("Loading"));
}

void SceneDailyMission::Pass(int missionId, const Text& passType, const Text& frame) {
    if (!IsStill(State::InProgress, missionId, frame)) return;
    APIHelper::PassDailyMission(missionId, passType, WhenDone(this, &SceneDailyMission::OnClaimed).Behind("Loading"));
}

void SceneDailyMission::OnClaimed(const CompleteDailyMissionResponse& answer) {
    RoomScreens::ShowReward(answer.data);
    // The list is redrawn as the last step, after the finish of all missions has been handed over
    // for recording if this was the last one.
    CheckDoneAllMission([this] { LoadMissions(/*reroll*/ false); });
}

void SceneDailyMission::Reset(int missionId, const Text& frame) {
    if (!IsStill(State::Resettable, missionId, frame)) return;
    const auto reopen = [this, missionId](const ResetDailyMissionResponse&) {
        // Draws new items for this mission alone, then redraws with reroll off so that the other
        // missions keep theirs.
        DoRandomItem(Rows<DBDailyMission>{GetMission(missionId)});
        LoadMissions(/*reroll*/ false);
    };
    APIHelper::ResetDailyMission(missionId, WhenDone(this, reopen).Behind("Loading"));
}
