/*
 * Runs a challenge from loading to its result. OnCreate settles which mission is played, LoadMap
 * puts it into the placed map and loads the hero, and ExtractMapData goes on to OnLoadMapFinish
 * only if a last zone was found. The distance to that zone lets UpdatePlayProccess turn the hero's
 * position into m_Covered, which drives the bar, the stars and the right to a revive. A failed run
 * shows the stars reached so far, a victory the full number.
 */
#include "ingame/modes/challenge/SceneChallengeMode.h"

#include "data/facade/Missions.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/missions/ChallengeUtils.h"
#include "economy/tasks/BattlePassUtils.h"
#include "enemies/body/ZombieController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/run/InGameManager.h"
#include "hub/challenge/PopupChallengeVictory.h"
#include "ingame/modes/challenge/MissionChallengeModeController.h"
#include "shell/cards/ItemHeroAva.h"
#include "shell/cards/ItemReward.h"
#include "shell/widgets/FillBar.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(SceneChallengeMode, SceneSideMode, FIELDS(m_Proccess, m_ItemAvaHero, listStar, listRewards),
                  METHODS())

using ChallengeUtils::kMostStars;

static constexpr float kHealth = 0.1f;

// ---- loading

void SceneChallengeMode::OnCreate() {
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_GameMode = GameMode::Challenge;
    // Without a choice, number 1 of pack 1 is played, and it is stored as the choice for other
    // code that reads it.
    if (!play.m_CurChallengeMission) play.m_CurChallengeMission = DBHelper::GetMissionChallengeModelByPackAndNum(1, 1);
    InGameBase::OnCreate();
    m_Mission = play.m_CurChallengeMission;
    m_Mission->Normalize();
}

void SceneChallengeMode::LoadMap() {
    const Object* map = PlaceMap(GameUtils::LoadMapChallenge(m_Mission->m_ActId, m_Mission->m_Number));
    if (!map) return;
    m_MissionController = map->GetComponent<MissionChallengeModeController>();
    // Kept because the controller's m_Mission is replaced below, while the map's own enemy data is
    // still needed.
    const auto authored = m_MissionController->m_Mission;
    TakeSettings(*m_Mission, *authored);
    m_MissionController->m_Mission = m_Mission->Clone();
    m_MissionController->m_Mission->m_EnemyData = authored->m_EnemyData;
    // A clone of its own, so that changes to m_CurMission reach neither m_Mission nor the
    // controller's copy.
    m_CurMission = m_Mission->Clone();
    LoadHero();
    // Only possible after LoadHero, and done before ExtractMapData so that the controller has its
    // hero by then.
    m_MissionController->m_Hero = m_Hero;
    ExtractMapData();
}

void SceneChallengeMode::LoadHero() {
    InGameBase::LoadHero();
    m_Hero->SHOW_BLOOD = false;
    m_Hero->ShowUIInfo(false);
    MakeHeroFrail();
    m_ItemAvaHero->LoadAva(m_Hero->m_HeroData);
}

// Lowers both sets of hero data, so neither keeps the full health. It is repeated for each revive.
void SceneChallengeMode::MakeHeroFrail() const { m_Hero->m_HeroData->m_HP = m_Hero->m_HeroDataCurrent->m_HP = kHealth; }

void SceneChallengeMode::ExtractMapData() {
    // The result only marks the object's name; whether loading succeeded is decided by the last
    // zone.
    const bool isBuilt = m_MissionController->ExtractMapData();
    m_MissionController->GetObject()->SetName("Challenge_" + std::to_string(m_Mission->m_ActId) + "_" +
                                              std::to_string(m_Mission->m_Number) + (isBuilt ? "_TRUE" : ""));
    FindLastZone(*m_MissionController);
    m_LastZoneController ? OnLoadMapFinish() : FailToLoadMap();
}

void SceneChallengeMode::OnLoadMapFinish() {
    m_PosStart = Position();
    m_PosEnd = m_LastZoneController->Position();
    // Only the horizontal distance counts, so a zone higher or lower than the start does not
    // lengthen the way.
    m_LengthMove = std::abs(m_PosEnd.x - m_PosStart.x);
    m_Hero->Aim().SetShootableObjects(m_MissionController->GetListShootableObjectForHero());
    SceneSideMode::OnLoadMapFinish();
}

// ---- the run

void SceneChallengeMode::StartMission() {
    // A second call would record the start and the battle pass task again and reset the stars.
    if (m_IsStartMission) return;
    InGameBase::StartMission();
    DailyMissionUtils::RecordChallengeStart(m_Mission->m_ActId, m_Mission->m_Number);
    BattlePassUtils::RecordTask("playchallenge");
    ShowOpenRewards();
    for (const auto& icon : listStar) icon->SetRepeatAnim("star_fail_idle");
    star = 0;
}

