/*
 * Answers typed questions about the remote configuration from two JSON files, one in the
 * persistent folder and one shipped with the game. InitAsync reads the first on a job, and its
 * values count only after Activate. A lookup builds the key's full name, tries the active values,
 * then the shipped ones, then the key's default, and the typed getters parse the text that is
 * found. FirebaseRemoteConfigTrigger watches the job from its update and reports its end.
 */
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
#include "services/remote/AccountKeys.h"
#include "services/remote/ArenaHeroBotConfig.h"
#include "services/remote/ArenaKeys.h"
#include "services/remote/MissionKeys.h"
#include "services/remote/StartupKeys.h"
#include "services/remote/UserSegmentUtils.h"

REFLECT(ArenaHeroBotConfig, hero_popular, level, weapon, weapon_level, hp)

namespace {

constexpr std::string_view kTrue[] = {"1", "true", "t", "yes", "y", "on"};
constexpr std::string_view kFalse[] = {"0", "false", "f", "no", "n", "off"};
bool IsIn(std::span<const std::string_view> list, std::string_view text) {
    return std::ranges::find(list, text) != list.end();
}

json::Node ReadShipped() {
    const std::string file = std::string("RemoteConfig/") + MyFirebase::FILE_NAME;
    try {
        // A missing file reads as an empty object, and a damaged one is logged and gives an empty
        // node. Either way lookups go on to the defaults.
        return json::Node::Parse(Resources::ReadFile(file).value_or("{}"));
    } catch (const JsonError& e) {
        Log::Error("assets/" + file + ": " + e.what());
        return {};
    }
}

struct Values {
    const json::Node shipped = ReadShipped();
    // Readers see only active; fetched is filled by the job and takes its place in Activate.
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
        // The callback runs after a failed fetch too, so it can't take its call as a sign of
        // success; Activate checks for the error.
        if (!fetch || !fetch->isDone) return;
        Object::Destroy(GetObject());
        if (onFireBaseFetchComplete) onFireBaseFetchComplete();
    }
};
REFLECT_COMPONENT(FirebaseRemoteConfigTrigger, Component, FIELDS(), METHODS())

std::string Filled(std::string name, std::string_view gap, const std::string& value) {
    const std::size_t at = name.find(gap);
    return at == name.npos ? name : name.replace(at, gap.size(), value);
}

template <class T>
std::string FullName(const MyFirebase::Key<T>& key) {
    // For a platform named "Android", "appstore_url_{platform}" becomes "appstore_url_Android".
    // The test prefix is put in front only in test mode.
    const std::string name = Filled(key.name, "{platform}", MyUtils::GetCurrentRuntimePlatform());
    return (Constants::TEST_MODE ? key.testPrefix : "") +
           Filled(name, "{version}", std::to_string(Constants::CONFIG_VERSION));
}

// None when neither file has the key. An object may stand there as it is.
std::optional<Text> Read(const std::string& name) {
    if (!World::Exists()) return std::nullopt;
    const Values& values = World::Get().Module<Values>();
    const json::Node& fetched = (*values.active)[name];
    // A null in the fetched file counts as absent, so the shipped value shows through.
    const json::Node& value = fetched.IsNull() ? values.shipped[name] : fetched;
    if (value.IsNull()) return std::nullopt;
    return value.GetKind() == json::Node::Kind::Object ? Text(value.Write()) : Text(value.AsText(""));
}

// There are two fallbacks: an absent key gives the key's own default, while text that doesn't
// parse is logged and gives otherwise. With a default of 3 and an otherwise of 7, a missing key
// gives 3 and "abc" gives 7.
template <class T, class Parse>
T Fitting(const MyFirebase::Key<T>& key, Parse parse, T otherwise) {
    const std::string name = FullName(key);
    const std::optional<Text> text = Read(name);
    if (!text) return key.defaultValue;
    const std::optional<T> value = parse(*text);
    if (!value) Log::Warning("Remote configuration: " + name + " can't be read as it should");
    return value.value_or(otherwise);
}

