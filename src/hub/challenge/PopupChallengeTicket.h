#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Offers tickets for a video. Whoever opens it shows the video and gives them.
class PopupChallengeTicket : public SingletonPopup<PopupChallengeTicket> {
    COMPONENT(PopupChallengeTicket)
public:
    using PopupBase::Show;

    void Show(std::function<void()> onWatch);
    void ClickWatchAds();

private:
    Ref<Label> txtNumTicket;
    std::function<void()> OnClickWatchAds;
};
