#pragma once
#include "ingame/mission/ReviveOffer.h"

// The missions' offer to get up again: for a ticket, rubies or a video.
class PopupRevive : public SingletonPopup<PopupRevive, ReviveOffer> {
    COMPONENT(PopupRevive)
public:
    using PopupBase::Show;
    void Show(const Text& location, Action onSuccess, Action onFail, Action onSkip, int timeCount, int reviveCount);
    void ClickRevive();
    void ClickRuby();

    static int RubyPrice(int reviveCount); // doubles with each one

protected:
    void OnEnable() override;
    void OnDisable() override;
    Routine ICountDown() override;
    Text Placement() const override { return "revive"; }
    void OnVideoWatched() override;

private:
    void OfferTicket(int tickets);
    void OfferPayment();
    void ShowPrice();
    void OnShopClose();

    Ref<Label> m_LbMsg, m_LbReviveTicket, m_txtRuby;
    Ref<Button> m_BtnRevive, m_BtnRuby, m_BtnReviveAds;
    int ruby_require = 0;
    int revive_count = 0; // in this run, so far
    Text _location;
    int time_count = 0;
};
