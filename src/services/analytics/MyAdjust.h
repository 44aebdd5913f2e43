#pragma once
#include <functional>

#include "services/analytics/HMGameLog.h"

// Where an install came from. Null texts are unknown.
struct AdjustAttribution {
    Text adid, network, adgroup, campaign, creative, clickLabel, trackerName, trackerToken, costType;
    std::optional<double> costAmount;
    Text costCurrency;
};

// The first attribution service. What stands for it on this machine reports that no campaign brought the player, and
// events that go to it are lines of the analytics.
namespace MyAdjust {
inline Text& APP_TOKEN = Resettable<Text>(""); // of the build, once it has started
inline Text& IAP_EVENT_TOKEN = Resettable<Text>("");

void StartAdjust();
void AttributionChangedCallback(const AdjustAttribution* attributionData); // what the service calls
void GetAdvertisingId(const std::function<void(const Text&)>& callback);   // this device's

// Both only where Constants::ENABLE_ADJUST says so; an event without a token stays here.
void LogEvent(const Text& eventName, const HMGameLog::EventData& eventData);
void LogPurchaseEvent(const Text& eventName, const HMGameLog::EventData& eventData, const PurchaseItemData& purchase);
void SetDeviceToken(const Text& pushToken); // by which the service learns of an uninstall
Text GetAdjustToken(const Text& eventName);
}
