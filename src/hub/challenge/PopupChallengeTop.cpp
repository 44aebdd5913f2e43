#include "hub/challenge/PopupChallengeTop.h"

#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/facade/Ranks.h"
#include "economy/missions/ChallengeUtils.h"
#include "engine/values/Number.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/TextUtils.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(ChallengeTopItem, Component,
                  FIELDS(txtIndex, txtName, txtTime, avatar, rewardHolder, rankColor, bgColor), METHODS())
REFLECT_COMPONENT(ChallengeTopItemNotRank, Component, FIELDS(avatar, txtName, txtScore), METHODS())
REFLECT_COMPONENT(PopupChallengeTop, PopupBase,
                  FIELDS(m_GridList, m_TxtEmpty, m_PrefabChallengeTopItem, m_PrefabChallengeTopItemNotRank, txtName,
                         txtTimeReset, tabHolder),
                  METHODS())

namespace {

constexpr int kThisWeek = 0, kLastWeek = 1; // tabs

Text NameText(const Text& username) { return username.empty() ? "NO NAME" : Label::Escape(username); }
Text TimeText(float seconds) { return Decimals(FloatValueRound::roundValue(seconds, 2), 2, 2) + "s"; }

const char* ColorOfRank(int rank) {
    constexpr const char* kMedals[] = {"eb9b00", "abc8d2", "e66e17"};
    return rank >= 1 && rank <= std::ssize(kMedals) ? kMedals[rank - 1] : "20ccfc";
}

}

void ChallengeTopItem::SetTopPlayer(const DBTopChallenge& row, int rank, int myId) {
    txtIndex->SetText(std::to_string(rank));
    txtName->SetText(NameText(row.username));
    txtTime->SetText(TimeText(row.time_finish));
    avatar->LoadAvatar(row.avatar);
    const bool isMine = row.playerId == myId;
    rankColor->SetColor(MyUtils::ParseColor(isMine ? "73e434" : ColorOfRank(rank)));
    if (isMine) bgColor->SetColor(MyUtils::ParseColor("53BE21"));
    const auto prize = DBHelper::GetRankReward("challenge", rank);
    rewardHolder->SetActive(prize && prize->rewards);
    if (prize && prize->rewards) OfferMgr::Show(*prize->rewards, *rewardHolder);
}

void ChallengeTopItemNotRank::SetData(const DBPlayer& player, float seconds) {
    avatar->LoadAvatar(player.avatar);
    txtName->SetText(NameText(player.username));
    txtScore->SetText(seconds > 0 ? TimeText(seconds) : LanguageUtils::Caption("none"));
}

void PopupChallengeTop::Show(const Row<DBChallengeMission>& mission, const Text& board) {
    constexpr int kHour = 3600;
    _mission = mission;
    PopupBase::Show();
    tabHolder->OnTabSelected = [this](int tab) { OnTabSelected(tab); };
    tabHolder->SetTab(board == ChallengeUtils::GetLastWeekBoard(*mission) ? kLastWeek : kThisWeek);
    txtName->SetText(LanguageUtils::Caption(mission->name));
    ShowRows(board.empty() ? ChallengeUtils::GetThisWeekBoard(*mission) : board);
    const int hours = static_cast<int>((ChallengeUtils::GetEndOfWeek() - Time::UtcNow()) / kHour);
    txtTimeReset->SetText(LanguageUtils::Caption("reset_in") + " " + MyUtils::FormatTimeHours(hours));
}

void PopupChallengeTop::ShowRows(const Text& board) {
    const auto stored = DBHelper::GetTopChallengeList(_mission->missionId, board);
    std::vector<Row<DBTopChallenge>> rows(stored.begin(), stored.end());
    std::ranges::stable_sort(rows, {}, &DBTopChallenge::rank);
    const int myId = DBHelper::GetPlayerId();
    m_TxtEmpty->SetActive(rows.empty());
    MyUtils::RemoveAllChildrenObject(*m_GridList);
    for (const auto& row : rows)
        MyUtils::AddCell(m_PrefabChallengeTopItem, *m_GridList)->SetTopPlayer(*row, row->rank, myId);
    const auto me = DBHelper::GetPlayer();
    if (me && !ChallengeUtils::IsPlayerInTop(myId, stored))
        MyUtils::AddCell(m_PrefabChallengeTopItemNotRank, *m_GridList)
            ->SetData(*me, ChallengeUtils::getMyscore(board, *_mission));
}

void PopupChallengeTop::OnTabSelected(int tab) {
    using namespace ChallengeUtils;
    Show(_mission, tab == kThisWeek ? GetThisWeekBoard(*_mission) : GetLastWeekBoard(*_mission));
}
