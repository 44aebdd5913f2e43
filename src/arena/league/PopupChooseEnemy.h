#pragma once
#include "data/records/Boards.h"
#include "data/records/PlayerAccount.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class Avatar;
class ItemHero;

// The card of an opponent, with what a win would bring; or that of the player's own team.
class ArenaEnemy : public Component {
    COMPONENT(ArenaEnemy)
public:
    Ref<Label> txtRank, txtName, txtPower, txtTrophy, txtToken;
    Ref<Avatar> avatar;
    Ref<Object> heroHolder, btnAttack;
    Ref<ItemHero> m_PrefabArenaHeroCard;
    std::function<void(const Row<DBTopArena>&)> ClickAttack;

    void SetEnemy(const Row<DBTopArena>& enemy, int index, int myRank);
    void SetMyArena(const DBPlayerArena& arena, const Row<DBPlayer>& player, int rank);

private:
    void SetTeam(const DBPlayerArena& arena, int rank);
    void SetLoots(int myRank);
    void OnClickAttack();

    Row<DBTopArena> _arenaPlayer;
};

// The three opponents of the moment. Attacking one leads to the preparation, where the ticket is spent.
class PopupChooseEnemy : public SingletonPopup<PopupChooseEnemy> {
    COMPONENT(PopupChooseEnemy)
public:
    Ref<Object> enemyList, m_EmptyHint;
    Ref<Label> txtTimeReset, txtResetPrice;
    Ref<ArenaEnemy> m_PrefabArenaEnemy, myTeam;

    void Show() override;

private:
    void LoadListEnemy();
    void UpdateTimeReset();
    void SetMyTeam();
    void ClickAttack(const Row<DBTopArena>& enemy);
    void ClickReset();

    Text m_ShownFrame;
};
