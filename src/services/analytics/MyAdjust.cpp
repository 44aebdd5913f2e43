/*
 * Plays an attribution service on the device. StartAdjust takes the build's tokens and, after a
 * delay, hands AttributionChangedCallback a report that names "Organic" as the source, which goes
 * on to the game's events, its user properties and QuenlowGameUA. Events take another path: Track
 * looks up a token and passes the event to Analytics under that token, or drops it when there is
 * none.
 */
#include "services/analytics/MyAdjust.h"

#include "engine/resources/Preferences.h"
#include "engine/values/Guid.h"
#include "framework/objects/CallFuncDelay.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/Constants.h"
#include "services/analytics/Analytics.h"
#include "services/analytics/MyAppsFlyerTracking.h"
#include "services/analytics/QuenlowGameUA.h"
#include "services/remote/BuildConfigs.h"

void MyAppsFlyerTracking::LogEvent(const Text& eventName, const Map<Text, Text>& eventData) {
    if (!Constants::ENABLE_APPSFLYER) return;
    // Only the name goes to this log; the parameters go to Analytics alone.
    SimpleLog::Log("Attribution event", eventName);
    Analytics::LogEvent(eventName, Analytics::Parameters(eventData));
}

namespace MyAdjust {

static constexpr float kStartDelay = 3.5f;

void StartAdjust() {
    // Without the build's resource the tokens keep their present values, but the delayed report
    // below is still scheduled.
    const BuildConfigs* build = BuildConfigs::NullableInstance();
    if (build) {
        APP_TOKEN = build->AdjustKey_Android;
        IAP_EVENT_TOKEN = build->AdjustIAPEvent_Android;
    }
    CallFuncDelay::CallFunc(kStartDelay, /*isRealTime*/ true, [] {
        const AdjustAttribution report{.network = "Organic", .trackerName = "Organic"};
        AttributionChangedCallback(&report);
    });
}

void AttributionChangedCallback(const AdjustAttribution* attributionData) {
    if (!attributionData) return;
    const AdjustAttribution& report = *attributionData;
    // Turns null into empty text for the events and properties. RecordUA gets the report itself,
    // since its raw data keeps null apart from empty.
    const auto known = [](const Text& text) { return text.IsNull() ? Text("") : text; };
    const Map<Text, Text> campaign{{"medium", known(report.trackerName)},
                                   {"source", known(report.network)},
                                   {"campaign", known(report.campaign)},
                                   {"group_id", known(report.adgroup)},
                                   {"creative_name", known(report.creative)}};
    for (const char* event : {"campaign_details", "app_open"}) HMGameLog::DoLogFirebase(event, campaign);
    HMGameLog::SetUserProperty("network", known(report.network));
    HMGameLog::SetUserProperty("campaign", known(report.campaign));
    HMGameLog::SetUserProperty("adgroup", known(report.adgroup));
    HMGameLog::SetUserProperty("creative", known(report.creative));
    QuenlowGameUA::RecordUA(report);
}

void GetAdvertisingId(const std::function<void(const Text&)>& callback) {
    constexpr char kKept[] = "device_advertising_id";
    // The id is made at the first request and kept, so later calls give the same one. The callback
    // runs before this method returns.
    if (!Preferences::Has(kKept)) Preferences::SetText(kKept, NewGuid());
    callback(Preferences::GetText(kKept));
}

// The lines of the analytics are a log: they say that there is a token, never which.
void SetDeviceToken(const Text& pushToken) {
    if (Constants::ENABLE_ADJUST && !pushToken.empty()) Analytics::SetUserProperty("attribution_has_push_token", "1");
}

Text GetAdjustToken(const Text& eventName) {
    // The purchase event is the one with a token; for other names the empty text makes Track drop
    // the event.
    return eventName == HMGameLogCode::in_app_purchase ? IAP_EVENT_TOKEN : Text("");
}

static void Track(const Text& eventName, const HMGameLog::EventData& data) {
    const Text token = Constants::ENABLE_ADJUST ? GetAdjustToken(eventName) : Text("");
    if (token.empty()) return;
    // The token stands in for the event's name: with "abc123" the line is "attribution_abc123".
    Analytics::LogEvent("attribution_" + token, Analytics::Parameters(data));
}
void LogEvent(const Text& eventName, const HMGameLog::EventData& eventData) { Track(eventName, eventData); }
void LogPurchaseEvent(const Text& eventName, const HMGameLog::EventData& eventData, const PurchaseItemData& purchase) {
    // The purchase's values go into the clone, so the caller's data doesn't gain them.
    HMGameLog::EventData data = eventData.Clone();
    if (!purchase.iap_id.empty()) {
        data["revenue"] = purchase.price;
        data["currency"] = purchase.isoCode;
        data["transaction_id"] = purchase.transactionId;
    }
    Track(eventName, data);
}

}
