#pragma once
#include "engine/core/World.h"

// Its object is there only in a test or cheat build.
// Nothing uses it yet.
class UITest : public Component {
    COMPONENT(UITest)
protected:
    void OnCreate() override;
};

// Its object is there only in a cheat build.
// Nothing uses it yet.
class UICheat : public Component {
    COMPONENT(UICheat)
protected:
    void OnCreate() override;
};

// In a cheat build, its object and all below it turn invisible with the testers' switch, for clean pictures.
class UIHideByCheatMode : public Component {
    COMPONENT(UIHideByCheatMode)
public:
    static constexpr char kChanged[] = "OnHideGameUIStatChange";

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnHideGameUIStatChange();
};
