/*
 * Sets up the header, starts a room's tutorial trigger and shows rewards, handing each job to the
 * class that owns it.
 */
#include "features/RoomScreens.h"

#include "engine/values/Case.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"

void RoomScreens::ShowHeader(const Text& title, const Text& fromScene) {
    UIHeader& header = *UIHeader::getInstance();
    header.ShowTitle(ToUpper(title));
    // The scene's name is copied into the callback, which may run long after this call has
    // returned.
    header.ShowBtnBack([fromScene] { SceneHome::ReturnFrom(fromScene); });
    header.ShowMoney();
    header.Show();
}

void RoomScreens::GreetFirstVisit(HomeRoom room) { TutorialTrigger::TriggerUnlockRoom(static_cast<int>(room)); }

void RoomScreens::ShowReward(const BaseRewardData& reward) {
    // The callback's answer decides whether the chest popup is checked.
    RewardShower(reward).ShowReward([](bool gotoChest) {
        if (gotoChest) PopupChest::CheckShowPopup();
    });
}
