#pragma once
#include "engine/ui/UI.h"

// Puts the picture that the configuration chose on the splash screen, from the start after on.
class SplashLoader : public Component {
    COMPONENT(SplashLoader)
public:
    Ref<Image> imgSplash;
    void LoadSplashImage();

protected:
    void OnStart() override { LoadSplashImage(); }
};
