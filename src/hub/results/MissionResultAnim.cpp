/*
 * Shows whether a quest was met or a star earned, with a sign that stays hidden for a delay. Both
 * components work alike: they hide the sign, cancel what was still waiting and schedule AnimOk or
 * AnimFail, which plays an appearance and then a loop. The wording of a quest is made from its
 * type and value by static methods, so it can be had without a component.
 */
#include "hub/results/MissionResultAnim.h"

#include "engine/ui/text/Label.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(MissionResultAnim, Component, FIELDS(txtDesc, animStar), METHODS(AnimOk, AnimFail))
REFLECT_COMPONENT(StarAnim, Component, FIELDS(logoAnim), METHODS(AnimOk, AnimFail))

namespace {

void Play(LogoAnim& sign, const Text& first, const Text& looped) {
    sign.SetActive(true);
    sign.ShowAnimAndRepeat(first, looped);
}

}

void MissionResultAnim::UpdateText(bool isComplete, const Text& type, float value, float delay) {
    UpdateText(isComplete, GetRequirementString(type, value), delay);
}
void MissionResultAnim::UpdateText(bool isComplete, const Text& text, float delay) {
    txtDesc->SetText(text);
    animStar->SetActive(false);
    // Without this, a row filled again during its delay would still get the earlier tick or cross.
    CancelCalls();
    CallLater(isComplete ? &MissionResultAnim::AnimOk : &MissionResultAnim::AnimFail, delay);
}
void MissionResultAnim::AnimOk() { Play(*animStar, "V_appear", "V_idle"); }
void MissionResultAnim::AnimFail() { Play(*animStar, "X_appear", "X_idle"); }

Text MissionResultAnim::GetRequirementString(const Text& type, float value) {
    // The type is compared in lower case, so "HP" and "hp" read the same.
    const std::string kind = ToLower(type);
    using LanguageUtils::GetLocalizeString;
    if (kind == "complete") return GetLocalizeString("mission_requirement_complete", "Complete the mission");
    if (kind == "hp")
        return MyUtils::FillText(GetLocalizeString("mission_requirement_hp", "Save {0} health"),
                                 {GetRequirementValue(type, value)});
    if (kind == "time")
        return MyUtils::FillText(GetLocalizeString("mission_requirement_time", "Complete mission in {0} seconds"),
                                 {GetRequirementValue(type, value)});
    // A type that isn't known is shown as it came.
    return type;
}

Text MissionResultAnim::GetRequirementValue(const Text& type, float value) {
    // Health is a share of one, so 0.5 becomes "50%". Other values are written as they are.
    return ToLower(type) == "hp" ? std::to_string(ToInt(value * 100)) + "%" : ToText(value);
}

void StarAnim::ShowStar(bool isComplete, float delay) {
    logoAnim->SetActive(false);
    CancelCalls();
    CallLater(isComplete ? &StarAnim::AnimOk : &StarAnim::AnimFail, delay);
}
void StarAnim::AnimOk() {
    Play(*logoAnim, "star_ok_appear", "star_ok_idle");
    // Only a lit star has a sound.
    SoundConfig::PlaySoundStarFX();
}
void StarAnim::AnimFail() { Play(*logoAnim, "star_fail_appear", "star_fail_idle"); }
