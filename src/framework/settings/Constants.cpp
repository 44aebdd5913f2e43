#include "framework/settings/Constants.h"

#include "framework/settings/Settings.h"

Text Constants::ADMIN_CONFIG_TOKEN = Settings::Get("admin_config_token");
Text Constants::PASS_PHRASE = Settings::Get("pass_phrase");
Text Constants::FACEBOOK_APP_TOKEN = Settings::Get("facebook_app_token");
Text Constants::URL_POLICY = Settings::Get("url_policy");
Text Constants::URL_TOS = Settings::Get("url_tos");

DateTime GameTime::start_game_time = Time::UtcNow();
