#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Says how many rubies are missing, and leads to the shop's ruby tab.
class PopupBuyRuby : public SingletonPopup<PopupBuyRuby> {
    COMPONENT(PopupBuyRuby)
public:
    using PopupBase::Show;
    void Show(int ruby_need);

private:
    void ClickShop();

    Ref<Label> txtRuby, txtDesc;
    Ref<Button> btnShop;
};
