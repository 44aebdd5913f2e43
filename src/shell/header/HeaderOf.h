#pragma once
#include "shell/header/UIHeader.h"

// The header of a plain screen: a title, and a button for its OnBackPress.
template <class Scene>
void ShowHeaderOf(Scene* scene, const Text& title) {
    UIHeader* header = UIHeader::getInstance();
    header->ShowBtnBack([scene = Ref(scene)] {
        if (scene) scene->OnBackPress();
    });
    header->Show();
    header->ShowTitle(title);
}
