#include "shell/RoomController.h"

#include "data/facade/Account.h"
#include "data/facade/Rooms.h"
#include "economy/HeroNotices.h"
#include "engine/ui/Theme.h"
#include "engine/values/Case.h"
#include "framework/LanguageUtils.h"
#include "framework/Notices.h"
#include "framework/Toast.h"
#include "shell/HomeRoom.h"

REFLECT_COMPONENT(RoomController, Component, FIELDS(roomId, txtRoomName, txtRequireLevel, roomIcon, lockLayer, notice),
                  METHODS(OnClickRoom, OnLocalizeChange))

static constexpr float kExplains = 1.5f;

static std::string_view IconOf(HomeRoom room) {
    constexpr std::string_view icons[] = {"chest", "people", "bag", "hammer", "list", "flag", "fire", "trophy"};
    return icons[static_cast<int>(room) - 1];
}

void RoomController::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_LOCALIZE_CHANGE); }
void RoomController::OnDisable() { Notifications::Leave(this); }

bool RoomController::IsLocked() const {
    const auto config = DBHelper::GetRoomConfigById(roomId);
    const auto room = DBHelper::GetPlayerRoom(roomId);
    return !config || !room || (room->level <= 0 && config->unlock_level > 0);
}

void RoomController::LoadRoomData() {
    const auto config = DBHelper::GetRoomConfigById(roomId);
    if (!config) return;
    const std::string_view icon = IconOf(static_cast<HomeRoom>(roomId));
    roomIcon->SetPicture("icon/" + std::string(icon));
    roomIcon->SetColor(Theme::IconColor(icon));
    txtRoomName->SetText(ToUpper(LanguageUtils::GetLocalizeString(config->room_name, config->room_name)));
    const Text require = LanguageUtils::GetLocalizeString("require_level", "Require Level");
    txtRequireLevel->SetText(require + " " + std::to_string(config->unlock_level));
    txtRequireLevel->SetActive(IsLocked());
    lockLayer->SetActive(IsLocked());
    CheckJobOnRoom();
}

void RoomController::CheckJobOnRoom() {
    notice->SetActive(roomId == static_cast<int>(HomeRoom::Equipment) && HeroUtils::ShouldNoticeHeroRoom());
}

void RoomController::OnClickRoom() {
    if (!IsLocked()) {
        if (ClickRoom) ClickRoom(roomId);
        return;
    }
    const auto config = DBHelper::GetRoomConfigById(roomId);
    const auto save = DBHelper::GetGameData();
    if (config && save && save->level < config->unlock_level)
        Toast::getInstance()->showToast(LanguageUtils::GetLocalizeShort(config->lock_msg), kExplains);
    else
        Toast::getInstance()->ShowComingShoon(); // rooms can't be built yet
}
