/*
 * Declares the remote values that steer the start of the game, each a name with the default that
 * holds while neither a fetched nor a shipped value replaces it.
 */
#pragma once
#include "framework/settings/Constants.h"
#include "services/remote/MyFirebase.h"

// The start of the game.
namespace MyFirebase {
inline constexpr TextKey KEY_CONFIG_SET_OVERRIDE{"configset_{platform}_{version}", ""};
inline constexpr IntKey KEY_APP_VERSION{"{platform}_version", Constants::CONFIG_VERSION}; // the newest one
inline constexpr TextKey KEY_APP_UPDATE_MESSAGE{"app_update_message", ""};
inline constexpr IntKey FORCE_UPDATE{"force_update", 0};
inline constexpr IntKey KEY_SERVER_MAINTAIN{"server_maintain", 0};
inline constexpr TextKey KEY_SERVER_MAINTAIN_MSG{"server_maintain_msg", "Hello"};
inline constexpr TextKey KEY_SERVER_MAINTAIN_LINK{"server_maintain_link", ""};
inline constexpr TextKey REQUIRE_ONLINE{"require_online", ""}; // markers such as "open1"
inline constexpr IntKey AUTO_CHECK_LANGUAGE{"auto_check_language", 0};
// A test build reads "test_language_enable" instead, so its list of languages can differ from that
// of a release.
inline constexpr TextKey LANGUAGE_ENABLE{"language_enable", "en,vn", TEST_PREFIX};
inline constexpr IntKey GEAR_CACHE_BATCH_COUNT{"gear_cache_batch_count", 5};
}
