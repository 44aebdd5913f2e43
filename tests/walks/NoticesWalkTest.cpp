/*
 * Shows the error, update and message dialogs and the two tutorial masks over Home, which must be
 * loaded first because both masks point at its shop button.
 */
#include "backend/api/ErrorMgr.h"
#include "framework/dialogs/MyPopup.h"
#include "framework/dialogs/PopupUpdate.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/PopupTutorialMask.h"
#include "framework/tutorial/PopupTutorialMask2.h"
#include "walks/ScreenWalk.h"

using LanguageUtils::GetLocalizeShort;

WALK(Notices, "PopupError", "PopupUpdate", "MyPopup", "PopupTutorialMask", "PopupTutorialMask2") {
    Visit("Home", "SceneHome");
    const Text message = GetLocalizeShort("download_resource_fail"), retry = GetLocalizeShort("retry");
    ErrorMgr::ShowWithRetry(nullptr, kNothing, kNothing);
    Glance("PopupError");
    PopupUpdate::Show2Btns(message, retry, kNothing, retry, kNothing);
    Glance("PopupUpdate");
    MyPopup::getInstance()->ShowPopupMsg(GetLocalizeShort("notice"), message, retry, kNothing, retry, kNothing);
    Look("MyPopup");
    // Glance closes a dialog through its PopupBase; this one is closed by its own HidePopup
    // instead.
    MyPopup::getInstance()->HidePopup();
    PopupTutorialMask::getInstance()->ShowDelay("btnShop", /*canSkip*/ true);
    // The masks appear after a delay, hence the long wait of 6.
    Glance("PopupTutorialMask", 6);
    PopupTutorialMask2::getInstance()->ShowDelay("btnShop", /*canSkip*/ true, message);
    Glance("PopupTutorialMask2", 6);
}
