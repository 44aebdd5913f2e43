/*
 * Flashes a power value and its change as an overlay that goes away by itself. The static Show
 * takes an instance from the pool, lets ShowValues fill and animate it, and books its return, so
 * callers neither hold nor close it.
 */
#include "hero_screens/PopupPowerUp.h"

#include "engine/resources/Templates.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Theme.h"
#include "engine/values/Number.h"
#include "framework/Pooling.h"
#include "framework/SoundConfig.h"
#include "framework/TextUtils.h"

REFLECT_COMPONENT(PopupPowerUp, Component, FIELDS(txtPower, txtDiff, valueHolder, logoAnim), METHODS())
static const Templates::RegisterFrame s_Frame(reflect::recordOf<PopupPowerUp>, Templates::Frame::Overlay, 110);

static constexpr char kTemplate[] = "UI/Equipment/PopupPowerUp";

void PopupPowerUp::Show(float power, float diff, bool showLogoAnim) {
    constexpr float kStay = 1.2f;
    Object* popup = Pooling::Instance()->SpawnObject(kTemplate);
    popup->GetComponent<PopupPowerUp>()->ShowValues(power, diff, showLogoAnim);
    Pooling::Instance()->ReturnObject(kTemplate, popup, kStay);
    SoundConfig::PlaySoundPowerUp();
}

void PopupPowerUp::ShowValues(float power, float diff, bool showLogoAnim) {
    constexpr float kFrom = 2.5f, kPulse = 0.2f;
    const auto text = [](float value) { return ToText(FloatValueRound::roundValue(value, 2)); };
    logoAnim->SetActive(showLogoAnim);
    txtPower->SetText(text(power));
    // Only a gain needs a sign added: 3.5 gets a plus, -2 brings its own minus, and 0 stays bare
    // but has the good colour.
    txtDiff->SetText((diff > 0 ? "+" : "") + text(diff));
    txtDiff->SetColor(Theme::ColorOf(diff < 0 ? "bad" : "good"));
    // A pooled instance may still have the scale of its last use, so each pulse sets its start.
    valueHolder->SetLocalScale(kFrom);
    Tween::On(valueHolder.Get()).Scale(1, kPulse).RealTime();
}
