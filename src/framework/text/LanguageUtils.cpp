#include "framework/text/LanguageUtils.h"

#include <cstdlib>
#include <set>

#include "data/facade/Texts.h"
#include "engine/core/World.h"
#include "engine/values/Case.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/remote/StartupKeys.h"

// ---- texts

static Text TextFor(const Row<DBGameLanguage>& row, const Text& language) {
    const Text* text = row ? row->languages.Find(language) : nullptr;
    return text ? *text : Text();
}

static void WarnOnce(const std::string& warning) {
    struct Told : std::set<std::string> {};
    if (World::Get().Module<Told>().insert(warning).second) Log::Warning(warning);
}

Text LanguageUtils::GetLocalizeString(const Text& name_code, const Text& local, const Text& default_value) {
    if (!Database::IsOpen()) return default_value;
    const auto row = DBHelper::GetLanguageByNameCode(name_code);
    if (Text own = TextFor(row, local); !own.empty()) return own;
    const Text english = TextFor(row, "en");
    const Text& text = english.empty() ? default_value : english;
    if (!text.empty()) WarnOnce("no text for '" + name_code + "' in '" + local + "'"); // else it was only asked about
    return text;
}
Text LanguageUtils::GetLocalizeString(const Text& name_code, const Text& default_value) {
    return GetLocalizeString(name_code, GamePlayerPrefs::GetLocalize(), default_value);
}
Text LanguageUtils::GetLocalizeShort(const Text& name_code) { return GetLocalizeString(name_code, name_code); }
Text LanguageUtils::Caption(const Text& name_code) { return ToUpper(GetLocalizeShort(name_code)); }
bool LanguageUtils::CheckExist(const Text& name_code) { return !GetLocalizeString(name_code, "").empty(); }

// ---- the device's language

namespace {
// The codes that the game's tables use; most are the usual ones.
constexpr std::pair<std::string_view, const char*> kOwnCodes[] = {
    {"be", "by"}, {"zh", "cn"}, {"he", "iw"}, {"id", "in"}, {"nb", "no"},
    {"nn", "no"}, {"bs", "sh"}, {"hr", "sh"}, {"sr", "sh"}, {"vi", "vn"},
};
constexpr std::string_view kUsualCodes =
    "af ar eu bg ca cs da nl en et fo fi fr de el iw hu is in it ja ko lv lt no pl "
    "pt ro ru sh sk sl es sv th tr uk";

std::string_view DeviceLocale() {
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(variable); value && *value) return value;
    return "";
}

std::string_view CodeOf(std::string_view locale) {
    const std::string_view language = locale.substr(0, locale.find_first_of("_.@"));
    for (const auto& [usual, own] : kOwnCodes)
        if (usual == language) return own;
    const bool isUsual = language.size() == 2 && kUsualCodes.find(language) != std::string_view::npos;
    return isUsual ? language : "en";
}
}

Text MyUtils::GetLanguageCode() {
    const Text code(CodeOf(DeviceLocale()));
    Log::Info("Lang: " + ToUpper(code));
    return code;
}

void LanguageUtils::CheckLanguage() {
    if (GetRemoteConfigInt(MyFirebase::AUTO_CHECK_LANGUAGE) < 1) return;
    if (!GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_MY_LOCALIZE).empty()) return; // chosen before
    const Text device = MyUtils::GetLanguageCode();
    const List<Text> enabled = MyFirebase::GetEnableLanguages();
    const bool isEnabled = std::find(enabled.begin(), enabled.end(), device) != enabled.end();
    const bool isKnown = device == "ru" || device == "fr" || device == "cn";
    if (device == "vn" || (isKnown && isEnabled)) GamePlayerPrefs::SaveLocalize(device);
}
