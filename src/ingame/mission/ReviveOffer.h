#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// What the dialogs share that offer to bring a fallen hero back: seconds that run, a video that pays, three outcomes.
// They work in real time, for the run is paused, and are gone after each closing.
class ReviveOffer : public PopupBase {
    COMPONENT(ReviveOffer)
public:
    using Action = std::function<void()>;

    void ClickWatchAds();
    void OnReviveSkip();
    void OnRequestReviveFail(); // a failure that ends the offer

protected:
    // `onFail`: a video was not watched to its end; the offer stands.
    void Open(Action onSuccess, Action onFail, Action onSkip, int timeCount);
    virtual Routine ICountDown() = 0;
    virtual Text Placement() const = 0; // of its videos
    virtual void OnVideoWatched();

    void ShowTimeCount();
    bool IsCounting() const; // the time; it waits for whoever has changed to another window
    void RunOut();
    void Succeed();
    Action GoOnCounting(); // for a message's button
    void LogAd(const char* code) const;

    int m_TimeCount = 5; // seconds left
    bool m_PauseCountDown = false;

private:
    void CloseWith(Action outcome);
    void OnVideoLeft();
    void OnNoVideo();

    Ref<Label> m_LbCoolDown;
    Action m_OnReviveSuccess, m_OnReviveFail, m_OnReviveSkip;
    Text m_ReviveContext;
};
