#pragma once
#include "data/records/ShopConfig.h"
#include "framework/dialogs/SingletonPopup.h"

class OfferView;

// A timed offer, or that of an event.
class PopupOffer : public SingletonPopup<PopupOffer> {
    COMPONENT(PopupOffer)
public:
    using PopupBase::Show;
    void Show(const Row<DBOffer>& offer);
    void Hide() override;

private:
    Ref<OfferView> m_View;
};
