#pragma once
#include "data/tuning/Key.h"

// Strike, survival and challenge. Time frames are hours.
namespace Tuning {
inline constexpr IntKey UNLOCK_LEVEL{"*_unlock_level", 8}; // of a section of the hub

inline constexpr FormulaKey STRIKE_POWER_REQUIRE_FN{"strike_power_require_fn", "best_power-(1500/level)",
                                                    "best_power,level"};
inline constexpr FormulaKey STRIKE_ENEMY_FN{"strike_enemy_fn", "0.85+level/40+0.2*(1-1500/(level*best_power))",
                                            "best_power,level"};

inline constexpr IntKey SURVIVAL_TIME_FRAME{"survival_time_frame", 6};
inline constexpr FormulaKey SURVIVAL_POWER_REQUIRE_FN = STRIKE_POWER_REQUIRE_FN.Named("survival_power_require_fn");
inline constexpr FormulaKey SURVIVAL_ENEMY_FN{"survival_enemy_fn",
                                              "(0.85+level/40+0.2*(1-1500/(level*best_power)))*1.75^(check_point-1)",
                                              "best_power,level,check_point"};

inline constexpr IntKey CHALLENGE_TIME_FRAME{"challenge_time_frame", 6};
inline constexpr IntKey CHALLENGE_MISSION_DEFAULT_GOLD{"challenge_mission_default_gold", 100};
}
