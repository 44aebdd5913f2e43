/*
 * Parses settings.json once, at the first Get, and answers from that result afterwards; an absent
 * or malformed file leaves the names without values.
 */
#include "framework/settings/Settings.h"

#include "engine/json/Json.h"
#include "engine/resources/Resources.h"

static json::Node Load() {
    if (Settings::isIgnored) return {};
    const auto text = Resources::ReadFile("settings.json");
    if (!text) return {};
    try {
        return json::Node::Parse(*text);
    } catch (const JsonError& e) {
        Log::Error(std::string("assets/settings.json: ") + e.what());
        return {};
    }
}

Text Settings::Get(std::string_view name) {
    // isIgnored has to be set before the first call, since Load does not run again.
    static const json::Node all = Load();
    return all[name].AsText("");
}
