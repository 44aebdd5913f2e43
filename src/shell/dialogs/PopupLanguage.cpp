/*
 * Fills a list with one button per enabled language each time it opens. A press hands the language
 * code to OnClickActionButton, which saves it, announces the change and closes the dialog.
 */
#include "shell/dialogs/PopupLanguage.h"

#include "data/facade/Config.h"
#include "data/tuning/StartupTuning.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/remote/MyFirebase.h"

REFLECT_COMPONENT(PopupLanguage, PopupBase, FIELDS(listHolder, prefab_actionButton), METHODS())

void PopupLanguage::Show() {
    ActionButtonEvent chosen;
    chosen.Add(this, &PopupLanguage::OnClickActionButton);
    // Removes the buttons of an earlier opening, which would otherwise be listed twice.
    MyUtils::RemoveAllChildrenObject(*listHolder);
    for (const Text& code : MyFirebase::GetEnableLanguages()) {
        ActionButton* button = MyUtils::AddCell(prefab_actionButton, *listHolder);
        button->SetAction(code, DBHelper::GetConfigString(Tuning::LANG_NAME.Of(code)));
        button->buttonAction = chosen;
    }
    PopupBase::Show();
}

void PopupLanguage::OnClickActionButton(const Text& code) {
    GamePlayerPrefs::SaveLocalize(code);
    // Posted after the save, so that listeners who look up the language find the new one.
    Notifications::Post(GameEvent::EVENT_LOCALIZE_CHANGE, {}, this);
    RemovePopup();
}
