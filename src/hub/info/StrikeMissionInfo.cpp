/*
 * Draws a strike for the base panel: its name and picture, the class it asks for, its reward and
 * its stamina. The two getters answer the base's questions about power and class from the same
 * mission row, and UpdateUI calls ShowMission only after it has found that row set.
 */
#include "hub/info/StrikeMissionInfo.h"

#include "data/rules/ModeRules.h"
#include "engine/ui/widgets/Theme.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(StrikeMissionInfo, MissionInfoBase, FIELDS(heroClass, m_ImgMission), METHODS())

int StrikeMissionInfo::GetPowerRequire() const { return StrikeUtils::GetPowerRequire(*m_StrikeMissionModel, -1); }
int StrikeMissionInfo::GetRequireClass() const { return StrikeUtils::GetRequireClass(*m_StrikeMissionModel); }

void StrikeMissionInfo::ShowMission() {
    const DBStrikeMission& mission = *m_StrikeMissionModel;
    txtMissionName->SetText(LanguageUtils::Caption("strike_" + std::to_string(mission.missionId) + "_name"));
    GameUtils::LoadStrikeImage(m_ImgMission.Get(), mission.icon_code);
    const int required = GetRequireClass();
    // A negative class means that any class may play, so it must not reach the cast below.
    if (required < 0)
        heroClass->SetAllClass(LanguageUtils::Caption("all"));
    else
        heroClass->UpdateClass(static_cast<HeroClass>(required), Theme::ColorOf("gold"));
    OfferMgr::Show(StrikeUtils::BuildRewardForMission(mission, required), *rewardsHolder);
    // A mission without data shows a cost of 0.
    ShowStamina(mission.data ? mission.data->stamina : 0);
}
