/*
 * Fills a small tip box and shows it, either for three seconds or until Hide is called.
 */
#include "hero_screens/skills/SkillDesc.h"

#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(SkillDesc, Component, FIELDS(txtSkillDesc), METHODS(Hide))

void SkillDesc::ShowSkill(const HeroSkill& skill) {
    constexpr float kStay = 3;
    Show("<color=#ffe8a4>" + LanguageUtils::GetLocalizeShort(skill.m_Name) +
         "</color>: " + LanguageUtils::GetLocalizeShort(skill.m_Desc));
    // Must follow Show, which cancels pending hides and would drop this one too.
    CallLater(&SkillDesc::Hide, kStay);
}
void SkillDesc::ShowText(const Text& key) { Show(LanguageUtils::GetLocalizeShort(key)); }

void SkillDesc::Show(const Text& text) {
    // A hide left over from an earlier skill would otherwise close the new tip too soon.
    CancelCalls(&SkillDesc::Hide);
    txtSkillDesc->SetText(text);
    SetActive(true);
}
