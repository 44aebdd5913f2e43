#pragma once
#include "data/tuning/Key.h"

// The arena, its markets and the leaderboards. Frames are in hours, prices in rubies.
namespace Tuning {
inline constexpr IntKey ARENA_MAX_TICKET{"arena_max_ticket", 3};
inline constexpr IntKey ARENA_TICKET_TIME_FRAME{"arena_ticket_time_frame", 2};
inline constexpr IntKey ARENA_TICKET_PRICE{"arena_ticket_price", 50};
inline constexpr IntKey ARENA_TIME_FRAME{"arena_time_frame", 6}; // of the opponents and of the arena's shop
inline constexpr IntKey ARENA_RESET_PRICE{"arena_reset_price", 50};
inline constexpr IntKey ARENA_REWARD_TIME_FRAME{"arena_reward_time_frame", 2}; // a season, in days
inline constexpr FloatKey PVP_CD_REDUCE{"pvp_cd_reduce", 1};

// What a match pays. Those that end in 50 count for a player without a rank, and against an opponent beyond rank 50.
inline constexpr char kOfAMatch[] = "rank,alive_hero,enemy_rank,board";
inline constexpr FormulaKey WIN_TROPHY_REWARD{"win_trophy_reward", "14+alive_hero+(rank-enemy_rank)/5-board",
                                              kOfAMatch};
inline constexpr FormulaKey LOSE_TROPHY_REWARD{"lose_trophy_reward", "11-(rank-enemy_rank)/5", kOfAMatch};
inline constexpr FormulaKey WIN_TOKEN_REWARD{"win_token_reward", "11+(rank-enemy_rank)/5", kOfAMatch};
inline constexpr FormulaKey LOSE_TOKEN_REWARD{"lose_token_reward", "2+(rank-enemy_rank)/50", kOfAMatch};
inline constexpr FormulaKey WIN_TROPHY_REWARD_50 = WIN_TROPHY_REWARD.Named("win_trophy_reward_50");
inline constexpr FormulaKey LOSE_TROPHY_REWARD_50 = LOSE_TROPHY_REWARD.Named("lose_trophy_reward_50");
inline constexpr FormulaKey WIN_TOKEN_REWARD_50 = WIN_TOKEN_REWARD.Named("win_token_reward_50");
inline constexpr FormulaKey LOSE_TOKEN_REWARD_50 = LOSE_TOKEN_REWARD.Named("lose_token_reward_50");

inline constexpr IntKey ARENA_SHOP_RESET_PRICE{"arena_shop_reset_price", 100};
inline constexpr IntKey BLACK_MARKET_RESET_PRICE{"black_market_reset_price", 100};
inline constexpr IntKey BLACK_MARKET_TIME_FRAME{"black_market_time_frame", 6};

inline constexpr IntKey LEADERBOARD_TIME_FRAME{"leaderboard_time_frame", 2};
}
