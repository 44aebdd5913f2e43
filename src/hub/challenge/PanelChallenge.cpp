#include "hub/challenge/PanelChallenge.h"

#include "backend/api/ErrorMgr.h"
#include "economy/missions/ChallengeUtils.h"
#include "engine/core/Notifications.h"
#include "engine/core/UnlessGone.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/settings/Constants.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "hub/challenge/PopupChallengeMission.h"

REFLECT_COMPONENT(PanelChallenge, MissionPanel,
                  FIELDS(m_PrefabChallengeMissionItem, m_PrefabChallengeArrow, m_GridList, challengeRewards, btnTest,
                         txtResetTime),
                  METHODS(ClickTest))

namespace {
constexpr int kMinute = 60;
constexpr float kToastSeconds = 2;

void Tell(const Text& message) { Toast::getInstance()->showToast(message, kToastSeconds); }
}

void PanelChallenge::LoadInit() {
    m_Period = ChallengeUtils::GetPeriod();
    ShowListChallenge(/*force*/ false);
    challengeRewards->UpdateUI();
    btnTest->SetActive(Constants::TEST_MODE);
    UpdateTimeReset();
}

void PanelChallenge::ClickTest() {
    ShowListChallenge(/*force*/ true);
    challengeRewards->UpdateUI();
}

void PanelChallenge::ShowListChallenge(bool force) {
    listChallengeMissions = ChallengeUtils::GetListMission(force);
    MyUtils::RemoveAllChildrenObject(*m_GridList);
    for (const auto& mission : listChallengeMissions) {
        ChallengeMissionItem* card = MyUtils::AddCell(m_PrefabChallengeMissionItem, *m_GridList);
        card->SetChallengeMission(mission, ChallengeUtils::CanPlayMission(*mission, listChallengeMissions));
        card->OnClickChallengeMission = [this](Row<DBChallengeMission> chosen) { ClickMission(chosen); };
        if (mission != listChallengeMissions.back()) MyUtils::AddCell(m_PrefabChallengeArrow, *m_GridList);
    }
}

// ---- the period

void PanelChallenge::OnUpdate() {
    if (!ReloadIfPeriodIsOver() && Time::Now() >= nextUpdate) UpdateTimeReset();
}

bool PanelChallenge::ReloadIfPeriodIsOver() {
    if (ChallengeUtils::GetCurrentChallengeTimeFrame() == m_Period.key) return false;
    if (auto* dialog = PopupChallengeMission::Existing()) dialog->Hide();
    LoadInit();
    Notifications::Post(GameEvent::EVENT_UPDATE_CHALLENGE_TAB);
    return true;
}

void PanelChallenge::UpdateTimeReset() {
    nextUpdate = std::floor(Time::Now()) + kMinute;
    const int minutes = static_cast<int>((m_Period.end - Time::UtcNow()) / kMinute);
    txtResetTime->SetText(LanguageUtils::Caption("reset_in") + " " + MyUtils::FormatTimeMinutes(minutes));
}

// ---- the choice

void PanelChallenge::ClickMission(const Row<DBChallengeMission>& mission) {
    if (ReloadIfPeriodIsOver()) return;
    if (ChallengeUtils::StarsOf(*mission) >= ChallengeUtils::kMostStars)
        return Tell(LanguageUtils::GetLocalizeString("challenge_completed", "Mission is already completed!"));
    if (!ChallengeUtils::CanPlayMission(*mission, listChallengeMissions))
        return Tell(ErrorMgr::getErrorCodeString(ErrorCode::CHALLENGE_MISSION_NOT_UNLOCK));
    PopupChallengeMission::getInstance()->Show(mission, UnlessGone(this, &PanelChallenge::ClickPlayMission));
}

void PanelChallenge::ClickPlayMission(const Row<DBChallengeMission>& mission) {
    if (!ReloadIfPeriodIsOver()) PopupChallengeMission::OpenHeroRoom(mission);
}
