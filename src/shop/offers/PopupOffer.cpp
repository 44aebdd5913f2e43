#include "shop/offers/PopupOffer.h"

#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "shop/offers/OfferView.h"

REFLECT_COMPONENT(PopupOffer, PopupBase, FIELDS(m_View), METHODS())

void PopupOffer::Show(const Row<DBOffer>& offer) {
    Show();
    m_View->Show(offer);
}

void PopupOffer::Hide() {
    RemovePopup();
    Notifications::Post(GameEvent::EVENT_CLOSE_OFFER, {}, this);
}
