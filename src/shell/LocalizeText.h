#pragma once
#include "engine/ui/UI.h"

// Keeps the label of its object in the player's language. Without such a key the label stays as it is.
class LocalizeText : public Component {
    COMPONENT(LocalizeText)
public:
    Text name_code;
    bool isCap = false;

    void OnLocalizeChange();

protected:
    void OnEnable() override;
    void OnStart() override { OnLocalizeChange(); }
    void OnDisable() override;
};
