#pragma once
#include "arena/leaderboard/LeaderBoardUtils.h"
#include "engine/ui/UI.h"

class Avatar;
class BasicSlotItem;
class HeroStatsItem;
class ImageAnim;
class ItemHero;

using OnLeaderBoardRow = std::function<void(const Row<DBLeaderBoard>&, LeaderBoardType)>;

// A row of a leaderboard.
class LeaderBoardPlayer : public Component {
    COMPONENT(LeaderBoardPlayer)
public:
    Ref<Label> txtIndex, txtName, txtScore;
    Ref<Avatar> avatar;
    Ref<ImageAnim> scoreIcon;
    OnLeaderBoardRow OnClickLeaderBoard;

    void SetPlayer(const Row<DBLeaderBoard>& row, LeaderBoardType type);

private:
    void OnClick();

    Row<DBLeaderBoard> _leaderBoard;
    LeaderBoardType _type = LeaderBoardType::TotalPower;
};

// The list of such rows.
class LeaderBoardGridAdapter : public RecyclingList {
    COMPONENT(LeaderBoardGridAdapter)
public:
    void SetItems(const Rows<DBLeaderBoard>& rows, LeaderBoardType type, const OnLeaderBoardRow& onClick);
};

// A listed player's hero, with its weapon and power.
class LDHeroItem : public Component {
    COMPONENT(LDHeroItem)
public:
    Ref<ItemHero> itemHero;
    Ref<Label> txtPower;
    Ref<BasicSlotItem> slotItem;
    Ref<Object> scoreItem;

    void SetHero(const PlayerHeroItem& hero);
};

// The chosen player of a leaderboard: the record, the strongest hero and three figures.
class LeaderBoardDetail : public Component {
    COMPONENT(LeaderBoardDetail)
public:
    Ref<LDHeroItem> m_PrefabLDHeroItem;
    Ref<HeroStatsItem> m_PrefabHeroStatsItem;
    Ref<Avatar> avatar;
    Ref<Label> txtName, txtRank, txtRecord;
    Ref<Object> heroDataHolder, heroDataHolderStat;
    Ref<ImageAnim> scoreIcon;

    void SetLeaderBoard(const DBLeaderBoard& row, LeaderBoardType type);

private:
    void AddStat(const Text& icon, const Text& key, const Text& value);
};
