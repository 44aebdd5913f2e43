#pragma once
#include "data/records/Boards.h"
#include "engine/ui/UI.h"

class Avatar;
class ItemHero;
class ItemReward;
struct DBRankReward;

// A row of a league's list.
class ArenaTopPlayer : public Component {
    COMPONENT(ArenaTopPlayer)
public:
    Ref<Label> txtName;
    Ref<Avatar> avatar;

    static Row<DBRankReward> SeasonReward(int board, int rank); // none for a rank that gets nothing
    void SetArenaTop(const DBTopArena& row);
    void SetMyArena(const DBPlayerArena& arena, int rank);

private:
    void SetStanding(const DBPlayerArena& arena, int rank, bool isMe);
    void SetReward(int board, int rank);

    Ref<Image> bgMe, bgOther;
    Ref<Label> txtIndex, txtScore, txtTrophy;
    Ref<ItemHero> m_PrefabArenaHeroCard;
    Ref<Object> heroHolder;
    Ref<ItemReward> itemReward;
};

// The list of such rows.
class ArenaListAdapter : public RecyclingList {
    COMPONENT(ArenaListAdapter)
public:
    void SetItems(const Rows<DBTopArena>& rows);
};
