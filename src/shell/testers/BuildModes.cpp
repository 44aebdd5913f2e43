#include "shell/testers/BuildModes.h"

#include "engine/core/Notifications.h"
#include "engine/ui/UI.h"
#include "framework/settings/Constants.h"

REFLECT_COMPONENT(UITest, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(UICheat, Component, FIELDS(), METHODS())
REFLECT_COMPONENT(UIHideByCheatMode, Component, FIELDS(), METHODS(OnHideGameUIStatChange))

void UITest::OnCreate() { SetActive(Constants::TEST_MODE || Constants::CHEAT_MODE); }
void UICheat::OnCreate() { SetActive(Constants::CHEAT_MODE); }

void UIHideByCheatMode::OnCreate() { SetEnabled(Constants::CHEAT_MODE); }

void UIHideByCheatMode::OnEnable() {
    Notifications::Observe(this, kChanged);
    OnHideGameUIStatChange();
}
void UIHideByCheatMode::OnDisable() { Notifications::Leave(this); }

void UIHideByCheatMode::OnHideGameUIStatChange() {
    GetObject()->GetOrAddComponent<CanvasGroup>()->SetAlpha(Constants::HIDE_GAME_UI ? 0 : 1);
}
