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
    Ref<Label> txtName;
    Ref<Avatar> avatar;
    OnLeaderBoardRow OnClickLeaderBoard;

    void SetPlayer(const Row<DBLeaderBoard>& row, LeaderBoardType type);

private:
    void OnClick();

    Ref<Label> txtIndex, txtScore;
    Ref<ImageAnim> scoreIcon;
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
    void SetHero(const PlayerHeroItem& hero);

private:
    Ref<ItemHero> itemHero;
    Ref<Label> txtPower;
    Ref<BasicSlotItem> slotItem;
    Ref<Object> scoreItem;
};

// The chosen player of a leaderboard: the record, the strongest hero and three figures.
class LeaderBoardDetail : public Component {
    COMPONENT(LeaderBoardDetail)
public:
    Ref<Avatar> avatar;
    Ref<Label> txtName;

    void SetLeaderBoard(const DBLeaderBoard& row, LeaderBoardType type);

private:
    void AddStat(const Text& icon, const Text& key, const Text& value);

    Ref<LDHeroItem> m_PrefabLDHeroItem;
    Ref<HeroStatsItem> m_PrefabHeroStatsItem;
    Ref<Label> txtRank, txtRecord;
    Ref<Object> heroDataHolder, heroDataHolderStat;
    Ref<ImageAnim> scoreIcon;
};
