#include "shell/home/RoomController.h"

#include "data/facade/Account.h"
#include "data/facade/Rooms.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/assignments/AssignmentUtils.h"
#include "economy/craft/CraftUtils.h"
#include "economy/heroes/HeroNotices.h"
#include "economy/rooms/RoomRules.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/Case.h"
#include "features/daily/SceneDailyMission.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "shell/widgets/FillBar.h"
#include "shell/widgets/PriceLabel.h"
#include "shop/chests/SceneChest.h"

REFLECT_COMPONENT(RoomController, Component,
                  FIELDS(roomId, txtRoomName, txtLevel, txtRequireLevel, txtUpgrade, txtGold, txtRuby, txtAds, fillBar,
                         lockLayer, btnUpgrade, btnRuby, btnWatchAds, btnComplete, roomAnim, animComplete, colorLock),
                  METHODS(OnClickRoom, OnClickBuild, OnClickUpgrade, OnclickRuby, OnclickAds, OnClickComplete,
                          OnLocalizeChange, RefreshLater))

namespace {

constexpr float kFirstRefresh = 1, kBetweenRefreshes = 60, kCelebrates = 0.9f;

constexpr struct RoomJob {
    HomeRoom room;
    bool (*isWaiting)();
} kJobs[] = {
    {HomeRoom::Chest, SceneChest::CanOpenChest},
    {HomeRoom::Equipment, HeroUtils::ShouldNoticeHeroRoom},
    {HomeRoom::Craft, CraftUtils::HavePendingComplete},
    {HomeRoom::DailyMission, SceneDailyMission::CanDoDailyMisison},
    {HomeRoom::Assignment, AssignmentUtils::HavePendingAssignment},
    {HomeRoom::Pvp, ArenaUtils::ShouldNoticeArena},
};

void ShowPriceOrFree(Label& label, const Price& price) {
    PriceLabel::Show(label, price);
    if (price.IsFree()) label.SetText(LanguageUtils::Caption("free"));
}

}

void RoomController::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_LOCALIZE_CHANGE); }
void RoomController::OnDisable() { Notifications::Leave(this); }
void RoomController::OnStart() { CallLater(&RoomController::RefreshLater, kFirstRefresh); }
void RoomController::RefreshLater() {
    CallLater(&RoomController::RefreshLater, kBetweenRefreshes);
    updateTime();
    CheckJobOnRoom(); // a craft may end while the player waits at home
}

// ---- what it shows

void RoomController::LoadRoomData() {
    const auto config = DBHelper::GetRoomConfigById(roomId);
    const auto save = DBHelper::GetGameData();
    if (!config || !save) return;
    const auto room = DBHelper::GetPlayerRoom(roomId);
    UpdateText();
    roomAnim->SetFigure("room_" + config->room_name + " room_inventory");
    roomAnim->PlayLoop("loop");
    btnRuby->GetObject()->SetName("btnRubyUnlock" + config->room_name); // tutorials point at them
    btnUpgrade->GetObject()->SetName("btnRoom" + config->room_name + "Upgrade");
    ShowLock(*room, *config);
    ShowPrice(*room, *config, *save);
    updateTime();
    CheckJobOnRoom();
}

void RoomController::UpdateText() {
    if (const auto config = DBHelper::GetRoomConfigById(roomId))
        txtRoomName->SetText(ToUpper(LanguageUtils::GetLocalizeString(config->room_name, config->room_name)));
}

void RoomController::ShowLock(const DBPlayerRoom& room, const DBRoomConfig& config) {
    const bool isLocked = RoomRules::IsLocked(room, config), isUntouched = isLocked && !room.is_upgrading;
    lockLayer->SetActive(isLocked);
    roomAnim->m_Color = isUntouched ? colorLock : Color();
    txtRequireLevel->SetActive(isUntouched && DBHelper::GetGameData()->level < config.unlock_level);
    txtRequireLevel->SetText(LanguageUtils::GetLocalizeString("require_level", "Require Level") + " " +
                             std::to_string(config.unlock_level));
    txtLevel->SetActive(room.level > 0 && config.can_upgrade && !room.is_upgrading);
    txtLevel->SetText(LanguageUtils::GetLocalizeString("level", "Level") + " " + std::to_string(room.level));
}

void RoomController::ShowPrice(const DBPlayerRoom& room, const DBRoomConfig& config, const DBGameData& save) {
    const bool isLocked = RoomRules::IsLocked(room, config);
    const bool isOffered = (isLocked || config.can_upgrade) && RoomRules::CanUpgrade(room, config, save.level);
    const Price price = Price::Gold(RoomRules::GetGoldUpgrade(room, config));
    btnUpgrade->SetActive(isOffered);
    txtUpgrade->SetText(LanguageUtils::Caption(isLocked ? "unlock" : "upgrade"));
    ShowPriceOrFree(*txtGold, price);
    if (isOffered && isLocked && config.room_name == "chest" && price.CanPay())
        TutorialTrigger::Trigger("unlock_room_chest");
}

void RoomController::updateTime() {
    const auto config = DBHelper::GetRoomConfigById(roomId);
    if (!config) return;
    const auto room = DBHelper::GetPlayerRoom(roomId);
    const TimedJob build = room->is_upgrading ? RoomRules::GetBuild(*room, *config) : TimedJob();
    const bool isDone = room->is_upgrading && build.IsDone(), isRunning = room->is_upgrading && !isDone;
    animComplete->SetActive(false);
    fillBar->SetActive(room->is_upgrading);
    btnRuby->SetActive(isRunning);
    btnWatchAds->SetActive(isRunning && config->watch_ads);
    btnComplete->SetActive(isDone);
    if (!room->is_upgrading) return;
    fillBar->SetValue(
        static_cast<float>(build.passed), static_cast<float>(build.minutes),
        MyUtils::FormatTimeDayOrHour(ToInt(build.passed)) + "/" + MyUtils::FormatTimeDayOrHour(build.minutes));
    txtAds->SetText("-" + MyUtils::FormatTimeMinutes(build.adCut));
    ShowPriceOrFree(*txtRuby, Price::Ruby(build.ruby));
    if (isDone) ShowCompletion("unlock_room");
}

void RoomController::CheckJobOnRoom() {
    const auto job = std::ranges::find(kJobs, static_cast<HomeRoom>(roomId), &RoomJob::room);
    ShowNotice(job != std::end(kJobs) && DBHelper::IsRoomBuilt(job->room) && job->isWaiting());
}
void RoomController::ShowNotice(bool on) { MyUtils::ShowNoticeOnObject(GetObject(), on); }

void RoomController::Celebrate() {
    SoundConfig::BuildDone();
    ShowCompletion("open_room");
    CallLater(&RoomController::updateTime, kCelebrates); // takes the stars away
}

void RoomController::ShowCompletion(const Text& animation) {
    animComplete->SetActive(true);
    animComplete->SetAnimation(0, animation, true).mixSeconds = 0;
}

// ---- its buttons

void RoomController::OnClickRoom() {
    if (ClickRoom) ClickRoom(roomId);
}
void RoomController::OnClickBuild() {
    if (ClickBuild) ClickBuild(roomId);
}
void RoomController::OnClickUpgrade() {
    if (ClickUpgradeRoom) ClickUpgradeRoom(roomId);
}
void RoomController::Finish(const Text& openType) {
    if (ClickCompleteUpgradeRoom) ClickCompleteUpgradeRoom(roomId, openType);
}
