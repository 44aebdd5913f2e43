#include "shop/offers/OfferRow.h"

#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/DurationTexts.h"
#include "services/analytics/HMGameLog.h"
#include "shop/offers/OfferMgr.h"

REFLECT_COMPONENT(OfferItem, Component, FIELDS(txtName, offerImg), METHODS(OnClick))
REFLECT_COMPONENT(OfferRow, Component, FIELDS(gridItemList, m_PrefabOfferItem), METHODS())

void OfferItem::SetOffer(const Row<DBOffer>& offer) {
    m_Offer = offer;
    GameUtils::LoadOfferIcon(offerImg->GetObject(), *offer);
    if (OfferMgr::IsSocial(*offer)) return txtName->SetText("FB");
    txtName->SetText(offer->time_open > 0 ? MyUtils::FormatTimeDayOrHour(OfferMgr::GetOfferRemainTime(*offer)) : "");
}

void OfferItem::OnClick() {
    if (ClickOffer) ClickOffer(m_Offer);
}

void OfferRow::UpdateOfferList() {
    MyUtils::RemoveAllChildrenObject(*gridItemList);
    for (const auto& offer : OfferMgr::getListActiveOffers()) {
        OfferItem* cell = MyUtils::AddCell(m_PrefabOfferItem, *gridItemList);
        cell->SetOffer(offer);
        cell->ClickOffer = ClickOffer;
    }
}

void OfferRow::ClickOffer(const Row<DBOffer>& offer) {
    HMGameLog::ClickOffer(offer->offerId);
    OfferMgr::OpenOffer(offer);
}
