#include "shop/offers/OfferView.h"

#include "framework/assets/AssetLoaders.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shop/offers/OfferMgr.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(OfferView, Component,
                  FIELDS(txtTitle, txtDesc, txtTime, imgOfferIcon, imgBg, gridItemList, layoutPower), METHODS())
REFLECT_COMPONENT(ShopOfferItem, OfferView, FIELDS(), METHODS())

static constexpr int kPerRow = 4;

float OfferView::GetScale(int count) const { return count <= kPerRow ? 1.3f : count <= 2 * kPerRow ? 1 : 0.7f; }
float ShopOfferItem::GetScale(int count) const { return count <= kPerRow ? 1 : count <= 2 * kPerRow ? 0.7f : 0.5f; }

void OfferView::Show(const Row<DBOffer>& offer) {
    const bool isTimed = OfferMgr::IsTimed(*offer);
    txtTime->SetText(isTimed ? MyUtils::FormatTimeDayOrHour(OfferMgr::GetOfferRemainTime(*offer)) : "");
    txtTitle->SetText(LanguageUtils::GetLocalizeShort(offer->title));
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(offer->desc));
    GameUtils::LoadOfferImage(imgOfferIcon->GetObject(), *offer);
    GameUtils::LoadOfferBg(imgBg->GetObject(), *offer);
    imgBg->SetActive(offer->options && offer->options->custom_bg == 0);
    const OfferData bundle = offer->data.value_or(OfferData());
    OfferMgr::Show(bundle, *gridItemList);
    gridItemList->SetLocalScale(GetScale(bundle.CountItems()));
    layoutPower->SetActive(offer->power_up > 0);
    HMGameLog::LogOfferShow(offer->offerId);
    SetActive(true);
}
