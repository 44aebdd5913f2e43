#include "backend/api/WhenDone.h"
#include "backend/operations/RoomOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Rooms.h"
#include "economy/assignments/AssignmentUtils.h"
#include "economy/rooms/RoomRules.h"
#include "features/assignments/SceneAssignment.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/SimpleLog.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/home/PopupRoom.h"
#include "shell/home/RoomController.h"
#include "shell/home/SceneHome.h"

namespace {

constexpr float kLockIsExplained = 1.5f;

void TellOfBuild(const char* event, const DBPlayerRoom& room, const Text& type) {
    SimpleLog::Log("Upgrade room OK");
    UIHeader::getInstance()->UpdateUI();
    HMGameLog::LogRoomEvent(event, room.room_ref_id, room.level, type);
}

}

void SceneHome::LoadRooms() {
    for (const auto& room : listRooms) {
        room->ClickRoom = [this](int roomId) { ClickRoom(roomId); };
        room->ClickUpgradeRoom = [this](int roomId) { UpgradeRoom(roomId); };
        room->ClickBuild = [this](int roomId) { ShowBuild(roomId); };
        room->ClickCompleteUpgradeRoom = [this](int roomId, const Text& type) { CompleteUpgradeRoom(roomId, type); };
        room->LoadRoomData();
    }
}

RoomController* SceneHome::TileOf(int roomId) const {
    const auto tile = std::ranges::find(listRooms, roomId, [](const auto& each) { return each->roomId; });
    return tile == listRooms.end() ? nullptr : tile->Get();
}

void SceneHome::ReloadRoom(int roomId) {
    if (RoomController* tile = TileOf(roomId)) tile->LoadRoomData();
    const auto room = static_cast<HomeRoom>(roomId);
    if (room == HomeRoom::Pvp) PreloadArena();
    if (room == HomeRoom::Assignment)
        AssignmentUtils::ReloadAssignment([] { SimpleLog::Log("reload room assignment"); });
}

void SceneHome::ClickRoom(int roomId) {
    const auto config = DBHelper::GetRoomConfigById(roomId);
    if (!config) return;
    const auto room = DBHelper::GetPlayerRoom(roomId);
    const bool isLocked = RoomRules::IsLocked(*room, *config);
    const bool canBeBuilt = RoomRules::CanUpgrade(*room, *config, DBHelper::GetGameData()->level);
    if (isLocked && (room->is_upgrading || canBeBuilt)) return ShowBuild(roomId);
    if (isLocked)
        return Toast::getInstance()->showToast(LanguageUtils::GetLocalizeShort(config->lock_msg), kLockIsExplained);
    switch (static_cast<HomeRoom>(roomId)) {
        case HomeRoom::Chest:
            return OnClickChest();
        case HomeRoom::Equipment:
            return OnClickEquipment();
        case HomeRoom::Inventory:
            return OnClickInventory();
        case HomeRoom::Craft:
            return OnClickCraft();
        case HomeRoom::DailyMission:
            return ClickDailyMission();
        case HomeRoom::Assignment:
            return SceneAssignment::Open();
        case HomeRoom::Pvp:
            return ClickArena();
        case HomeRoom::Smelter:
            return;
    }
}

// ---- building

void SceneHome::ShowBuild(int roomId) {
    PopupRoom::getInstance()->Show(roomId, [home = Ref(this)](const DBPlayerRoom& room) {
        if (!home) return;
        home->ReloadRoom(room.room_ref_id);
        if (!room.is_upgrading) home->ShowFinishedBuild(room);
    });
}

void SceneHome::UpgradeRoom(int roomId) {
    const auto tell = [](const UpgradeRoomResponse& answer) {
        TellOfBuild(HMGameLogCode::upgrade_room, *answer.data.player_room, "");
    };
    APIHelper::UpgradeRoom(roomId,
                           WhenDone(this, tell)
                               .Behind("Loading")
                               .First([this, roomId] { ReloadRoom(roomId); })
                               .OnBuyGold([this, roomId](BuyGoldResult bought) { OnBuyGoldCallback(roomId, bought); }));
}

void SceneHome::OnBuyGoldCallback(int roomId, BuyGoldResult bought) {
    if (bought == BuyGoldResult::Ruby || bought == BuyGoldResult::Ads) UpgradeRoom(roomId);
}

void SceneHome::CompleteUpgradeRoom(int roomId, const Text& type) {
    if (type != "ads") return FinishBuild(roomId, type);
    AdUtils::AfterVideo(this, "room_complete_ad", [this, roomId] { FinishBuild(roomId, "ads"); });
}

void SceneHome::FinishBuild(int roomId, const Text& type) {
    const auto show = [this, type](const UpgradeRoomResponse& answer) {
        const DBPlayerRoom& room = *answer.data.player_room;
        TellOfBuild(HMGameLogCode::complete_upgrade_room, room, type);
        if (!room.is_upgrading) ShowFinishedBuild(room); // a video may only have shortened it
    };
    APIHelper::CompleteUpgradeRoom(
        roomId, type, WhenDone(this, show).Behind("Loading").First([this, roomId] { ReloadRoom(roomId); }));
}

void SceneHome::ShowFinishedBuild(const DBPlayerRoom& room) {
    if (RoomController* tile = TileOf(room.room_ref_id)) tile->Celebrate();
    if (room.level != 1) return;
    TutorialTrigger::SaveUnlockedRoom(room.room_ref_id);
    if (room.room_ref_id == static_cast<int>(HomeRoom::Chest))
        GamePlayerPrefs::SetDate(GamePlayerPrefs::PREF_TIME_UNLOCK_CHEST, Time::UtcNow().ToLocal());
}
