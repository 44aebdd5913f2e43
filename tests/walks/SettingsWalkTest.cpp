/*
 * Walks through the settings and the dialogs near them: language and feedback are reached by
 * clicks, rating and terms by calling their dialogs directly.
 */
#include "shell/dialogs/PopupRate.h"
#include "shell/startup/PopupTerm.h"
#include "walks/ScreenWalk.h"

WALK(Settings, "PopupSettings", "PopupLanguage", "PopupFeedback", "PopupRate", "PopupTerm") {
    Visit("Home", "SceneHome");
    Open("btnSetting", "PopupSettings");
    Finger::Click("m_BtnLocalize");
    Glance("PopupLanguage");
    Finger::Click("m_BtnFeedback");
    Glance("PopupFeedback");
    Press("Close");
    PopupRate::getInstance()->ShowRate(kNothing);
    Glance("PopupRate");
    PopupTerm::getInstance()->Show();
    Glance("PopupTerm");
}
