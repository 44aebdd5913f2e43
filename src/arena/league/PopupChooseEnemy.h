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
    Ref<Label> txtName;
    Ref<Avatar> avatar;
    std::function<void(const Row<DBTopArena>&)> ClickAttack;

    void SetEnemy(const Row<DBTopArena>& enemy, int index, int myRank);
    void SetMyArena(const DBPlayerArena& arena, const Row<DBPlayer>& player, int rank);

private:
    void SetTeam(const DBPlayerArena& arena, int rank);
    void SetLoots(int myRank);
    void OnClickAttack();

    Ref<Label> txtRank, txtPower, txtTrophy, txtToken;
    Ref<Object> heroHolder, btnAttack;
    Ref<ItemHero> m_PrefabArenaHeroCard;
    Row<DBTopArena> _arenaPlayer;
};

// The three opponents of the moment. Attacking one leads to the preparation, where the ticket is spent.
class PopupChooseEnemy : public SingletonPopup<PopupChooseEnemy> {
    COMPONENT(PopupChooseEnemy)
public:
    Ref<Object> enemyList;

    void Show() override;

private:
    void LoadListEnemy();
    void UpdateTimeReset();
    void SetMyTeam();
    void ClickAttack(const Row<DBTopArena>& enemy);
    void ClickReset();

    Ref<Label> txtTimeReset, txtResetPrice;
    Ref<ArenaEnemy> m_PrefabArenaEnemy, myTeam;
    Text m_ShownFrame;
};
