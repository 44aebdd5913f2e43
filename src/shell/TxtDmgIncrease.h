#pragma once
#include "engine/ui/UI.h"

// A gain, "+15", that rises, fades and is gone.
class TxtDmgIncrease : public Component {
    COMPONENT(TxtDmgIncrease)
public:
    Ref<Label> txtIncrease; // else the one on its own object

    void SetValue(int value);
    void StartAnim(float seconds);

protected:
    void OnCreate() override;
};
