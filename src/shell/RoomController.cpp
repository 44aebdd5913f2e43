/*
 * Draws one room's tile from its config and the player's save, and passes clicks to callbacks that
 * the owner sets. LoadRoomData is the single way to redraw: the owner, the timer and a language
 * change all go through it. The tile changes no room data itself; SceneHome sends the requests and
 * then calls LoadRoomData again.
 */
#include "shell/RoomController.h"

#include "data/facade/Account.h"
#include "data/facade/Rooms.h"
#include "economy/HeroNotices.h"
#include "economy/RoomRules.h"
#include "engine/ui/Theme.h"
#include "engine/values/Case.h"
#include "framework/DurationTexts.h"
#include "framework/LanguageUtils.h"
#include "framework/Notices.h"
#include "framework/SoundConfig.h"
#include "framework/Toast.h"
#include "shell/HomeRoom.h"
#include "shop/SceneChest.h"

REFLECT_COMPONENT(RoomController, Component,
                  FIELDS(roomId, txtRoomName, txtRequireLevel, txtGold, txtRuby, txtTime, roomIcon, fillBar, lockLayer,
                         notice, btnUpgrade, btnRuby, btnComplete),
                  METHODS(OnClickRoom, OnClickUpgrade, OnclickRuby, OnClickComplete, OnLocalizeChange, RefreshLater))

static constexpr float kExplains = 1.5f, kBetweenRefreshes = 20;

static std::string_view IconOf(HomeRoom room) {
    constexpr std::string_view icons[] = {"chest", "people", "bag", "hammer", "list", "flag", "fire", "trophy"};
    // Room ids start at 1, so 1 gives "chest" and 8 gives "trophy". The list must keep the order
    // of HomeRoom, and only ids 1 to 8 have an entry.
    return icons[static_cast<int>(room) - 1];
}

static bool HasNews(HomeRoom room) {
    if (room == HomeRoom::Chest) return SceneChest::CanOpenChest();
    return room == HomeRoom::Equipment && HeroUtils::ShouldNoticeHeroRoom();
}

void RoomController::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_LOCALIZE_CHANGE); }
void RoomController::OnDisable() { Notifications::Leave(this); }
// Only books the first refresh; the first drawing comes from the owner's call to LoadRoomData.
void RoomController::OnStart() { CallLater(&RoomController::RefreshLater, kBetweenRefreshes); }
void RoomController::RefreshLater() {
    // Each run books the next one, which keeps the build time and the notice moving without any
    // input.
    CallLater(&RoomController::RefreshLater, kBetweenRefreshes);
    LoadRoomData();
}

// ---- what it shows

void RoomController::LoadRoomData() {
    const auto config = DBHelper::GetRoomConfigById(roomId);
    const auto save = DBHelper::GetGameData();
    // Without a config or a save the tile keeps what it last showed.
    if (!config || !save) return;
    const auto room = DBHelper::GetPlayerRoom(roomId);
    const std::string_view icon = IconOf(static_cast<HomeRoom>(roomId));
    roomIcon->SetPicture("icon/" + std::string(icon));
    roomIcon->SetColor(Theme::IconColor(icon));
    txtRoomName->SetText(ToUpper(LanguageUtils::GetLocalizeString(config->room_name, config->room_name)));
    lockLayer->SetActive(RoomRules::IsLocked(*room, *config));
    ShowLevel(*room, *config);
    ShowBuild(*room, *config);
    ShowPrice(*room, *config, save->level);
    // A room at level 0 shows no notice, even if its screen would have news.
    notice->SetActive(room->level > 0 && HasNews(static_cast<HomeRoom>(roomId)));
}

void RoomController::ShowLevel(const DBPlayerRoom& room, const DBRoomConfig& config) {
    const bool isLocked = RoomRules::IsLocked(room, config);
    // A locked room shows the level it requires, an open one its own level. An open room that
    // can't be upgraded hides the line.
    txtRequireLevel->SetActive(isLocked || config.can_upgrade);
    txtRequireLevel->SetText(isLocked ? LanguageUtils::GetLocalizeString("require_level", "Require Level") + " " +
                                            std::to_string(config.unlock_level)
                                      : "Level " + std::to_string(room.level));
}

void RoomController::ShowBuild(const DBPlayerRoom& room, const DBRoomConfig& config) {
    const RoomRules::Build build = RoomRules::GetBuild(room, config);
    // There are three states: no build, a build under way, and a build whose time is up but which
    // still has is_upgrading set. The last one shows only the complete button, until the player
    // collects it.
    const bool isRunning = room.is_upgrading && !build.IsDone();
    fillBar->SetActive(isRunning);
    btnRuby->SetActive(isRunning);
    btnComplete->SetActive(room.is_upgrading && build.IsDone());
    if (!isRunning) return;
    // With 15 of 60 minutes passed, the bar is filled to 0.25 and the text gives the remaining 45.
    fillBar->SetFill(static_cast<float>(build.passed) / static_cast<float>(build.minutes));
    txtTime->SetText(MyUtils::FormatTimeDayOrHour(build.minutes - build.passed));
    // A price of zero or less reads as "free" instead of a number.
    txtRuby->SetText(build.ruby > 0 ? std::to_string(build.ruby) : ToUpper(LanguageUtils::GetLocalizeShort("free")));
}

void RoomController::ShowPrice(const DBPlayerRoom& room, const DBRoomConfig& config, int playerLevel) {
    const int price = RoomRules::GetGoldUpgrade(room, config);
    btnUpgrade->SetActive(RoomRules::CanUpgrade(room, config, playerLevel));
    // Level 0 means that the room isn't built yet, so the first purchase is called an unlock. The
    // text is set even while the button is hidden.
    const Text what = ToUpper(LanguageUtils::GetLocalizeShort(room.level > 0 ? "upgrade" : "unlock"));
    txtGold->SetText(what + "  " + std::to_string(price));
}

// ---- its buttons

void RoomController::OnClickRoom() {
    const auto config = DBHelper::GetRoomConfigById(roomId);
    if (!config) return;
    // A locked room answers with its own message and never reaches the callback.
    if (RoomRules::IsLocked(*DBHelper::GetPlayerRoom(roomId), *config))
        Toast::getInstance()->showToast(LanguageUtils::GetLocalizeShort(config->lock_msg), kExplains);
    else if (ClickRoom)
        ClickRoom(roomId);
}
void RoomController::OnClickUpgrade() {
    if (ClickUpgradeRoom) ClickUpgradeRoom(roomId);
}
void RoomController::OnclickRuby() {
    if (ClickCompleteUpgradeRoom) ClickCompleteUpgradeRoom(roomId, "ruby");
}
void RoomController::OnClickComplete() {
    // Plays on the click, before the outcome of the request is known.
    SoundConfig::BuildDone();
    if (ClickCompleteUpgradeRoom) ClickCompleteUpgradeRoom(roomId, "normal");
}
