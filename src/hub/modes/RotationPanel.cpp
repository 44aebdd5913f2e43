/*
 * Runs a hub section whose missions change with a period. LoadInit notes the current period, then
 * requests the list or draws the stored one. Drawing rebuilds the cards and ends in Choose, which
 * keeps the cards, the info and the play state in step. A press first compares m_Period with the
 * current period; if that has changed, the panel reloads and the press is dropped.
 */
#include "hub/modes/RotationPanel.h"

#include "data/facade/Account.h"
#include "data/state/GameDataManager.h"
#include "economy/missions/MissionUtils.h"
#include "engine/core/UnlessGone.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/SimpleLog.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/SceneEquipment.h"
#include "shell/header/UIHeader.h"
#include "shop/shortages/PopupStamina.h"

REFLECT_COMPONENT(RotationPanel, MissionPanel,
                  FIELDS(m_GridList, m_PrefabItemMissionLock, m_PrefabItemMissionEmpty, m_NoMissionInfo, txtResetTime,
                         m_CountdownEvery),
                  METHODS())

static constexpr float kBetweenCards = 0.15f;

void RotationPanel::LoadInit() {
    Info().ActionReady = UnlessGone(this, &RotationPanel::ClickReady);
    Info().SetActionText(LanguageUtils::GetLocalizeShort("ready"));
    // ReloadIfPeriodIsOver compares with this key. If it kept the old one, each update would load
    // the panel again.
    m_Period = Rules().GetPeriod();
    UpdateRemoteData();
    UpdateTimeReset();
}

void RotationPanel::UpdateRemoteData() { Rules().ShouldReload() ? RequestList() : LoadMissionList(); }

// ---- the period

void RotationPanel::OnUpdate() {
    // The period is checked on each update, the text only when nextUpdate is due. A reload sets
    // the text itself.
    if (!ReloadIfPeriodIsOver() && Time::Now() >= nextUpdate) UpdateTimeReset();
}

bool RotationPanel::ReloadIfPeriodIsOver() {
    if (Rules().GetPeriod().key == m_Period.key) return false;
    LoadInit();
    return true;
}

void RotationPanel::UpdateTimeReset() {
    // The floor keeps the updates on whole steps: at 12.7 with a step of 1 the next is due at 13,
    // not at 13.7.
    nextUpdate = std::floor(Time::Now()) + m_CountdownEvery;
    // A begun minute is dropped: 119 seconds left give 1, and 59 give 0.
    const int minutes = static_cast<int>((m_Period.end - Time::UtcNow()) / 60);
    txtResetTime->SetText(LanguageUtils::Caption("reset_in") + " " + MyUtils::FormatTimeMinutes(minutes));
}

// ---- the cards

void RotationPanel::LoadMissionList() {
    MyUtils::RemoveAllChildrenObject(*m_GridList);
    m_Cards.clear();
    auto open = Rules().GetOpenMissions();
    open.resize(std::min(open.size(), MAX_DISPLAY_MISSION));
    for (const Rotation::Mission& mission : open) {
        ItemRotatingMission* card = AddCard(mission.id);
        card->ActionClick = UnlessGone(this, &RotationPanel::OnClickMission);
        // The card isn't in m_Cards yet, so the size counts those before it: the delays are 0,
        // 0.15 and 0.3.
        card->SetDelayAnim(kBetweenCards * static_cast<float>(m_Cards.size()));
        m_Cards.emplace_back(card);
    }
    if (open.size() < MAX_DISPLAY_MISSION) AddLastCard();
    // A redraw keeps the choice only if that mission is still among the cards shown, hence the
    // search after the cut to MAX_DISPLAY_MISSION.
    Choose(std::ranges::count(open, m_Chosen, &Rotation::Mission::id) ? m_Chosen : Rotation::kNoMission);
    TriggerTutorial(DBHelper::GetGameData()->level);
}

void RotationPanel::AddLastCard() {
    // With one or two cards and no boost to be had, nothing is added.
    if (Rules().CanBoostNewMission()) {
        ItemMissionLock* lock = MyUtils::AddCell(m_PrefabItemMissionLock, *m_GridList);
        lock->SetData(Rules().GetRubyBoost());
        lock->SetDelayAnim(kBetweenCards * static_cast<float>(m_Cards.size()));
        lock->ActionUnlockMission = UnlessGone(this, &RotationPanel::UnlockMoreMission);
    } else if (m_Cards.empty()) {
        MyUtils::AddCell(m_PrefabItemMissionEmpty, *m_GridList);
    }
}

void RotationPanel::OnClickMission(int missionId) {
    if (!ReloadIfPeriodIsOver()) Choose(missionId);
}

void RotationPanel::Choose(int missionId) {
    m_Chosen = missionId;
    const bool isAny = missionId != Rotation::kNoMission;
    for (const auto& card : m_Cards) card->SetSelected(missionId);
    Info().SetActive(isAny);
    m_NoMissionInfo->SetActive(!isAny);
    if (!isAny) return;
    GameDataManager::getInstance()->m_GameMode = Rules().mode;
    SetMission(missionId);
    Info().UpdateUI();
}

void RotationPanel::ClickReady() {
    if (ReloadIfPeriodIsOver() || m_Chosen == Rotation::kNoMission) return;
    Choose(m_Chosen); // another section may have made its choice since
    // The stamina is read after Choose, which has just set the info to this mission.
    if (!MissionUtils::CheckStamina(Info().stamina_require)) return PopupStamina::getInstance()->Show(Rules().name);
    SimpleLog::Log(Text("Play ") + Rules().name + " mission");
    SceneEquipment::SHOW_MISSION = true;
    SceneEquipment::AUTO_PLAY = false;
    SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
}

void RotationPanel::UnlockMoreMission() {
    if (!ReloadIfPeriodIsOver()) RequestBoost(Rules().GetNextMission());
}

void RotationPanel::OnBoostAnswered() {
    UIHeader::getInstance()->UpdateUI();
    LoadMissionList();
}
