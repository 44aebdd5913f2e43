#pragma once
#include "engine/core/Log.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/Toast.h"
#include "services/social/MyFacebookUtil.h"

// The dialogs of the home and the splash that aren't built yet. One that the player asks for says so; the others stay
// silent.

namespace PopupHomeNotice {
inline bool Trigger(const Text& /*trigger*/) { return false; }
}
namespace PopupWelcome {
inline void Show() {}
}
namespace HomeUtils {
inline bool CanShowBtnRuby() { return false; }
}
namespace PopupHomeAdsRuby {
inline void Show() { Toast::getInstance()->ShowComingShoon(); }
}
namespace PopupGiftCode {
inline void Show() { Toast::getInstance()->ShowComingShoon(); }
}
namespace PopupUserProfile {
inline void Show() { Toast::getInstance()->ShowComingShoon(); }
}
struct LoginFBHelper { // starts the log-in, but links no account
    void LoginFacebook(const std::function<void(bool isNewLink)>& onComplete) {
        MyFacebookUtil::getInstance()->DoLoginFB();
        PopupLoading::Hide();
        onComplete(false);
    }
    void OnFBLoginSucess(const FBUserInfo&) {}
};
namespace UITestGame { // of a cheat build
inline void Show() { Log::Warning("The testers' panel isn't built yet"); }
}
