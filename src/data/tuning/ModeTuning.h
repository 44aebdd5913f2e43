/*
 * Gives the modes beside the story their default time frames, prices, required power and enemy
 * strength. Survival borrows some of strike's formulas under names of its own.
 */
#pragma once
#include "data/tuning/Key.h"

// Strike, survival and challenge. Time frames are hours.
namespace Tuning {
// Of fills in the star: Of("strike") makes the name strike_unlock_level.
inline constexpr IntKey UNLOCK_LEVEL{"*_unlock_level", 8}; // of a section of the hub

inline constexpr IntKey STRIKE_TIME_FRAME{"strike_time_frame", 6};
inline constexpr IntKey STRIKE_INIT_MISSION{"strike_init_mission", -1}; // a shorter list grows with each finish
inline constexpr FormulaKey STRIKE_BOOST_RUBY_FUNC{"strike_boost_ruby_func", "boost_time*10", "boost_time"};
// A best power of 1000 at level 5 requires 1000-300 = 700; the allowance shrinks as the level
// grows.
inline constexpr FormulaKey STRIKE_POWER_REQUIRE_FN{"strike_power_require_fn", "best_power-(1500/level)",
                                                    "best_power,level"};
// Level 10 with a best power of 1000 gives 0.85+0.25+0.2*0.85 = 1.27. Both variables are divisors,
// so neither may be 0.
inline constexpr FormulaKey STRIKE_ENEMY_FN{"strike_enemy_fn", "0.85+level/40+0.2*(1-1500/(level*best_power))",
                                            "best_power,level"};

inline constexpr IntKey SURVIVAL_TIME_FRAME{"survival_time_frame", 6};
inline constexpr IntKey SURVIVAL_INIT_MISSION{"survival_init_mission", -1};
// Named copies the default and the variables, so a new default for strike changes survival, too.
inline constexpr FormulaKey SURVIVAL_BOOST_RUBY_FUNC = STRIKE_BOOST_RUBY_FUNC.Named("survival_boost_ruby_func");
inline constexpr TextKey SURVIVAL_CHEST_DATA{"survival_chest_data",
                                             R"({"chests": [{"chest_ref_id":2, "chest_type":"wood"}]})"};
inline constexpr IntKey EVENT_SURVIVAL_CHECKPOINT{"event_survival_checkpoint", 2}; // from here a defeat counts, too
inline constexpr TextKey START_CHRISTMAS{"start_christmas", "20/12/2019"};
inline constexpr TextKey END_CHRISTMAS{"end_christmas", "10/01/2020"};
inline constexpr FormulaKey SURVIVAL_POWER_REQUIRE_FN = STRIKE_POWER_REQUIRE_FN.Named("survival_power_require_fn");
// Strike's formula, times 1.75 for each checkpoint after the first: 1.27 becomes about 2.22 at
// checkpoint 2.
inline constexpr FormulaKey SURVIVAL_ENEMY_FN{"survival_enemy_fn",
                                              "(0.85+level/40+0.2*(1-1500/(level*best_power)))*1.75^(check_point-1)",
                                              "best_power,level,check_point"};

inline constexpr IntKey CHALLENGE_TIME_FRAME{"challenge_time_frame", 6};
inline constexpr IntKey CHALLENGE_TICKET_RESET{"challenge_ticket_reset", 2};
inline constexpr IntKey CHALLENGE_MISSION_DEFAULT_GOLD{"challenge_mission_default_gold", 100};
}
