#pragma once
#include "engine/ui/UI.h"

// A card with a title and a description. Its button leads nowhere.
// Nothing uses it yet.
class PopupShortcut : public Component {
    COMPONENT(PopupShortcut)
public:
    void ClickAction(int /*shortcut*/) {}

private:
    Ref<Label> m_Title, m_Desc;
};
