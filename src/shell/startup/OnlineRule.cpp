/*
 * Decides from a remote setting whether a point of the start needs a network, and holds the player
 * there until the rule is met. CheckInternet asks At for the rule, goes on if it can, and
 * otherwise hands AskActiveInternet a retry that runs the same check again.
 */
#include "shell/startup/OnlineRule.h"

#include "engine/http/Network.h"
#include "framework/dialogs/PopupError.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/objects/CallFuncDelay.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/StartupKeys.h"

using LanguageUtils::GetLocalizeShort;

Online OnlineRule::At(const std::string& point) {
    // The setting joins points and digits: with "open1term0", "open" is Required, "term" is Asked
    // and "config", which isn't there, is Optional. If a point has both digits, 0 wins.
    const std::string setting = GetRemoteConfigString(MyFirebase::REQUIRE_ONLINE);
    if (setting.find(point + "0") != std::string::npos) return Online::Asked;
    return setting.find(point + "1") != std::string::npos ? Online::Required : Online::Optional;
}

void OnlineRule::LogQuestion() { HMGameLog::LogRawEvent(HMGameLog::Codes::show_ask_internet); }

void OnlineRule::AskActiveInternet(Online online, std::function<void()> retry, std::function<void()> playAnyway) {
    LogQuestion();
    const Text message = LanguageUtils::GetLocalizeString(
        "ask_internet", "Please turn on your internet connection for the game to load more resources!");
    const Text title = LanguageUtils::Caption("notice"), again = LanguageUtils::Caption("retry");
    if (online == Online::Required)
        return PopupError::Show(message, title, again, std::move(retry), /*disableXClose*/ true);
    PopupError::Show2Btns(message, title, again, std::move(retry), GetLocalizeShort("play_anyway"),
                          std::move(playAnyway), /*disableXClose*/ true);
}

void OnlineRule::CheckInternet(const std::string& point, Ref<Component> asker, std::function<void()> goOn) {
    constexpr float kToConnect = 1;
    PopupLoading::Hide();
    if (!asker) return;
    const Online online = At(point);
    if (online == Online::Optional || Network::IsReachable()) return goOn();
    // Copies everything it needs, because it runs after this call has returned. Each retry waits
    // one second in real time before it looks at the network again.
    const auto retry = [=] {
        PopupLoading::Show("Loading...");
        CallFuncDelay::CallFunc(kToConnect, /*isRealTime*/ true, [=] { CheckInternet(point, asker, goOn); });
    };
    AskActiveInternet(online, retry, goOn);
}
