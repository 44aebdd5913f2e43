/*
 * Writes labels in the current language when they are enabled, and again on each
 * EVENT_LOCALIZE_CHANGE until they are disabled. LocalizeText looks up a key that was set on it,
 * while FixedWords takes the label's first words as the key and keeps in m_Shown what it last
 * wrote.
 */
#include "shell/widgets/LocalizeText.h"

#include "engine/core/Make.h"
#include "engine/core/Notifications.h"
#include "engine/templates/Templates.h"
#include "engine/values/Case.h"
#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(LocalizeText, Component, FIELDS(name_code, isCap), METHODS(OnLocalizeChange))
REFLECT_COMPONENT(FixedWords, LocalizeText, FIELDS(m_Shown), METHODS())
static const Templates::RegisterForWords s_Everywhere(reflect::recordOf<FixedWords>);

void LocalizeText::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_LOCALIZE_CHANGE);
    OnLocalizeChange();
}
void LocalizeText::OnDisable() { Notifications::Leave(this); }

void LocalizeText::OnLocalizeChange() {
    Label* label = GetComponent<Label>();
    const Text text = LanguageUtils::GetLocalizeString(name_code, label->GetText());
    label->SetText(isCap ? ToUpper(text) : text);
}

void FixedWords::OnCreate() {
    if (name_code.empty()) name_code = m_Shown = Need<Label>(*this).GetText();
}

void FixedWords::OnLocalizeChange() {
    Label* label = GetComponent<Label>();
    // A text other than m_Shown was put there by code, so it must not be overwritten with the old
    // words.
    if (label->GetText() != m_Shown) return;
    const Text translated = LanguageUtils::GetLocalizeString(name_code, ""); // numbers and names have none
    // Without a translation the key itself is shown, not the words of the language before.
    m_Shown = translated.empty() ? name_code : translated;
    label->SetText(m_Shown);
}
