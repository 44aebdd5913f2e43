#include "hero_screens/room/PopupPowerUp.h"

#include "engine/core/UnlessGone.h"
#include "engine/templates/Templates.h"
#include "engine/tween/Tween.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Number.h"
#include "framework/objects/Pooling.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/TextUtils.h"
#include "hero_screens/skills/PopupSkillDetail.h"

REFLECT_COMPONENT(PopupPowerUp, Component, FIELDS(txtPower, txtDiff, valueHolder, m_SmallAnim, logoAnim),
                  METHODS(HideMe))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<PopupPowerUp>, Templates::Frame::Overlay, 110);

static constexpr char kTemplate[] = "UI/Equipment/PopupPowerUp";

void PopupPowerUp::InitPool() {
    constexpr int kReady = 5;
    std::array<Object*, kReady> popups{};
    for (Object*& popup : popups) popup = Pooling::Instance()->SpawnObject(kTemplate, /*isEnable*/ false);
    for (Object* popup : popups) Pooling::Instance()->ReturnImmediately(kTemplate, popup);
}

void PopupPowerUp::Show(float power, float diff, bool showLogoAnim) {
    constexpr float kAboveDialog = 88;
    SoundConfig::PlaySoundPowerUp();
    auto* popup = Pooling::Instance()->SpawnObject(kTemplate)->GetComponent<PopupPowerUp>();
    const bool isSkillOpen = Object::FindOfType<PopupSkillDetail>(); // its name stands where the power is else shown
    UIRect::Of(*popup->GetObject()).SetAnchored({0, isSkillOpen ? kAboveDialog : 0});
    popup->ShowValues(power, diff);
    popup->ShowLogo(showLogoAnim);
}

void PopupPowerUp::HideMe() { Pooling::Instance()->ReturnImmediately(kTemplate, GetObject()); }

void PopupPowerUp::ShowLogo(bool isShown) {
    constexpr float kStay = 1;
    logoAnim->SetActive(isShown);
    if (isShown)
        logoAnim->ShowAnim("appear_level_up_hero", UnlessGone(this, &PopupPowerUp::HideMe));
    else
        CallLater(&PopupPowerUp::HideMe, kStay);
}

void PopupPowerUp::ShowValues(float power, float diff) {
    constexpr float kFrom = 2.5f, kPulse = 0.2f;
    const auto text = [](float value) { return ToText(FloatValueRound::roundValue(value, 2)); };
    m_SmallAnim->SetActive(diff > 0);
    txtPower->SetText(text(power));
    txtDiff->SetText((diff > 0 ? "+" : "") + text(diff));
    txtDiff->SetColor(Theme::ColorOf(diff < 0 ? "bad" : "good"));
    valueHolder->SetLocalScale(kFrom);
    Tween::On(valueHolder.Get()).Scale(1, kPulse).RealTime();
}
