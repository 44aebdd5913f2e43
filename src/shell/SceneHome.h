#pragma once
#include "engine/figures/Skeleton.h"
#include "engine/ui/UI.h"
#include "framework/MyScene.h"

class RoomController;

// The menu between missions: the rooms of the base, the way to the missions, and what waits for the player.
class SceneHome : public MyScene {
    COMPONENT(SceneHome)
public:
    static inline bool show_ads_open = false; // the game has just been opened, and that calls for an ad
    static inline Text FROM_SCENE = ""; // the screen that the player comes back from says so

    List<Ref<RoomController>> listRooms;
    Ref<Skeleton> heroFigure;
    Ref<Label> txtHeroName;
    Ref<Object> btnEvent, btnMail;

    static bool HasHomeNoti(); // something waits here

protected:
    void OnStart() override;

private:
    void LoadRooms();
    void UpgradeRoom(int roomId);
    void CompleteUpgradeRoom(int roomId, const Text& type);
    void ShowRoomAgain(int roomId);
    void ShowHero();
    void ShowButtons();
    void TriggerTutorial();
    static void TellServices();
    void ClickRoom(int roomId);
    void OnClickAct();
    void clickEvent();
    void NotBuilt();
};
