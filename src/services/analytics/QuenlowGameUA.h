#pragma once
#include <functional>

#include "engine/values/Map.h"
#include "services/analytics/PurchaseItemData.h"

struct AdjustAttribution;

// Tells the maker's user acquisition where this install came from, once, and every purchase in the store. What can't be
// delivered waits on this device. Without the setting "user_acquisition_url" nothing is told or kept.
namespace QuenlowGameUA {
extern Text& HOST; // the service's base address

void InitSDK(const Text& game_id, const Text& token);
void CheckReSendMissingRequest();
void RecordUA(const AdjustAttribution& report);
void RecordUA(const Map<Text, Text>& kochavaAttribution); // from a service that reports values by name
void SendPurchase(const PurchaseItemData& purchase);
void CheckAdvertisingId(const std::function<void(const Text&)>& callback);

// Samples, for whoever sets up the service.
void TestSend();
void TestSendIAP();
}
