/*
 * Walks Home with its header, a toast, a message box and the info dialog of each medal the player
 * has a model for.
 */
#include "data/facade/Ranks.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/dialogs/Toast.h"
#include "framework/text/LanguageUtils.h"
#include "shell/dialogs/InfoPopups.h"
#include "walks/ScreenWalk.h"

using LanguageUtils::GetLocalizeShort;

WALK(Home, "SceneHome", "UIHeader", "Toast", "PopupMessage", "PopupMedalInfo") {
    Visit("Home", "SceneHome");
    Look("UIHeader", 0);
    Toast::getInstance()->ShowComingShoon();
    // A toast goes away by itself, so it is looked at soon.
    Look("Toast", 0.4);
    Open("btnRoomequipmentUpgrade", "SceneHome");
    PopupMessage::Show("", GetLocalizeShort("coming_soon"), GetLocalizeShort("ok"), [] {});
    Look("PopupMessage", 0.5);
    // The button is found by the same translated text that was passed to Show.
    Press(GetLocalizeShort("ok"));
    for (const PlayerMedalModel& medal : DBHelper::GetPlayerMedalModels()) {
        PopupMedalInfo::getInstance()->Show(medal);
        Glance("PopupMedalInfo", 0.5);
    }
}
