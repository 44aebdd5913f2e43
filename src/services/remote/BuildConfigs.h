#pragma once
#include "engine/values/Text.h"

// What this build is known as by the outside services. The resource names the identifiers, assets/settings.json gives
// them their values; an empty one leaves its service out.
struct BuildConfigs {
    Text OneSignalKey = "";
    Text AdjustKey_Android = "";
    Text AdjustIAPEvent_Android = "";
    Text AdjustKey_iOS = "";
    Text AdjustIAPEvent_iOS = "";
    Text IronSrcKey = "";
    Text MaxSDK_Key = "";
    Text MaxSDK_Inter_Android_AdID = "";
    Text MaxSDK_Reward_Android_AdID = "";
    Text MaxSDK_Inter_iOS_AdID = "";
    Text MaxSDK_Reward_iOS_AdID = "";

    static const BuildConfigs* NullableInstance(); // none without the resource
};

namespace BuildInfo {
inline constexpr char PRODUCT_NAME[] = "Hollow Mark";
extern const Text BUILD_TIME; // "12/26/2026 11:57:18 AM"
}