void SceneChallengeMode::ShowAnimStartMission() {
    InGameBase::ShowAnimStartMission();
    m_LbMissionName->SetText(LanguageUtils::Caption(m_Mission->m_Name));
}

void SceneChallengeMode::ShowOpenRewards() const {
    const DBChallengeMission& config = *m_Mission->dbChallengeMissionConfig;
    const int earned = ChallengeUtils::StarsOf(config);
    for (std::size_t i = 0; i < listRewards.size(); i++) {
        // Rewards already earned stay hidden, as do icons without a reward. With one star earned,
        // three rewards and four icons, the second and third icons are shown.
        const bool isOpen = static_cast<int>(i) >= earned && i < config.rewards.size();
        listRewards[i]->SetActive(isOpen);
        if (isOpen) OfferMgr::ShowOneItem(config.rewards[i], listRewards[i].Get());
    }
}

void SceneChallengeMode::UpdatePlayProccess() {
    // A length of zero would mean a division by zero below, so nothing is measured then.
    if (!m_IsStartMission || !m_Hero || m_LengthMove <= 0) return;
    // With the start at 10 and a length of 90, a hero at 55 has covered 0.5. Positions before the
    // start or past the zone are held at 0 and 1.
    m_Covered = std::clamp((m_Hero->Position().x - m_PosStart.x) / m_LengthMove, 0.0f, 1.0f);
    m_Proccess->SetValue(m_Covered, 1.0f, "");
    UIRect& portrait = UIRect::Of(*m_ItemAvaHero->GetObject());
    // Both anchors get the same point, so the portrait moves along the bar without being
    // stretched.
    portrait.SetAnchors({m_Covered, 0.5f}, {m_Covered, 0.5f});

    // The fraction is cut off: with three stars, 0.5 gives 1.5 and so one star, 0.7 gives two, and
    // the third needs the whole way.
    const int thirds = static_cast<int>(m_Covered * kMostStars);
    if (thirds > 0) star = thirds;
    // Catches up star by star with a sound for each, so a jump from none to two lights both.
    // m_LitStars never falls, which keeps a star from being lit twice.
    for (; m_LitStars < thirds; m_LitStars++) {
        listStar[static_cast<std::size_t>(m_LitStars)]->SetRepeatAnim("star_ok_idle");
        SoundConfig::PlaySoundStarFX();
    }
}

// ---- the hero's death

bool SceneChallengeMode::CanRevive() const {
    const GameConfigManager& config = *GameConfigManager::getInstance();
    // Only revives that were used count, as OnSaveMeSuccess raises the number: a maximum of 2
    // allows it at 0 and 1. The minimum length is compared with a share from 0 to 1, not with a
    // distance.
    return m_CountSaveMe < config.CF_SAVE_ME_CHALLENGE_MAX && m_Covered >= config.CF_SAVE_ME_CHALLENGE_MIN_LENGTH;
}

void SceneChallengeMode::OnSaveMeSuccess() {
    m_CountSaveMe++;
    // Done before the respawn, so the hero comes back as frail as at the start.
    MakeHeroFrail();
    DoHeroRespawn();
}

// Not this mode's own step, which would offer the revive again.
void SceneChallengeMode::OnSaveMeSkip() { InGameBase::OnHeroDie(); }

// ---- victory

void SceneChallengeMode::OnBossDie(ZombieController& boss) {
    InGameBase::OnBossDie(boss);
    // Registered before the trigger below, so that a tutorial has a way to complete the mission.
    // If none is triggered, the mission completes directly.
    StopHeroWhileTaught([this] { DoMissionComplete(); });
    const auto storyMission = GameDataManager::getInstance()->m_CurMission;
    if (!TutorialTrigger::TriggerKillBoss(boss.m_ZombieData->GetEnemyClass(), storyMission)) DoMissionComplete();
}

bool SceneChallengeMode::DoMissionComplete() {
    // Once the game has ended, the hero is left alone and the caller learns that nothing was
    // completed.
    if (IS_ENDED_GAME) return false;
    m_Hero->Legs().DoIdle();
    m_Hero->StopControl();
    return SceneSideMode::DoMissionComplete();
}

// Victory gives all stars whatever star holds, since the boss may fall before the hero has covered
// the whole way.
void SceneChallengeMode::ShowMissionCompelete() { ShowResult(kMostStars); }

void SceneChallengeMode::ShowResult(int stars) const {
    PopupChallengeVictory::getInstance()->ShowProgress(m_Mission->m_MissionId, stars, m_Timer);
}
