#include "arena/league/ArenaTopPlayer.h"

#include "arena/PlayerLooks.h"
#include "arena/leaderboard/LeaderBoardUtils.h"
#include "data/facade/Account.h"
#include "data/facade/Ranks.h"
#include "engine/core/Make.h"
#include "shell/cards/ItemHero.h"
#include "shell/cards/ItemReward.h"
#include "shell/header/Avatar.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(ArenaTopPlayer, Component,
                  FIELDS(bgMe, bgOther, txtIndex, txtName, txtScore, txtTrophy, avatar, m_PrefabArenaHeroCard,
                         heroHolder, itemReward),
                  METHODS())
REFLECT_COMPONENT(ArenaListAdapter, RecyclingList, FIELDS(), METHODS())

static constexpr float kOthersAlpha = 0.6f;

Row<DBRankReward> ArenaTopPlayer::SeasonReward(int board, int rank) {
    return DBHelper::GetRankReward("arena_" + std::to_string(board), rank);
}

void ArenaTopPlayer::SetArenaTop(const DBTopArena& row) {
    PlayerLooks::ShowName(*txtName, row.username);
    PlayerLooks::ShowAvatar(*avatar, row.avatar);
    SetStanding(row.arena.value_or(DBPlayerArena()), row.rank, row.playerId == DBHelper::GetPlayerId());
    SetReward(row.board, row.rank);
}

void ArenaTopPlayer::SetMyArena(const DBPlayerArena& arena, int rank) {
    const auto player = DBHelper::GetPlayer();
    PlayerLooks::ShowName(*txtName, player ? player->username : Text());
    PlayerLooks::ShowAvatar(*avatar, player ? player->avatar : Text());
    SetStanding(arena, rank, /*isMe*/ true);
    itemReward->SetActive(false);
}

void ArenaTopPlayer::SetStanding(const DBPlayerArena& arena, int rank, bool isMe) {
    PlayerLooks::ShowRank(*txtIndex, rank);
    txtTrophy->SetText(std::to_string(arena.trophy));
    txtScore->SetText(LeaderBoardUtils::FormatNumber(PlayerLooks::PowerOf(arena)));
    PlayerLooks::ShowTeam(*heroHolder, m_PrefabArenaHeroCard, arena.heros);
    bgMe->SetActive(isMe);
    bgOther->SetActive(!isMe);
    bgOther->SetColor(bgOther->m_Color.WithAlpha(kOthersAlpha));
}

void ArenaTopPlayer::SetReward(int board, int rank) {
    const auto reward = SeasonReward(board, rank);
    itemReward->SetActive(reward != nullptr);
    if (reward) OfferMgr::ShowOneItem(reward->rewards, itemReward.Get());
}

void ArenaListAdapter::SetItems(const Rows<DBTopArena>& rows) {
    RecyclingList::SetItems(rows.Count(),
                            [rows](Object& cell, int index) { Need<ArenaTopPlayer>(cell).SetArenaTop(*rows[index]); });
}
