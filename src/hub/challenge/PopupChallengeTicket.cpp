#include "hub/challenge/PopupChallengeTicket.h"

#include "data/facade/Config.h"
#include "data/tuning/ModeTuning.h"

REFLECT_COMPONENT(PopupChallengeTicket, PopupBase, FIELDS(txtNumTicket), METHODS(ClickWatchAds))

void PopupChallengeTicket::Show(std::function<void()> onWatch) {
    OnClickWatchAds = std::move(onWatch);
    PopupBase::Show();
    txtNumTicket->SetText("+" + std::to_string(DBHelper::GetConfigInt(Tuning::CHALLENGE_TICKET_RESET)));
}

void PopupChallengeTicket::ClickWatchAds() {
    if (const auto watch = std::exchange(OnClickWatchAds, nullptr)) watch();
    RemovePopup();
}
