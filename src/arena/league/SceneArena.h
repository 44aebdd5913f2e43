#pragma once
#include "backend/boards/BoardCalls.h"
#include "economy/arena/ArenaUtils.h"
#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"

class ArenaListAdapter;
class ArenaTopPlayer;
class ButtonTab;
class ButtonTabHolder;
class ItemReward;

// The arena's entrance: the player's league, its season, the tickets, and the ways to a fight and to the shop.
class SceneArena : public MyScene {
    COMPONENT(SceneArena)
public:
    static constexpr int NUM_ARENA_BOARD = ArenaUtils::kLeagues;

    Ref<ArenaListAdapter> arenaTopAdapter;
    Ref<ArenaTopPlayer> myArena;

    static void Open();
    static void UpdateArenaToServer(); // the stored team, as its heroes are now

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void MakeTabs();
    void ShowLeague(int board);
    void KeepTime();
    void CheckTimeTicket();
    void UpdateArenaTicket();
    void CheckTimeArenaSeason();
    void ShowShopNotice();
    void OnArenaShopClose();

    void StartLoad();
    void LoadBoard();
    void ShowAnswer(const V2_ArenaTopResponse& answer);
    void ShowBoard(int board);
    void SetMyRank(int myArenaRank);
    void SetMyReward(int board, int rank);

    void OnClickBoard(int index);
    void ClickPlayArena();
    void ClickShop();
    void TestMoney();

    Ref<ButtonTabHolder> arenaTabHolder;
    Ref<ButtonTab> m_PrefabArenaTab;
    Ref<Label> txtArenaToken, txtStart, txtResetTime, txtTicket, txtTimeReset;
    Ref<Image> arenaProgress, m_ImgLeague;
    Ref<ItemReward> arenaReward;
    Ref<Object> btnShopArena, btnStart, m_EmptyHint;
    int current_board = 0;
    bool canStart = false; // the board has answered
};
