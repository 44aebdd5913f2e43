#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class SceneArenaShop;

// The arena's shop or the home's black market.
class PopupArenaShop : public SingletonPopup<PopupArenaShop> {
    COMPONENT(PopupArenaShop)
public:
    using PopupBase::Show;
    void Show(const Text& market);

private:
    void Close();

    Ref<SceneArenaShop> sceneArenaShop;
    Ref<Label> txtTitle;
    Ref<Image> m_ImgStall;
};