// Case doesn't matter, and empty text means false. A word from neither list gives none, which
// Fitting logs before it falls back.
std::optional<bool> ReadBoolean(const Text& text) {
    const std::string value = ToLower(text);
    if (IsIn(kTrue, value)) return true;
    if (value.empty() || IsIn(kFalse, value)) return false;
    return std::nullopt;
}

template <class T>
T BuiltIn(const MyFirebase::TextKey& key) {
    // Uses the bare key name without the test prefix, so test mode reads the same built-in file.
    return json::Parse<T>(Resources::ReadText(std::string("Data/") + key.name).value_or("{}"));
}

// Prefers the remote text, and takes the built-in data when that text is empty or can't be parsed
// as T.
template <class T>
T ParseOrBuiltIn(const MyFirebase::TextKey& key) {
    try {
        const Text value = GetRemoteConfigValue(key);
        if (!value.empty()) return json::Parse<T>(value);
    } catch (const JsonError& e) {
        Log::Warning("Remote configuration: " + FullName(key) + ": " + e.what());
    }
    return BuiltIn<T>(key);
}

}

namespace MyFirebase {

Job InitAsync() {
    Values& values = World::Get().Module<Values>();
    // Each fetch fills a node of its own, so values in use don't change under their readers while
    // the job runs.
    values.fetched = std::make_shared<json::Node>();
    // The path is worked out here, before the job starts. If the file doesn't exist, the node
    // stays empty and lookups go to the shipped values.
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
// Drops the callback along with its trigger. Values still holds the job, so a fetch under way can
// finish and be activated.
void ClearCallback() {
    if (auto* trigger = FirebaseRemoteConfigTrigger::Existing()) Object::Destroy(trigger->GetObject());
}

// Doesn't wait: without a fetch, or with one that is running or has failed, the former values stay
// active.
void Activate() {
    Values& values = World::Get().Module<Values>();
    if (values.fetch && values.fetch->isDone && !values.fetch->error) values.active = values.fetched;
}

// Returns a present but empty value as it is, which lets the configuration blank a setting.
// GetRemoteConfigString puts the default in place of an empty one.
Text GetRemoteConfigValue(const TextKey& key) { return Read(FullName(key)).value_or(key.defaultValue); }
Text GetRemoteConfigString(const TextKey& key) { return GetRemoteConfigString(key, key.defaultValue); }
Text GetRemoteConfigString(const TextKey& key, const Text& defaultValue) {
    const Text value = GetRemoteConfigValue(key);
    return value.empty() ? defaultValue : value;
}
int GetRemoteConfigInt(const IntKey& key) { return GetRemoteConfigInt(key, key.defaultValue); }
int GetRemoteConfigInt(const IntKey& key, int defaultValue) { return Fitting(key, ParseNumber<int>, defaultValue); }
float GetRemoteConfigFloat(const FloatKey& key) { return Fitting(key, ParseNumber<float>, key.defaultValue); }
bool GetRemoteConfigBoolean(const BoolKey& key) { return Fitting(key, ReadBoolean, key.defaultValue); }

List<Text> GetEnableLanguages() {
    const Text codes = GetRemoteConfigValue(LANGUAGE_ENABLE);
    List<Text> languages = List<Text>::Empty();
    if (codes.empty()) return languages;
    for (const std::string& code : Pieces(codes, ',')) languages.Add(code);
    return languages;
}

Text GetConfigSetName() {
    // With a CONFIG_VERSION of 12 and no override, the name is "update_12".
    return GetRemoteConfigString(KEY_CONFIG_SET_OVERRIDE, "update_" + std::to_string(Constants::CONFIG_VERSION));
}

bool IsChooseReward() { return GetRemoteConfigInt(CHOOSE_REWARD) > 0; }

UserSegmentFilter GetUserSegmentFilter() { return ParseOrBuiltIn<UserSegmentFilter>(USER_SEGMENT_FILTER); }
ArenaHeroBotConfig GetArenaHeroBotConfig() { return ParseOrBuiltIn<ArenaHeroBotConfig>(ARENA_HERO_BOT); }
// Skips the remote value, unlike GetArenaHeroBotConfig, which comes here only as a fallback.
ArenaHeroBotConfig GetBuiltInArenaHeroBotConfig() { return BuiltIn<ArenaHeroBotConfig>(ARENA_HERO_BOT); }

}
