#pragma once
#include "data/records/ShopConfig.h"
#include "engine/ui/UI.h"

// The icon of an offer, with the time that was left when it was drawn.
class OfferItem : public Component {
    COMPONENT(OfferItem)
public:
    Ref<Label> txtName;
    std::function<void(const Row<DBOffer>&)> ClickOffer;

    void SetOffer(const Row<DBOffer>& offer);

private:
    void OnClick();

    Ref<Image> offerImg;
    Row<DBOffer> m_Offer;
};

// The offers on the home.
class OfferRow : public Component {
    COMPONENT(OfferRow)
public:
    void UpdateOfferList();

private:
    static void ClickOffer(const Row<DBOffer>& offer);

    Ref<Object> gridItemList;
    Ref<OfferItem> m_PrefabOfferItem;
};
