#pragma once
#include "framework/dialogs/SingletonPopup.h"
#include "shop/store/ShopTab.h"

class SceneShop;

// The shop over whatever screen is there, also over a paused fight.
class PopupShop : public SingletonPopup<PopupShop> {
    COMPONENT(PopupShop)
public:
    Ref<SceneShop> sceneShop;

    static void CheckShowPopup(ShopTab tab); // as this dialog or as a scene, as the operators have it
    using PopupBase::Show;
    static void Show(ShopTab tab);
    static void ShowOnlyTab(ShopTab tab);
    static void CloseIfOpen();
    static bool IsOverAFight(); // nothing may lead to another scene then

private:
    static void Open(ShopTab tab);
    void ClickBuyRuby();
    void ClickBuyGold();
    void ClickClose();
};
