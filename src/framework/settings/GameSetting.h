/*
 * Holds the switches as public fields with one storing setter each, and a component that lets a
 * toggle edit a preference by its key.
 */
#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// The player's switches, kept on the device.
class GameSetting : public SingletonObject<GameSetting> {
    COMPONENT(GameSetting)
public:
    // These initial values are also the defaults that LoadSetting uses while a key is absent.
    bool ANIM_UI = true, SHAKE_CAM = true, SOUND = true, MUSIC = true;
    bool FPS_30 = false, FLOATING_JOYSTICK = false, CONFIRM_PURCHASE = false;

    void LoadSetting();
    void SaveSetting_AnimUI(bool value) { Save(&GameSetting::ANIM_UI, value); }
    void SaveSetting_ShakeCam(bool value) { Save(&GameSetting::SHAKE_CAM, value); }
    void SaveSetting_Sound(bool value) { Save(&GameSetting::SOUND, value); }
    void SaveSetting_Music(bool value) { Save(&GameSetting::MUSIC, value); }
    void SaveSetting_FPS30(bool value) { Save(&GameSetting::FPS_30, value); }
    void SaveSetting_FloatingJoystick(bool value) { Save(&GameSetting::FLOATING_JOYSTICK, value); }
    void SaveSetting_ConfirmPurchase(bool value) { Save(&GameSetting::CONFIRM_PURCHASE, value); }

protected:
    void OnCreate() override;

private:
    // Sets the field and its preference together; a plain assignment to the field would be lost at
    // the next load.
    void Save(bool GameSetting::*setting, bool value);
};

// Binds the toggle of its object to a preference.
class ToggleSetting : public Component {
    COMPONENT(ToggleSetting)
public:
    Text prefKey;
    Ref<Toggle> toggle;
    // What the toggle shows while its key is absent. GameSetting falls back on its own field, so
    // the two should agree: 1 for a switch that starts as true.
    int defaultValue = 0;

    void OnValueChange(bool isOn);

protected:
    void OnStart() override;
};
