/*
 * Shows the panel of the mission in the current game mode and leads from its start button into the
 * battle scene. ShowMissionInfo fills a panel and keeps it as baseMissionInfo, through which later
 * hero changes are passed on. A click comes back to ClickPlayNowShortCut, which needs a hero from
 * UpdatePower. Story, survival and strike share CheckAndPlay and then a DoPlay method; challenge
 * has its own path and waits for the server. The scene finds its hero in GameDataManager, so
 * TakeHero runs before Enter.
 */
#include "hero_screens/preparation/MissionInfoAdapter.h"

#include "backend/api/ErrorMgr.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/MissionOperations.h"
#include "backend/operations/ModeOperations.h"
#include "data/facade/Config.h"
#include "data/facade/Missions.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameDataManager.h"
#include "data/tuning/ModeTuning.h"
#include "economy/missions/MissionUtils.h"
#include "engine/core/UnlessGone.h"
#include "engine/values/EnumName.h"
#include "framework/assets/ImageCacheMgr.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/Toast.h"
#include "framework/rules/TimeFrames.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/preparation/PopupPowerRequire.h"
#include "hub/info/ChallengeMissionInfo.h"
#include "hub/info/StrikeMissionInfo.h"
#include "hub/info/SurvivalMissionInfo.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/MissionKeys.h"
#include "shop/shortages/PopupStamina.h"

REFLECT_COMPONENT(MissionInfoAdapter, Component,
                  FIELDS(missionInfo, challengeMissionInfo, survivalMissionInfo, strikeMissionInfo), METHODS())

namespace {

GameDataManager& State() { return *GameDataManager::getInstance(); }

void LogButton(const char* code) { HMGameLog::LogButton(SceneConfig::SCENE_EQUIPMENT, code); }

void Enter(const Text& scene) { SceneConfig::LoadSceneWithLoadingScreen(scene, /*disableAds*/ false); }

Text ForTesters(const Text& scene) {
    const bool isWanted = GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_CONFIG_DISABLE_TEST_MODE) > 0;
    return Constants::TEST_MODE && isWanted ? Text(scene + "_Test") : scene;
}

void TellRequiredClass(HeroClass heroClass) {
    constexpr float kSeconds = 1.5f;
    const Text message = LanguageUtils::GetLocalizeString("survival_class_require", "Require class {0}");
    Toast::getInstance()->showToast(MyUtils::FillText(message, {Text(EnumName(heroClass))}), kSeconds);
}

}

// ---- the panel

void MissionInfoAdapter::ShowMissionInfo() {
    // Read before the switch, because ShowPanel uses it, and CheckAndPlay relies on the same value
    // later.
    disable_power_require = GetRemoteConfigInt(MyFirebase::DISABLE_POWER_REQUIRE) > 0;
    // The mission of the mode must already be in the game state, since all but the story's are
    // dereferenced here. Another mode shows nothing and leaves baseMissionInfo as it was.
    switch (State().m_GameMode) {
        case GameMode::StoryMode:
            missionInfo->m_MissionModel = State().m_CurMission;
            return ShowPanel(*missionInfo);
        case GameMode::Strike:
            strikeMissionInfo->m_StrikeMissionModel = State().m_CurStrikeMission->dbStrikeMission;
            return ShowPanel(*strikeMissionInfo);
        case GameMode::Survival:
            return ShowSurvival(*State().m_CurSurvivalMission);
        case GameMode::Challenge:
            return ShowChallenge(*State().m_CurChallengeMission);
        default:
            return;
    }
}

// The panel's mission must be set before this call, because UpdateUI draws from it.
void MissionInfoAdapter::ShowPanel(MissionInfoBase& panel) {
    panel.SetActive(true);
    panel.SetActionText(LanguageUtils::GetLocalizeShort("start"));
    panel.ShowPowerRequire(!disable_power_require);
    // The panel holds this callback, so it is bound to do nothing once the adapter is gone.
    panel.ActionReady = UnlessGone(this, &MissionInfoAdapter::ClickPlayNowShortCut);
    panel.UpdateUI();
    baseMissionInfo = &panel;
}

