#pragma once
#include "data/tuning/Key.h"

// The story, and reviving.
namespace Tuning {
inline constexpr FormulaKey STAMINA_STORY_MODE_FUNC{"stamina_story_mode_func", "5+act_index*1", "act_index"};
inline constexpr IntKey MISSION_DEFAULT_GOLD{"mission_default_gold", 0}; // for a win without a new star
inline constexpr IntKey MISSION12_TO_HOME{"mission12_to_home", 1};

// Only while enemies don't grow with the hero's damage.
inline constexpr FormulaKey STORY_MODE_ENEMY_HP_SCALE{"story_mode_enemy_hp_scale", "1.27^act_index+act_index/15",
                                                      "act_index,number"};
inline constexpr FormulaKey STORY_MODE_ENEMY_DMG_SCALE = STORY_MODE_ENEMY_HP_SCALE.Named("story_mode_enemy_dmg_scale");

inline constexpr IntKey REVIVE_RUBY_DEFAULT{"revive_ruby_default", 5};
inline constexpr FormulaKey REVIVE_RUBY{"revive_ruby", "", "act_index"}; // in the story; else the price above
inline constexpr IntKey REVIVE_RUBY_SHOW_AD{"revive_ruby_show_ad", 10};  // a video revives up to this price
}
