#include "shop/ToCome.h"

#include "engine/values/Case.h"
#include "framework/LanguageUtils.h"
#include "framework/PopupMessage.h"
#include "shop/SceneChest.h"

void PopupStamina::Show(const Text& source) {
    if (source == "ui_header" || source == "money_panel") return Toast::getInstance()->ShowComingShoon();
    PopupMessage::Show(
        LanguageUtils::GetLocalizeString("stamina_short", "Not enough stamina. It comes back with time."),
        ToUpper(LanguageUtils::GetLocalizeShort("notice")), "OK");
}

void PopupChest::CheckShowPopup(int) { SceneChest::OpenScene(); }
