#pragma once
#include "data/records/ShopConfig.h"
#include "engine/ui/UI.h"

// An offer's picture, words and bundle. It sells nothing: its text says where the pack is.
class OfferView : public Component {
    COMPONENT(OfferView)
public:
    void Show(const Row<DBOffer>& offer);

protected:
    virtual float GetScale(int count) const; // of a bundle with so many entries

    Ref<Label> txtTitle, txtDesc, txtTime;
    Ref<Image> imgOfferIcon, imgBg;
    Ref<Object> gridItemList, layoutPower;
};

// The same as a cell of the shop.
class ShopOfferItem : public OfferView {
    COMPONENT(ShopOfferItem)
protected:
    float GetScale(int count) const override;
};
