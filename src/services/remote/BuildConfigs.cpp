/*
 * Loads the build's service identifiers from a resource, with the settings taking precedence, and
 * turns the compiler's date and time into readable text. NullableInstance loads on first use and
 * keeps the result; while the resource is missing, each call tries again.
 */
#include "services/remote/BuildConfigs.h"

#include "engine/json/Json.h"
#include "engine/resources/Resources.h"
#include "framework/settings/Settings.h"

REFLECT(BuildConfigs, OneSignalKey, AdjustKey_Android, AdjustIAPEvent_Android, AdjustKey_iOS, AdjustIAPEvent_iOS,
        IronSrcKey, MaxSDK_Key, MaxSDK_Inter_Android_AdID, MaxSDK_Reward_Android_AdID, MaxSDK_Inter_iOS_AdID,
        MaxSDK_Reward_iOS_AdID)

static std::optional<BuildConfigs> Load() {
    const auto text = Resources::ReadText("BuildConfig/BuildConfigs");
    if (!text) return std::nullopt;
    json::Node values = json::Node::Parse(*text);
    for (const json::Node& value : json::Node(values)) {
        // Only names found in the resource are looked up, and an empty setting leaves the
        // resource's value.
        const Text set = Settings::Get(value.Name());
        if (!set.empty()) values.Set(value.Name(), set);
    }
    return json::Parse<BuildConfigs>(values.Write());
}

const BuildConfigs* BuildConfigs::NullableInstance() {
    static auto& instance = BuildValue(std::optional<BuildConfigs>());
    if (!instance) instance = Load();
    return instance ? &*instance : nullptr;
}

// From the compiler's "Dec 26 2026" and "11:57:18".
static Text BuildTime() {
    const std::string date = __DATE__, time = __TIME__;
    // "Dec" is found at 33, and 33 / 3 + 1 gives 12.
    const auto month = std::string_view("JanFebMarAprMayJunJulAugSepOctNovDec").find(date.substr(0, 3)) / 3 + 1;
    const int day = std::stoi(date.substr(4, 2)), hour = std::stoi(time.substr(0, 2));
    // Hour 0 becomes 12 AM, and 13 becomes 1 PM.
    return std::to_string(month) + "/" + std::to_string(day) + "/" + date.substr(7) + " " +
           std::to_string((hour + 11) % 12 + 1) + time.substr(2) + (hour < 12 ? " AM" : " PM");
}
const Text BuildInfo::BUILD_TIME = BuildTime();
