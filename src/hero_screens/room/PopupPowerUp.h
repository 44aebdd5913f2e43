#pragma once
#include "engine/ui/UI.h"
#include "shell/startup/LogoAnim.h"

// The hero's new power, and what it has grown by. It goes by itself; several may be on the screen.
class PopupPowerUp : public Component {
    COMPONENT(PopupPowerUp)
public:
    static void InitPool(); // so that none has to be built at a click
    static void Show(float power, float diff, bool showLogoAnim);
    void HideMe();

private:
    void ShowValues(float power, float diff);
    void ShowLogo(bool isShown);

    Ref<Label> txtPower, txtDiff;
    Ref<Object> valueHolder, m_SmallAnim;
    Ref<LogoAnim> logoAnim;
};
