#pragma once
#include "data/tuning/Key.h"

// The start of the game, and its downloads.
namespace Tuning {
inline constexpr TextKey SPLASH_NAME{"splash_name", ""}; // the picture of the next start
inline constexpr IntKey NUM_LOADING_TIP{"num_loading_tip", 0};
inline constexpr TextKey LANG_NAME{"lang_name_*", ""};  // what a language calls itself
inline constexpr IntKey BUNDLE_VERSION{"*_version", 1}; // of a bundle
inline constexpr IntKey FORCE_UPDATE_BUNDLE{"force_update_bundle", 0};
inline constexpr IntKey UPDATE_VIA_ASSET_BUNDLE{"update_via_asset_bundle", 0};
}
