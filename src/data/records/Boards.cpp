/*
 * Describes the arena and leaderboard records field by field and declares tables for those that
 * are CachableObjects. The others are values nested in them, or, like DBEnemyTrophy, only sent.
 */
#include "data/records/Boards.h"

// Inner values come before the records that hold them. A field added in the header has to be named
// here as well, spelled the same.
REFLECT(DBArenaHeroItem, type, item_id, item_level)
REFLECT(DBArenaHero, heroId, level, power, evolve, hp, hero_items)
REFLECT(DBArenaHeroData, total_power, arena_win, arena_lose, arena_rank, hero_list)
REFLECT(DBArenaChange, change_trophy)
REFLECT(DBPlayerArena, id, playerId, bot, trophy, token, board, power, enemy, time_frame, ticket, changes, heros)
REFLECT(DBEnemyTrophy, player_id, trophy_change)
REFLECT(DBArenaShopGenerateItem, id, item_type, item_id, shop_id, item_count, item_level, price_unit, market_type,
        price, status)
REFLECT(PlayerHeroWeaponItem, weapon_id, level)
REFLECT(PlayerHeroItem, hero_ref_id, level, evolve, power, weapon)
REFLECT(DBLeaderBoard, id, key, playerId, username, avatar, rank, level, total_gold, total_power, best_hero, hero_list)
REFLECT(DBTopArena, id, type, playerId, game_id, username, board, rank, avatar, level, status, arena)
REFLECT(DBTopChallenge, id, playerId, username, avatar, time_finish, pack, missionId, rank, board)

TABLE(DBPlayerArena, .isAutoincrement = true)
TABLE(DBArenaShopGenerateItem)
TABLE(DBLeaderBoard, .isAutoincrement = true)
TABLE(DBTopArena)
TABLE(DBTopChallenge, .isAutoincrement = true)
