/*
 * Loads the player's switches from the preferences and writes changes back. One table ties each
 * field of GameSetting to its key, and both LoadSetting and Save walk it. ToggleSetting writes its
 * preference itself and then has the GameSetting singleton read everything again, so the fields
 * follow the toggle.
 */
#include "framework/settings/GameSetting.h"

#include "engine/resources/Preferences.h"

REFLECT_COMPONENT(GameSetting, Component, FIELDS(),
                  METHODS(SaveSetting_AnimUI, SaveSetting_ShakeCam, SaveSetting_Sound, SaveSetting_Music,
                          SaveSetting_FPS30, SaveSetting_FloatingJoystick, SaveSetting_ConfirmPurchase))
REFLECT_COMPONENT(ToggleSetting, Component, FIELDS(prefKey, toggle, defaultValue), METHODS(OnValueChange))

namespace {
struct Setting {
    bool GameSetting::*value;
    const char* key;
};
// A switch without a row here would be neither loaded nor stored.
constexpr Setting kSettings[] = {
    {&GameSetting::ANIM_UI, "setting_ANIM_UI"},
    {&GameSetting::SHAKE_CAM, "setting_SHAKE_CAM"},
    {&GameSetting::SOUND, "setting_SOUND"},
    {&GameSetting::MUSIC, "setting_MUSIC"},
    {&GameSetting::FPS_30, "setting_FPS_30"},
    {&GameSetting::FLOATING_JOYSTICK, "setting_FLOATING_JOYSTICK"},
    {&GameSetting::CONFIRM_PURCHASE, "setting_CONFIRM_PURCHASE"},
};
}

void GameSetting::OnCreate() {
    SingletonObject::OnCreate();
    LoadSetting();
}

void GameSetting::LoadSetting() {
    // The field's present value is the default, so a key that was never written leaves the switch
    // as it is.
    for (const Setting& s : kSettings) this->*s.value = Preferences::GetInt(s.key, this->*s.value) > 0;
}

void GameSetting::Save(bool GameSetting::*setting, bool value) {
    this->*setting = value;
    for (const Setting& s : kSettings)
        if (s.value == setting) Preferences::SetInt(s.key, value);
}

void ToggleSetting::OnStart() {
    // The toggle is set without telling its listeners, so that showing the stored value is not
    // handled as a change by the player.
    if (!prefKey.empty()) toggle->Set(Preferences::GetInt(prefKey, defaultValue) > 0, /*tells*/ false);
}
void ToggleSetting::OnValueChange(bool isOn) {
    if (prefKey.empty()) return;
    // The preference has to be written before LoadSetting, which reads it back into the fields.
    Preferences::SetInt(prefKey, isOn);
    GameSetting::getInstance()->LoadSetting();
}
