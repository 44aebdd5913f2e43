/*
 * Supplies the strike side of RotationPanel: what to request, how to make a card and where the
 * chosen mission goes. RequestList draws random ids and sends them with the request, whose answer
 * comes back through ThenShowList, while a boost returns through ThenShowPurchase.
 */
#include "hub/modes/PanelStrike.h"

#include "backend/operations/ModeOperations.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/SimpleLog.h"
#include "framework/tutorial/TutorialTrigger.h"

REFLECT_COMPONENT(PanelStrike, RotationPanel, FIELDS(m_PrefabItemStrikeMission, strikeInfo), METHODS())

void PanelStrike::RequestList() {
    const List<int> drawn = StrikeUtils::BuildRandomStrikeMissions();
    SimpleLog::Log("Random strike missions: ", json::ToText(drawn));
    APIHelper::GetStrikeData(drawn, ThenShowList());
}

void PanelStrike::RequestBoost(int missionId) { APIHelper::BoostStrikeMission(missionId, ThenShowPurchase()); }

ItemRotatingMission* PanelStrike::AddCard(int missionId) {
    ItemStrikeMission* card = MyUtils::AddCell(m_PrefabItemStrikeMission, *m_GridList);
    // The id must have a row in the config, as the result is dereferenced at once.
    card->SetStrikeMission(*DBHelper::GetStrikeMission(missionId));
    return card;
}

void PanelStrike::SetMission(int missionId) {
    const auto mission = DBHelper::GetStrikeMission(missionId);
    // The info panel and the shared game data have to change together, or the panel would describe
    // another mission than the current one.
    strikeInfo->m_StrikeMissionModel = mission;
    GameDataManager::getInstance()->m_CurStrikeMission = DBHelper::GetMissionStrikeModeFromConfig(mission);
}

void PanelStrike::TriggerTutorial(int playerLevel) const { TutorialTrigger::TriggerStrikeLoadDone(playerLevel); }
