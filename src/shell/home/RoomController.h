#pragma once
#include "engine/ui/UI.h"

class FillBar;
class Skeleton;
struct DBGameData;
struct DBPlayerRoom;
struct DBRoomConfig;

// A room's tile on the home screen: what it is, its level or its lock, and the next level being built.
class RoomController : public Component {
    COMPONENT(RoomController)
public:
    int roomId = 0; // HomeRoom
    Ref<FillBar> fillBar;
    Ref<Button> btnUpgrade, btnWatchAds, btnComplete;
    std::function<void(int roomId)> ClickUpgradeRoom, ClickRoom, ClickBuild;
    std::function<void(int roomId, const Text& openType)> ClickCompleteUpgradeRoom;

    void LoadRoomData();
    void updateTime();
    void CheckJobOnRoom();
    void ShowNotice(bool on);
    void UpdateText();
    void Celebrate(); // its build has just been finished

    void OnClickRoom();
    void OnClickBuild(); // its bar
    void OnClickUpgrade();
    void OnclickRuby() { Finish("ruby"); }
    void OnclickAds() { Finish("ads"); }
    void OnClickComplete() { Finish("normal"); }

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void OnLocalizeChange() { LoadRoomData(); }
    void RefreshLater();
    void ShowLock(const DBPlayerRoom& room, const DBRoomConfig& config);
    void ShowPrice(const DBPlayerRoom& room, const DBRoomConfig& config, const DBGameData& save);
    void ShowCompletion(const Text& animation);
    void Finish(const Text& openType);

    Ref<Label> txtRoomName, txtLevel, txtRequireLevel, txtUpgrade, txtGold, txtRuby, txtAds;
    Ref<Object> lockLayer;
    Ref<Button> btnRuby;
    Ref<Skeleton> roomAnim, animComplete;
    Color colorLock;
};
