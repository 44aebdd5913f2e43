/*
 * Writes the translation of name_code into the label on the same object, when enabled, at start
 * and on each language change while enabled.
 */
#include "shell/LocalizeText.h"

#include "engine/core/Notifications.h"
#include "engine/values/Case.h"
#include "framework/LanguageUtils.h"
#include "framework/Notices.h"

REFLECT_COMPONENT(LocalizeText, Component, FIELDS(name_code, isCap), METHODS(OnLocalizeChange))

void LocalizeText::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_LOCALIZE_CHANGE);
    OnLocalizeChange();
}
void LocalizeText::OnDisable() { Notifications::Leave(this); }

void LocalizeText::OnLocalizeChange() {
    Label* label = GetComponent<Label>();
    // The current text doubles as the fallback; isCap upper-cases that too.
    const Text text = LanguageUtils::GetLocalizeString(name_code, label->GetText());
    label->SetText(isCap ? ToUpper(text) : text);
}