void MissionInfoAdapter::ShowSurvival(const MissionSurvivalModeModel& mission) {
    // The player's record belongs to a period, so it is looked up for the one running now, whose
    // length comes from the config.
    const Text period = MyUtils::GetTimeFrameNow(DBHelper::GetConfigInt(Tuning::SURVIVAL_TIME_FRAME));
    survivalMissionInfo->m_SurvivalMissionModel = mission.dbSurvivalMission;
    survivalMissionInfo->m_playerMission = DBHelper::GetPlayerSurvivalMission(mission.m_MissionId, period);
    ShowPanel(*survivalMissionInfo);
}

// Doesn't go through ShowPanel: this panel takes the whole mission and has a start action of its
// own, and the power switch isn't applied to it.
void MissionInfoAdapter::ShowChallenge(const MissionChallengeModeModel& mission) {
    challengeMissionInfo->SetActive(true);
    challengeMissionInfo->SetChallengeMisison(mission);
    challengeMissionInfo->ActionStart = UnlessGone(this, &MissionInfoAdapter::ClickPlayNowShortCut);
    baseMissionInfo = challengeMissionInfo.Get();
}

void MissionInfoAdapter::UpdatePower(const Shared<HeroModel>& hero) {
    // Kept even when no panel is shown, as the start and its checks use this hero.
    _currentHero = hero;
    // A panel that is shown after this call isn't told of the hero here, so ShowMissionInfo should
    // come first.
    if (baseMissionInfo) baseMissionInfo->UpdatePower(hero);
}

void MissionInfoAdapter::UpdateHeroUnlock(const HeroModel& hero) {
    if (baseMissionInfo) baseMissionInfo->UpdateHeroUnlock(hero);
}

// ---- the checks

void MissionInfoAdapter::ClickPlayNowShortCut() {
    // A locked hero can be looked at in the room but not taken into a mission.
    if (!_currentHero || !_currentHero->m_IsUnlock) return;
    switch (State().m_GameMode) {
        case GameMode::StoryMode:
            return OnClickPlay();
        case GameMode::Survival:
            return OnClickPlaySurvival();
        case GameMode::Strike:
            return OnClickPlayStrike();
        case GameMode::Challenge:
            return OnClickPlayChallenge();
        default:
            return;
    }
}

void MissionInfoAdapter::OnClickPlay() { CheckAndPlay(*missionInfo, "campaign", &MissionInfoAdapter::DoPlayMission); }
void MissionInfoAdapter::OnClickPlaySurvival() {
    CheckAndPlay(*survivalMissionInfo, "survival", &MissionInfoAdapter::DoPlaySurvival);
}
void MissionInfoAdapter::OnClickPlayStrike() {
    CheckAndPlay(*strikeMissionInfo, "strike", &MissionInfoAdapter::DoPlayStrike);
}

// Checks class, then power, then stamina; the first that fails decides what the player is told.
// The section names the mode for the stamina popup.
void MissionInfoAdapter::CheckAndPlay(const MissionInfoBase& panel, const Text& section, Play play) {
    if (!_currentHero || !panel.HasMission()) return;
    const auto required = static_cast<HeroClass>(panel.GetRequireClass());
    if (required != HeroClass::None && required != _currentHero->m_HeroClass) return TellRequiredClass(required);
    // With 900 against 1000 the power popup opens. If the remote switch turns the requirement off,
    // the same hero goes on to the stamina check and starts with needPower false.
    const bool isWeak = HeroUtils::CalcCurrentPower(*_currentHero) < static_cast<float>(panel.GetPowerRequire());
    if (isWeak && !disable_power_require) return ShowPowerRequire(play);
    if (!MissionUtils::CheckStamina(panel.stamina_require)) return PopupStamina::getInstance()->Show(section);
    (this->*play)(/*needPower*/ false);
}

void MissionInfoAdapter::ShowPowerRequire(Play play) {
    PopupPowerRequire* popup = PopupPowerRequire::getInstance();
    // The method pointer is kept in the callback, so the popup goes on with the mode that was
    // clicked and says itself whether power was lacking.
    popup->ActionPlayNow = [adapter = Ref(this), play](bool needPower) { std::invoke(play, *adapter, needPower); };
    popup->ActionLevelUp = ActionLevelUp;
    popup->Show();
}

