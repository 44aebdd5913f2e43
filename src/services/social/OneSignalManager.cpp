/*
 * Tells the push service who the player is, and the backend by which id this device is reached. A
 * new id is stored, marked as unknown to the backend and sent; a successful answer sets the mark
 * to known, and until then ReSendIdToServer sends it again. Without a Service, the calls meant for
 * it do nothing.
 */
#include "services/social/OneSignalManager.h"

#include "backend/account/AccountCalls.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/HMGameLog.h"
#include "services/analytics/MyAdjust.h"
#include "services/remote/BuildConfigs.h"

namespace OneSignalManager {

void Init() {
    const BuildConfigs* build = BuildConfigs::NullableInstance();
    if (!Service || !build) return;
    try {
        Service->Init(build->OneSignalKey);
    } catch (const std::exception& e) {
        // The exception ends here, so the caller goes on without notifications.
        Log::Error("Push notifications can't start: " + std::string(e.what()));
    }
}

void OnSubscriptionChanged(bool wasAsked, const Text& userId, const Text& pushToken) {
    if (!wasAsked) return HMGameLog::LogEvent("onesignal_user_not_prompted");
    // Passed on before the comparison, since the token may be new while the id is the same.
    MyAdjust::SetDeviceToken(pushToken);
    if (GamePlayerPrefs::GetOneSignalUserID() == userId) return;
    GamePlayerPrefs::SaveOneSignalUserID(userId);
    GamePlayerPrefs::SetIsSaveOneSignalID(false); // the backend knows the old one
    SendIdToServer(userId);
}

void SendIdToServer(const Text& push_id) {
    APIHelper::UpdatePlayerData({{"one_signal_key", push_id}}, [push_id](bool ok, int, const auto*) {
        // The id may have changed while the call was under way. A late answer for the old one must
        // not mark the new one as known.
        if (ok && GamePlayerPrefs::GetOneSignalUserID() == push_id) GamePlayerPrefs::SetIsSaveOneSignalID(true);
    });
}
void ReSendIdToServer() {
    const Text id = GamePlayerPrefs::GetOneSignalUserID();
    if (!id.empty() && !GamePlayerPrefs::IsSaveOneSignalID()) SendIdToServer(id);
}

void SetUserID(const Text& userID) {
    if (Service && !userID.empty()) Service->SetExternalUserId(userID);
}
void SetUserEmail(const Text& userEmail) {
    if (Service && userEmail.find('@') != Text::npos) Service->SetEmail(userEmail);
}
void SendTag(const Text& tagName, const Text& value) {
    if (Service && !tagName.empty() && !value.empty()) Service->SendTag(tagName, value);
}
void SendTags(const Map<Text, Text>& tags) {
    for (const auto& [name, value] : tags) SendTag(name, value);
}

}
