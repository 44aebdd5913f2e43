#pragma once
#include "engine/values/Map.h"
#include "engine/values/Text.h"

// The push service as the game knows it. This machine has none; tests give one.
struct PushService {
    virtual ~PushService() = default;
    virtual void Init(const Text& appId) = 0; // from then on it calls OneSignalManager::OnSubscriptionChanged
    virtual void SetExternalUserId(const Text& userId) = 0;
    virtual void SetEmail(const Text& email) = 0;
    virtual void SendTag(const Text& name, const Text& value) = 0;
};

// Push notifications: the backend is told the id by which this device can be reached.
namespace OneSignalManager {
inline auto& Service = BuildValue(std::shared_ptr<PushService>());

void Init();
// wasAsked: the player has decided on notifications.
void OnSubscriptionChanged(bool wasAsked, const Text& userId, const Text& pushToken = "");
void SendIdToServer(const Text& push_id);
void ReSendIdToServer(); // unless the backend has it
void SetUserID(const Text& userID);
void SetUserEmail(const Text& userEmail);
void SendTag(const Text& tagName, const Text& value);
void SendTags(const Map<Text, Text>& tags);
}
