/*
 * Decides from one remote setting how strictly a point of the start-up needs a network, and asks
 * the player to connect. The answer of At selects which buttons the question offers.
 */
#include "shell/OnlineRule.h"

#include "framework/LanguageUtils.h"
#include "services/HMGameLog.h"
#include "services/MyFirebase.h"
#include "shell/PopupError.h"

using LanguageUtils::GetLocalizeShort;

Online OnlineRule::At(const std::string& point) {
    const std::string setting = MyFirebase::GetRemoteConfigString("require_online", "");
    // The setting is searched for the point's name plus a digit: "open0term1" gives Asked for
    // open, Required for term and Optional for config. With both digits present, 0 wins.
    if (setting.find(point + "0") != std::string::npos) return Online::Asked;
    return setting.find(point + "1") != std::string::npos ? Online::Required : Online::Optional;
}

void OnlineRule::LogQuestion() { HMGameLog::LogRawEvent(HMGameLog::Codes::show_ask_internet); }

void OnlineRule::AskActiveInternet(Online online, std::function<void()> retry, std::function<void()> playAnyway) {
    LogQuestion();
    const Text message = LanguageUtils::GetLocalizeString(
        "ask_internet", "Please turn on your internet connection for the game to load more resources!");
    const Text title = LanguageUtils::Caption("notice"), again = LanguageUtils::Caption("retry");
    // Here retry is the only button, and playAnyway is dropped uncalled.
    if (online == Online::Required)
        return PopupError::Show(message, title, again, std::move(retry), /*disableXClose*/ true);
    PopupError::Show2Btns(message, title, again, std::move(retry), GetLocalizeShort("play_anyway"),
                          std::move(playAnyway), /*disableXClose*/ true);
}
