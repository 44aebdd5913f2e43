#pragma once
#include "engine/ui/UI.h"

// A card with a title and a description. Its button leads nowhere.
// Nothing uses it yet.
class PopupShortcut : public Component {
    COMPONENT(PopupShortcut)
public:
    Ref<Label> m_Title, m_Desc;

    void ClickAction(int /*shortcut*/) {}
};
