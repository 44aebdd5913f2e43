#pragma once
#include "engine/ui/UI.h"

struct DBGameData;
struct DBPlayerRoom;
struct DBRoomConfig;

// A room's tile on the home screen: what it is, its level, and the next one being built. A locked room explains itself.
class RoomController : public Component {
    COMPONENT(RoomController)
public:
    int roomId = 0; // HomeRoom
    Ref<Label> txtRoomName, txtRequireLevel, txtGold, txtRuby, txtTime;
    Ref<Image> roomIcon, fillBar;
    Ref<Object> lockLayer, notice;
    Ref<Button> btnUpgrade, btnRuby, btnComplete;
    std::function<void(int roomId)> ClickUpgradeRoom, ClickRoom;
    std::function<void(int roomId, const Text& openType)> ClickCompleteUpgradeRoom;

    void LoadRoomData();
    void OnClickRoom();
    void OnClickUpgrade();
    void OnclickRuby();
    void OnClickComplete();

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void OnLocalizeChange() { LoadRoomData(); }
    void RefreshLater();
    void ShowLevel(const DBPlayerRoom& room, const DBRoomConfig& config);
    void ShowBuild(const DBPlayerRoom& room, const DBRoomConfig& config);
    void ShowPrice(const DBPlayerRoom& room, const DBRoomConfig& config, int playerLevel);
};
