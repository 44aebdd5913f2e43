#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "services/ads/AdMediationMgr.h"

// What this machine shows for an ad: a panel for some seconds. Of a video one may go before the end, without a reward.
class PopupAd : public SingletonObject<PopupAd, PopupBase> {
    COMPONENT(PopupAd)
public:
    bool m_IsPutAside = false; // the game is: an ad that nobody sees doesn't run on

    static PopupAd* getInstance();
    static std::shared_ptr<AdNetwork> MakeNetwork();
    void ShowAd(bool isVideo);
    void ClickSkip();
    void ClickClose();

private:
    Routine ICountDown(int seconds);
    void End();

    Ref<Label> m_LbTime;
    Ref<Button> m_BtnSkip, m_BtnClose;
    bool m_IsVideo = false;
};
