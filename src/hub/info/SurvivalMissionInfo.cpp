/*
 * Draws a survival mission for the base panel: a notice of who may play, one goal for each group
 * of waves, the reward and the stamina. It needs two rows, the mission and the player's progress
 * on it; HasMission demands both, so ShowMission can dereference them.
 */
#include "hub/info/SurvivalMissionInfo.h"

#include "data/rules/ModeRules.h"
#include "engine/values/EnumName.h"
#include "framework/text/LanguageUtils.h"
#include "hub/results/SurvivalResults.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(SurvivalMissionInfo, MissionInfoBase, FIELDS(txtNotice), METHODS())

int SurvivalMissionInfo::GetPowerRequire() const { return SurvivalUtils::GetPowerRequire(*m_SurvivalMissionModel, -1); }
int SurvivalMissionInfo::GetRequireClass() const { return SurvivalUtils::GetRequireClass(*m_SurvivalMissionModel); }

void SurvivalMissionInfo::ShowMission() {
    const DBSurvivalMission& mission = *m_SurvivalMissionModel;
    txtMissionName->SetText(LanguageUtils::Caption("survival_" + std::to_string(mission.missionId) + "_name"));
    const int heroClass = GetRequireClass();
    // The space belongs to the class name, so without a required class the notice starts straight
    // with the localized text.
    const Text who = heroClass < 0 ? Text("") : Text(EnumName(static_cast<HeroClass>(heroClass))) + " ";
    txtNotice->SetText(who + LanguageUtils::GetLocalizeShort("survival_mission"));
    // Groups count from 1, not 0, and the last one passed on is kWaveGroups itself.
    for (int group = 1; group <= SurvivalUtils::kWaveGroups; group++)
        AddRequirement().UpdateText(SurvivalUtils::IsWaveComplete(mission, *m_playerMission, group),
                                    GoalOfGroup(mission, group));
    OfferMgr::Show(SurvivalUtils::BuildRewardForMission(mission, heroClass), *rewardsHolder);
    ShowStamina(mission.data ? mission.data->stamina : 0);
}
