/*
 * Draws a story mission's name, goals, reward and stamina cost. MissionInfoBase::UpdateUI clears
 * the old goals and then calls ShowMission, which reads m_MissionModel without a check because
 * UpdateUI has already asked HasMission.
 */
#include "hub/info/MissionInfo.h"

#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/missions/MissionUtils.h"
#include "framework/text/LanguageUtils.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(MissionInfo, MissionInfoBase, FIELDS(txtMissionId), METHODS())

void MissionInfo::ShowMission() {
    const MissionStoryModeModel& mission = *m_MissionModel;
    ShowName();
    const auto progress = DBHelper::GetDBPlayerMission(mission.m_MissionId, NameOf(mission.m_Difficulty));
    // The order of m_ListReward gives each goal its index in the progress: the first entry is
    // checked as 0, the second as 1.
    int index = 0;
    for (const ItemRewardModel& star : mission.m_ListReward)
        AddRequirement().UpdateText(progress->check_is_complete(index++), star.m_RequirementType,
                                    star.m_RequirementValue);
    if (const auto config = DBHelper::GetMissionConfigById(mission.m_MissionId))
        OfferMgr::Show(MissionUtils::CalculateReward(*config, *progress, mission.m_Difficulty, /*coins*/ 0),
                       *rewardsHolder);
    const int actIndex = GameDataManager::GetStoryModeActIndex(mission.m_ActId, mission.m_Difficulty);
    ShowStamina(MissionUtils::GetStoryStamina(actIndex));
}

// Act 2, number 5 gives the caption of "mission" followed by 2.5, and Hard adds the caption of
// "hard" after it.
void MissionInfo::ShowName() {
    const MissionStoryModeModel& mission = *m_MissionModel;
    Text number = LanguageUtils::Caption("mission") + " " + std::to_string(mission.m_ActId) + "." +
                  std::to_string(mission.m_Number);
    if (mission.m_Difficulty == MissionDifficulty::Hard) number += " " + LanguageUtils::Caption("hard");
    txtMissionId->SetText(number);
    txtMissionName->SetText(LanguageUtils::GetLocalizeString(mission.m_Name, number));
}
