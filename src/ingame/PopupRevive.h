#pragma once
#include "engine/ui/UI.h"
#include "framework/SingletonPopup.h"

// Offers to bring the fallen hero back for a ticket, rubies or a video, while the seconds run. It is gone after each
// closing.
class PopupRevive : public SingletonPopup<PopupRevive> {
    COMPONENT(PopupRevive)
public:
    using Action = std::function<void()>;

    Ref<Label> m_LbCoolDown, m_LbMsg, m_LbReviveTicket, m_txtRuby;
    Ref<Button> m_BtnRevive, m_BtnRuby, m_BtnReviveAds;
    int m_TimeCount = 5; // seconds left
    bool m_PauseCountDown = false;
    int ruby_require = 0;
    int revive_count = 0; // in this run, so far

    using SingletonPopup::Show;
    // `onFail`: a video was not watched to its end; the offer stands.
    void Show(const Text& location, Action onSuccess, Action onFail, Action onSkip, int timeCount, int reviveCount);
    void ClickRevive();
    void ClickRuby();
    void ClickWatchAds();
    void OnReviveSkip();

    static int RubyPrice(int reviveCount); // doubles with each one

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OfferTicket(int tickets);
    void OfferPayment();
    void ShowPrice();
    void OnShopClose();
    void GoOnCounting() { m_PauseCountDown = false; }
    void Succeed();
    void OnVideoWatched();
    void OnVideoLeft();
    Action WhenStillOpen(void (PopupRevive::*step)());
    void LogAd(const char* code) const;
    Routine ICountDown(int seconds);

    Action m_OnReviveSuccess, m_OnReviveFail, m_OnReviveSkip;
    Text m_ReviveContext = "save_me", _location;
    int time_count = 0;
};
