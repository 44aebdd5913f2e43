#pragma once
#include "arena/leaderboard/LeaderBoardCells.h"
#include "hub/map/MissionPanel.h"

// Shows one leaderboard at a time: its list, the chosen player, and the player's own row.
class BaseLeaderBoardPanel : public Component {
    COMPONENT(BaseLeaderBoardPanel)
public:
    Ref<LeaderBoardPlayer> myScore;

    void SetName(const Text& key);
    void UpdateList(const Rows<DBLeaderBoard>& rows, LeaderBoardType type);

protected:
    void OnStart() override { UpdateTime(); }

private:
    void ClickLeaderBoard(const Row<DBLeaderBoard>& row, LeaderBoardType type);
    void ShowMyScore(const Rows<DBLeaderBoard>& rows, LeaderBoardType type);
    void ShowDetail(bool on);
    void UpdateTime();

    Ref<Label> txtBoardName, txtTimeReset;
    Ref<LeaderBoardDetail> leaderBoardDetail;
    Ref<LeaderBoardGridAdapter> leaderBoardGridAdapter;
    Ref<Object> m_EmptyHint, m_DetailHint;
};

// A board, which fills that panel when its tab is chosen.
class BoardPanel : public MissionPanel {
    COMPONENT(BoardPanel)
public:
    void LoadInit() override;

protected:
    Ref<BaseLeaderBoardPanel> baseLeaderBoardPanel;

private:
    virtual LeaderBoardType Type() const = 0;
};

class PanelTotalPower : public BoardPanel {
    COMPONENT(PanelTotalPower)
    LeaderBoardType Type() const override { return LeaderBoardType::TotalPower; }
};

class PanelBestHero : public BoardPanel {
    COMPONENT(PanelBestHero)
    LeaderBoardType Type() const override { return LeaderBoardType::BestHero; }
};

class PanelCoinCollected : public BoardPanel {
    COMPONENT(PanelCoinCollected)
    LeaderBoardType Type() const override { return LeaderBoardType::TotalGold; }
};
