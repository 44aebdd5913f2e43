/*
 * Draws one daily mission and passes its buttons' clicks to the owner's callbacks. SetDailyMission
 * stores the row, works out the mission's state for the given frame and then draws the task, the
 * reward and the buttons. The state alone decides whether the reward counts as taken, and with the
 * row's settings it decides which buttons appear. The detail panel reuses all of this with the
 * current frame and a longer description.
 */
#include "features/daily/DailyMissionItem.h"

#include "data/facade/Account.h"
#include "data/facade/DailyFeatures.h"
#include "economy/rooms/RoomRules.h"
#include "engine/values/Case.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/SceneEquipment.h"
#include "shell/widgets/PriceLabel.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(DailyMissionItem, Component,
                  FIELDS(txtName, txtDesc, txtRuby, bg, m_ImgTask, m_ImgProgress, rewardsList, m_ClaimedMark,
                         btnReceive, btnRuby, btnAds, btnReset, btnGoto, title_color_normal, title_color_claimed),
                  METHODS(ClickReceive, ClickRuby, ClickAds, ClickReset, ClickGoto))
REFLECT_COMPONENT(PanelDailyMissionDetail, DailyMissionItem, FIELDS(), METHODS())

using DailyMissionUtils::State;

// The arena needs its room built, while the craft and assignment scenes only need theirs unlocked.
// Any other scene name will do, and an empty one means there is nowhere to go.
static bool CanGoTo(const Text& scene) {
    if (scene == SceneConfig::SCENE_ARENA) return DBHelper::IsRoomBuilt(HomeRoom::Pvp);
    if (scene == SceneConfig::SCENE_CRAFT) return !RoomRules::IsLocked(HomeRoom::Craft);
    if (scene == SceneConfig::SCENE_ASSIGNMENT) return !RoomRules::IsLocked(HomeRoom::Assignment);
    return !scene.empty();
}

void DailyMissionItem::SetDailyMission(const Row<DBDailyMission>& mission, const Text& frame) {
    // Stored first, since the three Show methods read the mission from here.
    m_Mission = mission;
    const State state = DailyMissionUtils::GetState(*mission, frame);
    ShowTask(frame);
    ShowReward(/*isClaimed*/ state == State::Resettable || state == State::Finished);
    ShowButtons(state);
}

// The action is split at each underscore: the first piece is left out and the rest fill the gaps
// in the localized format. An action "a_b_c" gives the values "b" and "c". There must be at least
// one piece, or begin() + 1 would go past the end.
Text DailyMissionItem::Describe(const DBDailyMissionTask& task) const {
    const auto parts = Pieces(task.action, '_');
    const std::vector<Text> values(parts.begin() + 1, parts.end());
    return ToUpper(MyUtils::FillText(LanguageUtils::GetLocalizeShort(task.format), values));
}

// Only the mission's first task is shown. Without tasks the description is empty and the name
// carries no count.
void DailyMissionItem::ShowTask(const Text& frame) {
    const auto tasks = DBHelper::GetListDailyMissionTasks(m_Mission->dailyMissionId);
    txtDesc->SetText(tasks.empty() ? "" : Describe(*tasks[0]));
    txtName->SetText(LanguageUtils::GetLocalizeShort(m_Mission->name));
    if (tasks.empty()) return;

    const DBDailyMissionTask& task = *tasks[0];
    const auto own = DBHelper::GetPlayerDailyMission(m_Mission->dailyMissionId, frame);
    const auto counters = DBHelper::GetListPlayerDailyMissionTasks(frame);
    // Counts back from what remains: a count of 5 with 2 remaining gives 3, shown as "(3/5)" with
    // the bar at 0.6.
    const int done = task.count - DailyMissionUtils::CheckCompleteTask(task, counters, own->reset_count).remaining;
    txtName->SetText(txtName->GetText() + " (" + std::to_string(done) + "/" + std::to_string(task.count) + ")");
    // A mission marked complete gets a full bar whatever its counters say. The test for a count of
    // 0 or less also keeps the division from running on zero.
    m_ImgProgress->SetFill(own->complete || task.count <= 0 ? 1 : float(done) / float(task.count));
    // The action's first piece names the picture; if none loads, the present one stays.
    if (const auto picture = Picture::Load("Images/DailyMission/" + Pieces(task.action, '_')[0]))
        m_ImgTask->SetPicture(picture);
}

void DailyMissionItem::ShowReward(bool isClaimed) {
    bg->SetPicture(
        GameUtils::LoadImageAt(isClaimed ? "Images/UI/bg_dailymission_claimed" : "Images/UI/bg_dailymission_normal"));
    txtName->SetColor(isClaimed ? title_color_claimed : title_color_normal);
    m_ClaimedMark->SetActive(isClaimed);
    rewardsList->SetActive(!isClaimed);
    // Rewards depend on the player's level, so a saved game must exist here.
    if (!isClaimed)
        OfferMgr::Show(DailyMissionUtils::GetRewards(*m_Mission, DBHelper::GetGameData()->level), *rewardsList);
}

// An open mission offers a video or a ruby price, never both: watch_ads wins, and a price of 0
// shows no ruby button. The way to the scene may stand beside either. A finished mission shows
// none of the five buttons.
void DailyMissionItem::ShowButtons(State state) {
    const bool isOpen = state == State::InProgress;
    btnReceive->SetActive(state == State::Claimable);
    btnRuby->SetActive(isOpen && m_Mission->ruby > 0 && !m_Mission->watch_ads);
    btnAds->SetActive(isOpen && m_Mission->watch_ads);
    btnGoto->SetActive(isOpen && CanGoTo(m_Mission->go_to));
    btnReset->SetActive(state == State::Resettable);
    PriceLabel::Show(*txtRuby, Price::Ruby(m_Mission->ruby));
}

// Each callback is tested before use, so a cell whose owner set none ignores the click.
void DailyMissionItem::ClickReceive() {
    if (ActionCompleteDailyMission) ActionCompleteDailyMission(m_Mission->dailyMissionId);
}
void DailyMissionItem::Pass(const Text& passType) {
    if (ActionPassDailyMission) ActionPassDailyMission(m_Mission->dailyMissionId, passType);
}
void DailyMissionItem::ClickReset() {
    if (ActionResetDailyMission) ActionResetDailyMission(m_Mission->dailyMissionId);
}
void DailyMissionItem::ClickGoto() {
    // A static flag, so it outlives the change of scene and has to be cleared before the load.
    SceneEquipment::SHOW_MISSION = false;
    SceneConfig::LoadScene(m_Mission->go_to);
}

void PanelDailyMissionDetail::SetDailyMission(const Row<DBDailyMission>& mission) {
    DailyMissionItem::SetDailyMission(mission, DailyMissionUtils::GetCurrentDailyFrame());
}

// ShowTask reaches this through the virtual call. The base has already put its text in upper case,
// so the added "x" stays small, as in "... x5".
Text PanelDailyMissionDetail::Describe(const DBDailyMissionTask& task) const {
    return DailyMissionItem::Describe(task) + " x" + std::to_string(task.count);
}
