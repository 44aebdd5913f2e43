#pragma once
#include "engine/ui/UI.h"

// A room's tile on the home screen. A locked one explains itself.
class RoomController : public Component {
    COMPONENT(RoomController)
public:
    int roomId = 0; // HomeRoom
    Ref<Label> txtRoomName, txtRequireLevel;
    Ref<Image> roomIcon;
    Ref<Object> lockLayer, notice;
    std::function<void(int roomId)> ClickRoom;

    void LoadRoomData();
    void CheckJobOnRoom();
    bool IsLocked() const; // until it is built
    void OnClickRoom();

private:
    void OnLocalizeChange() { LoadRoomData(); }
    void OnEnable() override;
    void OnDisable() override;
};
