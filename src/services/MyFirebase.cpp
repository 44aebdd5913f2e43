/*
 * Offers configuration values read from a JSON file, in two stages. InitAsync reads the file in a
 * job into a separate tree, and Activate puts that tree in force once the job is done; the getters
 * look only at the active one. So the order is InitAsync, wait for the job, Activate.
 */
#include "services/MyFirebase.h"

#include "engine/core/World.h"
#include "engine/json/Json.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "framework/Constants.h"
#include "framework/GameDataUtils.h"

namespace {

struct Values {
    std::shared_ptr<json::Node> active = std::make_shared<json::Node>(), fetched;
    Job fetch;
};

// Without a world there are no values either; the empty node makes the getters fall back to their
// defaults.
const json::Node& Find(const Text& key) {
    static const json::Node nothing;
    return World::Exists() ? (*World::Get().Module<Values>().active)[key] : nothing;
}

}

namespace MyFirebase {

Job InitAsync() {
    Values& values = World::Get().Module<Values>();
    // A new tree for each fetch: the job fills it while the getters go on reading the active one.
    values.fetched = std::make_shared<json::Node>();
    values.fetch = RunJob([fetched = values.fetched, file = Resources::PersistentFolder() + "/" + FILE_NAME] {
        if (const auto text = Files::Read(file)) *fetched = json::Node::Parse(*text);
    });
    return values.fetch;
}

void Activate() {
    Values& values = World::Get().Module<Values>();
    // An unfinished or failed fetch leaves the earlier values in force.
    if (values.fetch && values.fetch->isDone && !values.fetch->error) values.active = values.fetched;
}

Text GetRemoteConfigString(const Text& key, const Text& defaultValue) {
    // An empty text in the file counts as missing.
    const Text value = Find(key).AsText("");
    return value.empty() ? defaultValue : value;
}
int GetRemoteConfigInt(const Text& key, int defaultValue) { return Find(key).AsInt(defaultValue); }

List<Text> GetEnableLanguages() { return {"en", "vn"}; }

Text GetConfigSetName() {
    const std::string version = std::to_string(Constants::CONFIG_VERSION);
    // For version 7 the key ends in "_7" and the default is "update_7".
    return GetRemoteConfigString("configset_" + MyUtils::GetCurrentRuntimePlatform() + "_" + version,
                                 "update_" + version);
}

}
