#include "framework/settings/Constants.h"

#include "engine/core/RecentLog.h"
#include "framework/settings/Settings.h"

Text& Constants::ADMIN_CONFIG_TOKEN = BuildValue(Settings::Get("admin_config_token"));
Text& Constants::PASS_PHRASE = BuildValue(Settings::Get("pass_phrase"));
Text& Constants::FACEBOOK_APP_TOKEN = BuildValue(Settings::Get("facebook_app_token"));
Text& Constants::URL_POLICY = BuildValue(Settings::Get("url_policy"));
Text& Constants::URL_TOS = BuildValue(Settings::Get("url_tos"));

static bool IsOn(std::string_view setting) { return Settings::Get(setting) == "1" || Settings::Get(setting) == "true"; }
[[maybe_unused]] static const bool s_AreModesRead = [] {
    Constants::TEST_MODE = IsOn("test_mode");
    Constants::CHEAT_MODE = IsOn("cheat_mode");
    Log::PrintInfo(Constants::TEST_MODE);
    return true;
}();

DateTime& GameTime::start_game_time = Resettable(Time::UtcNow());
