#pragma once
#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

// Build flags and fixed values. Those of the tester panel change while the game runs.
namespace Constants {
inline bool& TEST_MODE = BuildValue(false);  // debug log, test panels, "test_" keys of the remote configuration
inline bool& CHEAT_MODE = BuildValue(false); // cheat and tester tools
inline bool& TEST_ASSETBUNDLE_LOCAL = BuildValue(false);
inline bool& SHOW_LOG = Resettable(false);         // tester panel
inline bool& USE_ASSET_BUNDLE = BuildValue(false); // downloaded content comes before the built-in one
constexpr int CONFIG_VERSION = 64;                 // of the configuration data
constexpr int CLIENT_VERSION = 1;
constexpr int BUILD_NUMBER = 3;
inline bool& ENABLE_APPSFLYER = BuildValue(true); // the first attribution service
inline bool& ENABLE_ADJUST = BuildValue(false);   // the second one
inline bool& TEST_BANNER = BuildValue(false);     // the loading screen waits for the banner in any segment
inline bool& ENABLE_EVENT = BuildValue(true);
inline float& FIREBASE_LOAD_TIMEOUT = BuildValue(5.0f); // seconds, of the remote configuration at start
inline bool& SHOW_FPS = Resettable(false);              // tester panel
inline bool& SHOW_UI_TEST_INGAME = Resettable(false);
inline bool& HIDE_GAME_UI = Resettable(false);        // tester panel
inline bool& SHOW_TEXT_DAM = Resettable(true);        // tester panel: damage numbers
inline bool& ENABLE_ALL_FEATURES = Resettable(false); // tester panel
inline bool& HERO_IMMORTAL = Resettable(false);       // tester panel

// Supplied with a build, see Settings.h.
extern Text& ADMIN_CONFIG_TOKEN; // for the level data saves of the authoring tools
extern Text& PASS_PHRASE;        // the backend's salt
extern Text& FACEBOOK_APP_TOKEN;
extern Text& URL_POLICY;
extern Text& URL_TOS;
}

namespace GameConstants::WeaponConstants { // seconds
constexpr float DELTA_TIME_DPS = 0.1f;
constexpr float DELTA_TIME_RELOAD = 0.05f;
constexpr float TIME_KNOCK_BACK = 0.15f;
}
namespace WeaponConstants = GameConstants::WeaponConstants;

namespace CommonConfig {
constexpr float GRAVITY_SCALE = 3; // of the bodies of heroes and zombies
}

namespace GameTime {
extern DateTime& start_game_time; // UTC; the splash scene sets it again
}
