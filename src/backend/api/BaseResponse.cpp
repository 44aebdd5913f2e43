/*
 * Registers the answer and reward structs for reflection; a field added to either struct must also
 * be listed here to take part in it.
 */
#include "backend/api/BaseResponse.h"

REFLECT(BaseResponse, success, error_code, requestPath, requestTime, gold_need, ruby_need, ruby_price)
REFLECT(BaseRewardData, game_data, shards, shard_inc, gears, weapons, chests, medals, unlock_heros, badges, gold, ruby,
        exp, stamina, revive, is_next_level, level_up_rewards, tokens, stamina_type, trophy, arena_token, arena_ticket,
        shop_token, material, bp_token, skill_point)
REFLECT_DERIVED(BaseRewardResponse, BaseResponse, data)
