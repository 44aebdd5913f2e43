/*
 * Fills the panel of one challenge from its config and the player's progress, and passes the press
 * on the start button to ActionStart. SetChallengeMisison does all the drawing in one go and keeps
 * no copy of the mission, so it has to be called again when the progress changes.
 */
#include "hub/info/ChallengeMissionInfo.h"

#include "economy/missions/ChallengeUtils.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(ChallengeMissionInfo, Component,
                  FIELDS(listRewards, m_ImgMission, txtName, txtDesc, btnStart, iconStamina), METHODS(OnClickStart))

void ChallengeMissionInfo::SetChallengeMisison(const MissionChallengeModeModel& mission) {
    constexpr int kAllStars = 3;
    const DBChallengeMission& config = *mission.dbChallengeMissionConfig;
    const auto progress = ChallengeUtils::GetProgress(mission.m_MissionId);
    txtName->SetText(LanguageUtils::Caption(mission.m_Name));
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(mission.m_Desc));
    GameUtils::LoadChallengeMissionImage(m_ImgMission.Get(), config.pack_ref_id, config.number);
    // The stars already earned go in beside the full three, so the offer is built from both.
    OfferMgr::Show(ChallengeUtils::BuildRewardFor(config, kAllStars, progress->star).offer, *listRewards);
    iconStamina->SetValue(DBStamina::kRegenerates, config.stamina, "");
}

void ChallengeMissionInfo::OnClickStart() {
    if (ActionStart) ActionStart();
}
