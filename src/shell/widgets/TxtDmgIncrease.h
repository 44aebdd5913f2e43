#pragma once
#include "engine/ui/UI.h"

// A change, "+15" or "-35", that rises, fades and is gone.
class TxtDmgIncrease : public Component {
    COMPONENT(TxtDmgIncrease)
public:
    void SetValue(int value);
    void StartAnim(float seconds);

protected:
    void OnCreate() override;

private:
    Ref<Label> txtIncrease; // else the one on its own object
};
