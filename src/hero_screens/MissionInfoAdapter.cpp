/*
 * Shows the current mission in its panel and, on the play button, checks power and stamina before
 * starting it. The mission comes in through ShowMissionInfo and the hero through UpdatePower;
 * OnClickPlay does nothing until both are there. Too little power opens a popup that can still go
 * on to DoPlayMission, while too little stamina ends in a message.
 */
#include "hero_screens/MissionInfoAdapter.h"

#include "backend/APIHelper.h"
#include "data/state/GameDataManager.h"
#include "economy/HeroPower.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/ImageCacheMgr.h"
#include "framework/LanguageUtils.h"
#include "framework/PopupMessage.h"
#include "framework/SceneConfig.h"
#include "hero_screens/PopupPowerRequire.h"
#include "ingame/MissionUtils.h"
#include "services/HMGameLog.h"
#include "services/MyFirebase.h"

REFLECT_COMPONENT(MissionInfoAdapter, Component, FIELDS(missionInfo), METHODS())

void MissionInfoAdapter::ShowMissionInfo() {
    // Any remote value above 0 turns the power check off; the default of 0 leaves it on.
    disable_power_require = MyFirebase::GetRemoteConfigInt("disable_power_require", 0) > 0;
    missionInfo->m_MissionModel = GameDataManager::getInstance()->m_CurMission;
    missionInfo->SetActionText(LanguageUtils::GetLocalizeShort("start"));
    missionInfo->ShowPowerRequire(!disable_power_require);
    missionInfo->ActionReady = [adapter = Ref(this)] { adapter->OnClickPlay(); };
    missionInfo->UpdateUI();
}

void MissionInfoAdapter::UpdatePower(const Shared<HeroModel>& hero) {
    _currentHero = hero;
    missionInfo->UpdatePower(hero);
}

void MissionInfoAdapter::OnClickPlay() {
    if (!_currentHero || !missionInfo->m_MissionModel) return;
    const auto needed = static_cast<float>(missionInfo->m_MissionModel->GetPowerRequire());
    // With 500 required, 499 opens the popup and 500 passes. Power is checked first, so a player
    // short of both hears about power before stamina.
    if (!disable_power_require && HeroUtils::CalcCurrentPower(*_currentHero) < needed) return ShowPowerRequire();
    if (!MissionUtils::CheckStamina(missionInfo->stamina_require)) return TellStaminaIsShort();
    DoPlayMission(false);
}

void MissionInfoAdapter::ShowPowerRequire() {
    PopupPowerRequire* popup = PopupPowerRequire::getInstance();
    // The popup is a shared instance, so both actions are set again at each opening to replace
    // those of an earlier one.
    popup->ActionPlayNow = [adapter = Ref(this)](bool needPower) { adapter->DoPlayMission(needPower); };
    popup->ActionLevelUp = ActionLevelUp;
    popup->Show();
}

void MissionInfoAdapter::TellStaminaIsShort() {
    const Text message =
        LanguageUtils::GetLocalizeString("stamina_short", "Not enough stamina. It comes back with time.");
    PopupMessage::Show(message, LanguageUtils::GetLocalizeShort("notice"), "OK");
}

void MissionInfoAdapter::DoPlayMission(bool needPower) {
    // Mission and hero are used from here on without a check, so both must be set before the call,
    // as OnClickPlay makes sure.
    const MissionStoryModeModel& mission = *missionInfo->m_MissionModel;
    const Text difficulty = NameOf(mission.m_Difficulty);
    GamePlayerPrefs::SaveCurHeroID(_currentHero->m_PlayerHeroUId);
    GameDataManager& play = *GameDataManager::getInstance();
    _currentHero->ReloadHeroEquipment(); // perhaps a weapon was rented
    // Copied after the reload, so that the stats are computed with the current equipment.
    play.m_CurHero = HeroUtils::OwnCopy(*_currentHero)->CalcStats();
    play.m_Difficulty = mission.m_Difficulty;
    play.needPower = needPower;
    HMGameLog::LogButton("SceneEquipment", "button_start_campaign");
    APIHelper::StartMission(mission.m_MissionId, difficulty);
    // Act 1, mission 4 is kept as 1_4_ followed by the name of the difficulty.
    const Text recent = std::to_string(mission.m_ActId) + "_" + std::to_string(mission.m_Number) + "_" + difficulty;
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_CAMPAIGN_LEVEL_RECENT, recent);
    HMGameLog::SetUserProperty("recent_mission_campaign", recent);
    SceneConfig::LoadSceneWithLoadingScreen(SceneConfig::SCENE_STORY_MODE, /*disableAds*/ false);
    ImageCacheMgr::StartLoadCacheGear();
}
