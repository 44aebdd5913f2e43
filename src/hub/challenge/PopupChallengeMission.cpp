#include "hub/challenge/PopupChallengeMission.h"

#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/missions/ChallengeUtils.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/SceneEquipment.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupChallengeMission, PopupBase, FIELDS(txtName, txtDesc, img, listRewards), METHODS(ClickPlay))

void PopupChallengeMission::Show(const Row<DBChallengeMission>& mission, Play onPlay) {
    using namespace ChallengeUtils;
    _challengeMission = mission;
    OnClickPlay = std::move(onPlay);
    PopupBase::Show();
    txtName->SetText(LanguageUtils::GetLocalizeShort(mission->name));
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(mission->desc));
    GameUtils::LoadChallengeMissionImage(img->GetObject(), mission->pack_ref_id, mission->number);
    OfferMgr::Show(BuildRewardFor(*mission, kMostStars, StarsOf(*mission)).offer, *listRewards);
}

void PopupChallengeMission::ClickPlay() {
    if (const Play play = std::exchange(OnClickPlay, nullptr)) play(_challengeMission);
    RemovePopup();
}

void PopupChallengeMission::OpenHeroRoom(const Row<DBChallengeMission>& mission) {
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_GameMode = GameMode::Challenge;
    play.m_CurChallengeMission = DBHelper::GetMissionChallengeModeFromConfig(mission);
    SceneEquipment::SHOW_MISSION = true;
    SceneEquipment::AUTO_PLAY = false;
    SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
}
