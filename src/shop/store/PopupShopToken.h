#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Says where a token comes from and what it buys.
class PopupShopToken : public SingletonPopup<PopupShopToken> {
    COMPONENT(PopupShopToken)
public:
    using PopupBase::Show;
    void Show(const Text& iconPath, const Text& nameCode);

private:
    Ref<Image> img;
    Ref<Label> txtTitle, txtSubTitle, txtDesc;
};