// ---- the start

void MissionInfoAdapter::TakeHero(bool needPower) {
    // Needs a current hero. The equipment is reloaded before the copy is made, or the mission
    // would start with the weapon worn earlier. The stats are calculated on the copy.
    GamePlayerPrefs::SaveCurHeroID(_currentHero->m_PlayerHeroUId);
    _currentHero->ReloadHeroEquipment(); // perhaps a weapon was rented
    State().m_CurHero = HeroUtils::OwnCopy(*_currentHero)->CalcStats();
    State().needPower = needPower;
}

void MissionInfoAdapter::DoPlayMission(bool needPower) {
    const MissionStoryModeModel& mission = *missionInfo->m_MissionModel;
    const Text difficulty = NameOf(mission.m_Difficulty);
    // Comes before the request and the scene, which should find the chosen hero in place.
    TakeHero(needPower);
    State().m_Difficulty = mission.m_Difficulty;
    LogButton(HMGameLogCode::button_start_campaign);
    // Nothing here waits for an answer: the scene is entered right after the request goes out.
    APIHelper::StartMission(mission.m_MissionId, difficulty);
    HMGameLog::LogMissionStart(mission, needPower);
    // Act 2, number 5 gives 2_5_ followed by the difficulty's name.
    const Text recent = std::to_string(mission.m_ActId) + "_" + std::to_string(mission.m_Number) + "_" + difficulty;
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_CAMPAIGN_LEVEL_RECENT, recent);
    HMGameLog::SetUserProperty("recent_mission_campaign", recent);
    Enter(ForTesters(SceneConfig::SCENE_STORY_MODE));
    LoadGearCache();
}

void MissionInfoAdapter::LoadGearCache() { ImageCacheMgr::StartLoadCacheGear(); }

void MissionInfoAdapter::DoPlaySurvival(bool needPower) {
    const MissionModel& mission = *State().m_CurSurvivalMission;
    TakeHero(needPower);
    LogButton(HMGameLogCode::button_start_survival);
    // The class is sent as its number plus one, which leaves 0 free for no class.
    APIHelper::StartSurvivalMission(mission.m_MissionId, ClassSlot());
    HMGameLog::LogMissionStart(mission, needPower);
    Enter(ForTesters(SceneConfig::SCENE_SURVIVAL_MODE));
}

// Same order as survival: hero into the state, request, log, scene.
void MissionInfoAdapter::DoPlayStrike(bool needPower) {
    const MissionModel& mission = *State().m_CurStrikeMission;
    TakeHero(needPower);
    APIHelper::StartStrikeMission(mission.m_MissionId, ClassSlot());
    HMGameLog::LogMissionStart(mission, needPower);
    Enter(ForTesters(SceneConfig::SCENE_STRIKE_MODE));
}

// Uses the current hero unchecked; ClickPlayNowShortCut has made sure that there is one.
void MissionInfoAdapter::OnClickPlayChallenge() {
    TakeHero(/*needPower*/ false);
    LogButton(HMGameLogCode::button_start_challenge);
    // A shared pointer is held, not a reference, because the callback below still needs the
    // mission when the answer comes.
    const auto mission = State().m_CurChallengeMission;
    if (!mission) return;
    if (!MissionUtils::CheckStamina(mission->dbChallengeMissionConfig->stamina))
        return PopupStamina::getInstance()->Show("challenge");
    // Unlike the other modes, the start is logged and the scene entered only once the server has
    // agreed, so a refusal leaves the player in the hero room.
    const auto enter = [mission](const StartChallengeMissionResponse&) {
        HMGameLog::LogMissionStart(*mission, /*needPower*/ false);
        Enter(SceneConfig::SCENE_CHALLENGE_MODE);
    };
    APIHelper::StartChallengeMission(mission->m_MissionId, WhenDone(this, enter).Behind("Starting Challenge Mission"));
}
