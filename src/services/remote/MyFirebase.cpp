#include "services/remote/MyFirebase.h"

#include <span>

#include "engine/core/World.h"
#include "engine/json/Json.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "framework/objects/SingletonObject.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/settings/Settings.h"
#include "services/remote/ArenaHeroBotConfig.h"
#include "services/remote/UserSegmentUtils.h"

REFLECT(ArenaHeroBotConfig, hero_popular, level, weapon, weapon_level, hp)

namespace {

struct Setting {
    std::string_view key, value;
};
constexpr Setting kDefaults[] = {
    {"server_maintain", "0"},
    {"server_maintain_msg", "Hello"},
    {"show_button_giftcode", "1"},
    {"show_button_event", "0"},
    {"interstitial_end_game", "0"},
    {"request_time_out", "15"},
    {"log_last_event", "3"},
    {"update_time_out", "5"},
    {"interstitial_end_survival", "0"},
    {"interstitial_end_strike", "0"},
    {"auto_check_language", "0"},
    {"login_only_agree_term", "1"},
    {"inter_end_game_exclude_ads_count", "30"},
    {"inter_end_game_lose_count", "0"},
    {"inter_end_game_win_count", "0"},
    {"language_enable", "en,vn"},
    {"force_update", "0"},
    {"reload_ad_all", "1"},
    {"retry_ad_time", "3"},
    {"retry_ad_delay", "2"},
    {"time_between_ad_reward", "30"},
    {"rating_popup", "true"}, // a switch without a value reads as off
    {"choose_reward", "0"},
    {"offer_show_time", "1"},
    {"sync_data_interval", "2"},
    {"sync_max_retry", "5"},
    {"disable_power_require", "0"},
    {"gear_cache_batch_count", "5"},
    {"popup_chest", "0"},
    {"popup_shop", "1"},
    {"mission_btn_home", "1"},
    {"log_appsflyer", "0"},
    {"log_facebook", "0"},
    {"btn_leaderboard", "0"},
    {"time_tutorial_skip", "5"},
    {"time_tutorial_next", "0"},
    {"btn_leaderboard_time", "20/05/2020"},
    {"map_segment", "0"},
    {"time_show_banner", "2"},
    {"ad_close_wait", "1.5"},
    {"auto_receive_reward", "0.1"}, // no whole number, so its reader's 0 counts: off
    {"arena_scale_hp", "5"},
    {"arena_competitor_normal", "1000"},
    {"arena_competitor_hard", "10000"},
    {"arena_competitor_easy", "5000"},
    {"shop_tab", "0"},
    {"home_ads_ruby", "0"},
    {"buy_gold_ad", "0"},
    {"buy_material_ad", "0"},
    {"arena_matching_power", "40000"},
    {"equip_require_level", "0"},
    {"revive_to_shop", "1"},
    {"init_ruby", "0"},
    {"init_revive", "1"},
    {"daily_gift_x2", "1"},
    {"tut_level", "3"},
    {"show_chest_detail", "1"},
    {"rent_gear", R"({"type": "gold", "fprice": "player_level*5", "frarity": "rarity+1", "flevel": "max_level+1"})"},
    {"upgrade_config", R"({"type":"ad","fprice":"0"})"},
    {"ruby_inter_reward", "0"},
    {"bp_level_unlock", "10"},
    {"mediation_type", "1"},
};
constexpr std::string_view kOwnInTestBuilds[] = {
    "show_button_event", "language_enable",  "user_segment_filter", "choose_reward",       "disable_power_require",
    "btn_leaderboard",   "override_segment", "map_segment",         "ad_config_android_2",
};

constexpr std::string_view kTrue[] = {"1", "true", "t", "yes", "y", "on"};
constexpr std::string_view kFalse[] = {"0", "false", "f", "no", "n", "off"};
bool IsIn(std::span<const std::string_view> list, std::string_view text) {
    return std::ranges::find(list, text) != list.end();
}

struct Values {
    std::shared_ptr<json::Node> active = std::make_shared<json::Node>(), fetched;
    Job fetch;
};

// Hands the end of a fetch from its thread to the main one.
class FirebaseRemoteConfigTrigger : public SingletonObject<FirebaseRemoteConfigTrigger> {
    COMPONENT(FirebaseRemoteConfigTrigger)
public:
    Job fetch;
    std::function<void()> onFireBaseFetchComplete;

protected:
    void OnUpdate() override {
        if (!fetch || !fetch->isDone) return;
        Object::Destroy(GetObject());
        if (onFireBaseFetchComplete) onFireBaseFetchComplete();
    }
};
REFLECT_COMPONENT(FirebaseRemoteConfigTrigger, Component, FIELDS(), METHODS())

const json::Node& Find(const Text& key) {
    static const json::Node nothing;
    if (!World::Exists()) return nothing;
    const bool isOwn = Constants::TEST_MODE && IsIn(kOwnInTestBuilds, key);
    return (*World::Get().Module<Values>().active)[isOwn ? Text("test_" + key) : key];
}

Text DefaultOfThisBuild(const Text& key) {
    const Text platform = MyUtils::GetCurrentRuntimePlatform();
    if (key == platform + "_version") return std::to_string(Constants::CONFIG_VERSION);
    if (key == "ad_config_" + platform + "_2") return GamePlayerPrefs::GetAdsConfig();
    if (key == "appsflyer_key") return Settings::Get(key);
    if (key == "user_segment_filter" || key == "arena_hero_bot") return Resources::ReadText("Data/" + key).value_or("");
    return nullptr;
}

// Null when there is none. An object may stand in the file as it is.
Text Read(const Text& key) {
    const json::Node& value = Find(key);
    if (value.GetKind() == json::Node::Kind::Object) return value.Write();
    if (!value.IsNull()) return value.AsText("");
    const auto known = std::ranges::find(kDefaults, std::string_view(key), &Setting::key);
    return known == std::end(kDefaults) ? DefaultOfThisBuild(key) : Text(known->value);
}

template <class T>
T Fitting(const Text& key, const std::optional<T>& value, T otherwise) {
    if (!value && !Find(key).IsNull()) Log::Warning("Remote configuration: " + key + " can't be read as it should");
    return value.value_or(otherwise);
}

std::optional<bool> ReadBoolean(const Text& text) {
    const std::string value = ToLower(text);
    if (IsIn(kTrue, value)) return true;
    if (value.empty() || IsIn(kFalse, value)) return false;
    return std::nullopt;
}

template <class T>
T ParseOrBuiltIn(const char* key) {
    try {
        const Text value = Read(key);
        if (!value.empty()) return json::Parse<T>(value);
    } catch (const JsonError& e) {
        Log::Warning("Remote configuration: " + std::string(key) + ": " + e.what());
    }
    return json::Parse<T>(Resources::ReadText(std::string("Data/") + key).value_or("{}"));
}

}

