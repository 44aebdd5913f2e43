#include "arena/leaderboard/LeaderBoardPanels.h"

#include "engine/values/Number.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"

REFLECT_COMPONENT(BaseLeaderBoardPanel, Component,
                  FIELDS(txtBoardName, txtTimeReset, leaderBoardDetail, leaderBoardGridAdapter, myScore, m_EmptyHint,
                         m_DetailHint),
                  METHODS())
REFLECT_COMPONENT(BoardPanel, MissionPanel, FIELDS(baseLeaderBoardPanel), METHODS())
REFLECT_COMPONENT(PanelTotalPower, BoardPanel, FIELDS(), METHODS())
REFLECT_COMPONENT(PanelBestHero, BoardPanel, FIELDS(), METHODS())
REFLECT_COMPONENT(PanelCoinCollected, BoardPanel, FIELDS(), METHODS())

void BaseLeaderBoardPanel::SetName(const Text& key) { txtBoardName->SetText(LanguageUtils::GetLocalizeShort(key)); }

void BaseLeaderBoardPanel::UpdateList(const Rows<DBLeaderBoard>& rows, LeaderBoardType type) {
    leaderBoardGridAdapter->SetItems(rows, type, std::bind_front(&BaseLeaderBoardPanel::ClickLeaderBoard, this));
    m_EmptyHint->SetActive(rows.empty());
    if (rows.empty())
        ShowDetail(false);
    else
        ClickLeaderBoard(rows[0], type);
    ShowMyScore(rows, type);
}

void BaseLeaderBoardPanel::ClickLeaderBoard(const Row<DBLeaderBoard>& row, LeaderBoardType type) {
    ShowDetail(true);
    leaderBoardDetail->SetLeaderBoard(*row, type);
    HMGameLog::ShowLeaderBoardItem(row->rank);
}

void BaseLeaderBoardPanel::ShowMyScore(const Rows<DBLeaderBoard>& rows, LeaderBoardType type) {
    const auto mine = LeaderBoardUtils::GetMyScore();
    const auto listed = std::ranges::find(rows, mine->playerId, &DBLeaderBoard::playerId);
    if (listed != rows.end()) mine->rank = static_cast<int>(listed - rows.begin()) + 1;
    myScore->SetActive(true);
    myScore->SetPlayer(mine, type);
    myScore->OnClickLeaderBoard = std::bind_front(&BaseLeaderBoardPanel::ClickLeaderBoard, this);
}

void BaseLeaderBoardPanel::ShowDetail(bool on) {
    leaderBoardDetail->SetActive(on);
    m_DetailHint->SetActive(!on);
}

void BaseLeaderBoardPanel::UpdateTime() {
    const int seconds = ToInt(LeaderBoardUtils::CurrentFrame().end - Time::UtcNow());
    txtTimeReset->SetText(LanguageUtils::Caption("reset_in") + " " + MyUtils::FormatTimeSeconds(seconds));
    CallLater(&BaseLeaderBoardPanel::UpdateTime, 1);
}

void BoardPanel::LoadInit() {
    baseLeaderBoardPanel->SetName(name_code);
    baseLeaderBoardPanel->UpdateList(LeaderBoardUtils::GetRows(Type()), Type());
}
