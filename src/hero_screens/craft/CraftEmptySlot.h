#pragma once
#include "engine/ui/UI.h"

// The row of a slot in which nobody works.
class CraftEmptySlot : public Component {
    COMPONENT(CraftEmptySlot)
public:
    std::function<void()> ClickEmptySlot;

    void ShowBtnRight(bool isShown, int minLevel, int maxLevel);

private:
    void OnClick() { ClickEmptySlot(); }
    void ShowHelpInfo();

    Ref<Object> btnRight;
    Ref<Label> m_TxtLevelInfo;
};