namespace MyFirebase {

Job InitAsync() {
    Values& values = World::Get().Module<Values>();
    values.fetched = std::make_shared<json::Node>();
    values.fetch = RunJob([fetched = values.fetched, file = Resources::PersistentFolder() + "/" + FILE_NAME] {
        if (const auto text = Files::Read(file)) *fetched = json::Node::Parse(*text);
    });
    return values.fetch;
}

void InitializeFirebaseAndStart(std::function<void()> finishCallback) {
    FirebaseRemoteConfigTrigger* trigger = FirebaseRemoteConfigTrigger::getInstance();
    trigger->onFireBaseFetchComplete = std::move(finishCallback);
    trigger->fetch = InitAsync();
}
void ClearCallback() {
    if (auto* trigger = FirebaseRemoteConfigTrigger::Existing()) Object::Destroy(trigger->GetObject());
}

void Activate() {
    Values& values = World::Get().Module<Values>();
    if (values.fetch && values.fetch->isDone && !values.fetch->error) values.active = values.fetched;
}

Text GetRemoteConfigValue(const Text& key) {
    const Text value = Read(key);
    return value.IsNull() ? Text("") : value;
}
Text GetRemoteConfigString(const Text& key, const Text& defaultValue) {
    const Text value = Read(key);
    return value.empty() ? defaultValue : value;
}
int GetRemoteConfigInt(const Text& key, int defaultValue) {
    return Fitting(key, ParseNumber<int>(Read(key)), defaultValue);
}
float GetRemoteConfigFloat(const Text& key, float defaultValue) {
    return Fitting(key, ParseNumber<float>(Read(key)), defaultValue);
}
bool GetRemoteConfigBoolean(const Text& key, bool defaultValue) {
    return Fitting(key, ReadBoolean(Read(key)), defaultValue);
}

List<Text> GetEnableLanguages() {
    const Text codes = Read("language_enable");
    List<Text> languages = List<Text>::Empty();
    if (codes.empty()) return languages;
    for (const std::string& code : Pieces(codes, ',')) languages.Add(code);
    return languages;
}

Text GetConfigSetName() {
    const std::string version = std::to_string(Constants::CONFIG_VERSION);
    return GetRemoteConfigString("configset_" + MyUtils::GetCurrentRuntimePlatform() + "_" + version,
                                 "update_" + version);
}

bool IsChooseReward() { return GetRemoteConfigInt("choose_reward", 0) > 0; }

UserSegmentFilter GetUserSegmentFilter() { return ParseOrBuiltIn<UserSegmentFilter>("user_segment_filter"); }
ArenaHeroBotConfig GetArenaHeroBotConfig() { return ParseOrBuiltIn<ArenaHeroBotConfig>("arena_hero_bot"); }

}
