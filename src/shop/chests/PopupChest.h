#pragma once
#include "framework/dialogs/SingletonPopup.h"

// The chest room as a dialog over the screen that asked for it.
class PopupChest : public SingletonPopup<PopupChest> {
    COMPONENT(PopupChest)
public:
    // The way to the chests: this dialog where the operators want it (true), else the room's own scene.
    static bool CheckShowPopup();
    static bool IsWanted();
    void ClickClose();
};
