/*
 * Fills two kinds of version label. AppVersionLabel is written once, at start, from the player,
 * the server address and the build's constants; LbVersion needs the client version alone and can
 * be written again through UpdateVersion.
 */
#include "shell/widgets/VersionLabels.h"

#include "backend/account/AccountCalls.h"
#include "backend/api/APIService.h"
#include "data/facade/Account.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/settings/Settings.h"
#include "services/remote/BuildConfigs.h"

REFLECT_COMPONENT(AppVersionLabel, Component, FIELDS(text), METHODS())
REFLECT_COMPONENT(LbVersion, Component, FIELDS(lbVersion), METHODS(UpdateVersion))

static Text ServerName() {
    const Text& address = APIService::API_ENDPOINT;
    // Settled before the settings are compared, so that an empty address can't match an empty
    // setting. An address that matches neither setting also counts as "Test".
    if (address.empty()) return "Test";
    if (address == Settings::Get("api_endpoint_premium")) return "Premium";
    return address == Settings::Get("api_endpoint_live") ? "Live" : "Test";
}

static std::string ForTesters() {
    const auto save = DBHelper::GetGameData();
    return " Date:" + BuildInfo::BUILD_TIME +
           " Map: " + std::to_string(GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT)) +
           " Segment: " + (save && save->data ? save->data->user_segment : Text(""));
}

void AppVersionLabel::OnStart() {
    const auto player = DBHelper::GetPlayer();
    if (!player) return text->SetText("");
    // The username stands in for a player without a game_id.
    const Text& name = player->game_id.empty() ? player->username : player->game_id;
    const bool isTest = Constants::TEST_MODE;
    // For a player "Ann" with client version 12 and a configuration set "main", the live server
    // gives "Ann:Version Live-12(main)". In test mode the configuration version follows the 12
    // after a dot. The name is escaped because it isn't a text of the program.
    text->SetText(Label::Escape(name) + ":Version " + ServerName() + "-" + std::to_string(Constants::CLIENT_VERSION) +
                  (isTest ? "." + std::to_string(Constants::CONFIG_VERSION) : "") + "(" + APIHelper::CONFIG_SET_NAME +
                  ")" + (isTest ? ForTesters() : ""));
}

void LbVersion::UpdateVersion() {
    if (!lbVersion) lbVersion = GetComponent<Label>();
    if (lbVersion) lbVersion->SetText("v." + std::to_string(Constants::CLIENT_VERSION));
}
