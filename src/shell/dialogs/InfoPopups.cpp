/*
 * Three small dialogs that fill their labels, and for a medal its picture, before they open. The
 * texts of the first two are shown as given, while a medal's description is localized here.
 */
#include "shell/dialogs/InfoPopups.h"

#include "data/models/PlayerMedalModel.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupSmallInfo, PopupBase, FIELDS(txtDesc), METHODS())
REFLECT_COMPONENT(PopupLevelInfo, PopupBase, FIELDS(txtTitle, txtDesc), METHODS())
REFLECT_COMPONENT(PopupMedalInfo, PopupBase, FIELDS(imgMedal, txtName, txtDesc), METHODS())

void PopupSmallInfo::Show(const Text& text) {
    txtDesc->SetText(text);
    // This is PopupBase's Show without arguments, made visible by the using declaration, not a
    // call to itself.
    Show();
}

void PopupLevelInfo::Show(const Text& title, const Text& description) {
    txtTitle->SetText(title);
    txtDesc->SetText(description);
    Show();
}

void PopupMedalInfo::Show(const PlayerMedalModel& medal) {
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(medal.desc));
    imgMedal->SetPicture(GameUtils::LoadImage(medal.name_code, "Images/Medals/" + medal.name_code));
    Show();
}
