/*
 * Holds the choices for a run and derives from them how strong its enemies are.
 * CalcEnemyScaleStats picks one calculation by configuration and game mode, each giving a pair of
 * factors for damage and health, and ScaleEnemies stores them. The mode, mission, checkpoint and
 * hero must therefore be set before it is called, and it must be called again when they change.
 * Normalize supplies a first act and mission, on which the story calculations rely.
 */
#include "data/state/GameDataManager.h"

#include "data/facade/Enemies.h"
#include "data/facade/Heroes.h"
#include "data/rules/HeroPower.h"
#include "data/rules/ModeRules.h"
#include "data/state/GameConfigManager.h"
#include "data/tuning/MissionTuning.h"
#include "data/tuning/ModeTuning.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/Formulas.h"

REFLECT_COMPONENT(GameDataManager, Component, FIELDS(), METHODS())

namespace {

// Stands in for a configured 0, which would otherwise be a divisor.
constexpr float kBaseDps = 150;
constexpr float kCheckPointGrowth = 1.75f; // of survival's enemies, at each checkpoint

// How much stronger than the usual hero this one is; nothing without a hero.
float PowerOf(const Shared<HeroModel>& hero) {
    const float configured = GameConfigManager::getInstance()->CF_CHALLENGE_BASE_DPS;
    // With the usual 150, a hero of 300 damage a second gives 2. A hero without a weapon counts as
    // 0, which ScaleEnemies later turns into a factor of 1.
    return hero && hero->m_Weapon ? hero->GetDPS() / (configured == 0 ? kBaseDps : configured) : 0;
}

// Searches the heroes on every call instead of using the cached power, so new items count at once.
double BestPower(int heroClass) { return HeroUtils::FindBestHero(heroClass).first; }

// How many times stronger than in their table a run's enemies are.
struct Strength {
    float damage = 1, health = 1;
};

Strength ByHero(const GameDataManager& play) {
    const auto checkPointGrowth = std::pow(kCheckPointGrowth, static_cast<float>(play.m_SurvivalCheckPoint - 1));
    const bool isSurvival = play.m_GameMode == GameMode::Survival;
    const float scale = PowerOf(play.m_CurHero) * (isSurvival ? 0.5f * checkPointGrowth : 0.75f);
    return {scale, scale};
}

// Damage and health have a formula each, fed with the act's place in the order of play and the
// mission's number.
Strength InStory(const GameDataManager& play) {
    const auto scale = [&](const Tuning::FormulaKey& formula) {
        const auto grow = MyUtils::ParseConfigFunc(formula);
        return static_cast<float>(grow({double(play.GetStoryModeActIndex()), double(play.m_CurMission->m_Number)}));
    };
    return {scale(Tuning::STORY_MODE_ENEMY_DMG_SCALE), scale(Tuning::STORY_MODE_ENEMY_HP_SCALE)};
}

// The formula takes best power, mission level and checkpoint, in this order. One result serves
// both factors, and the configured base scales set them apart. If the player owns no hero of the
// required class, the class is -1 and the best hero of any class counts.
Strength InSurvival(const MissionSurvivalModeModel& mission, int checkPoint) {
    const GameConfigManager& config = *GameConfigManager::getInstance();
    const int heroClass = SurvivalUtils::GetRequireClass(*mission.dbSurvivalMission);
    const auto grow = MyUtils::ParseConfigFunc(Tuning::SURVIVAL_ENEMY_FN);
    const auto scale = static_cast<float>(grow({BestPower(heroClass), double(mission.m_Level), double(checkPoint)}));
    return {config.CF_BASE_SCALE_DMG_ENEMY_SURVIVAL * scale, config.CF_BASE_SCALE_HP_ENEMY_SURVIVAL * scale};
}

Strength InStrike(const MissionStrikeModeModel& mission) {
    const GameConfigManager& config = *GameConfigManager::getInstance();
    const int heroClass = StrikeUtils::GetRequireClass(*mission.dbStrikeMission);
    const auto grow = MyUtils::ParseConfigFunc(Tuning::STRIKE_ENEMY_FN);
    const auto scale = static_cast<float>(grow({BestPower(heroClass), double(mission.m_Level)}));
    return {config.CF_BASE_SCALE_DMG_ENEMY_STRIKE * scale, config.CF_BASE_SCALE_HP_ENEMY_STRIKE * scale};
}

Strength StrengthOfEnemies(const GameDataManager& play) {
    // This switch overrides the formulas of all modes.
    if (GameConfigManager::getInstance()->CF_CALC_STATS_BY_DPS) return ByHero(play);
    const auto& survival = play.m_CurSurvivalMission;
    const auto& strike = play.m_CurStrikeMission;
    if (play.m_GameMode == GameMode::StoryMode) return InStory(play);
    // Without a mission or its configuration row, the run falls through to factors of 1.
    if (play.m_GameMode == GameMode::Survival && survival && survival->dbSurvivalMission)
        return InSurvival(*survival, play.m_SurvivalCheckPoint);
    if (play.m_GameMode == GameMode::Strike && strike && strike->dbStrikeMission) return InStrike(*strike);
    // Only health follows the hero here; damage stays at 1.
    if (play.m_GameMode == GameMode::Challenge) return {.health = PowerOf(play.m_CurHero)};
    return {};
}
}

void GameDataManager::OnCreate() {
    SingletonObject::OnCreate();
    // Only the registered instance sets itself up; a duplicate is left alone.
    if (Existing() == this) Normalize();
}

// Fills in only what is missing, so a choice already made survives. The objects must exist before
// their own Normalize calls below.
void GameDataManager::Normalize() {
    if (!m_CurMission) m_CurMission = std::make_shared<MissionStoryModeModel>(1, 1);
    if (!m_CurAct) m_CurAct = std::make_shared<ActModel>(1, "", "");
    if (!m_CurPackChallenge) m_CurPackChallenge = std::make_shared<ActModel>(1, "", "");
    m_CurMission->Normalize();
    m_CurAct->Normalize();
}

bool GameDataManager::IsPvP() {
    const GameMode mode = getInstance()->m_GameMode;
    return mode == GameMode::PvP || mode == GameMode::Arena;
}

// May be null when nothing was chosen for the mode. Modes without a case, such as PvP and the
// arena, get the story mission.
Shared<MissionModel> GameDataManager::GetCurMission() const {
    switch (m_GameMode) {
        case GameMode::Survival:
            return m_CurSurvivalMission;
        case GameMode::Challenge:
            return m_CurChallengeMission;
        case GameMode::Strike:
            return m_CurStrikeMission;
        default:
            return m_CurMission;
    }
}

int GameDataManager::GetStoryModeActIndex() const { return GetStoryModeActIndex(m_CurAct->m_Number, m_Difficulty); }
int GameDataManager::GetStoryModeActIndex(int act_number, MissionDifficulty missionDifficulty) {
    SimpleLog::Log("Get act index", act_number, missionDifficulty);
    // In strength hard act 1 follows the third act; from then on normal and hard acts take turns.
    if (missionDifficulty == MissionDifficulty::Hard) return 2 * act_number + 2;
    // Normal acts 1 to 3 keep their numbers, hard act 1 is 4, normal act 4 is 5, hard act 2 is 6
    // and normal act 5 is 7.
    return act_number < 4 ? act_number : 2 * act_number - 3;
}

int GameDataManager::GetMaxReviveCount() const {
    const GameConfigManager& config = *GameConfigManager::getInstance();
    switch (m_GameMode) {
        case GameMode::StoryMode:
            return config.CF_SAVE_ME_STORYMODE_MAX;
        case GameMode::Survival:
            return config.CF_SAVE_ME_SURVIVAL_MAX;
        case GameMode::Challenge:
            return config.CF_SAVE_ME_CHALLENGE_MAX;
        case GameMode::Strike:
            return config.CF_SAVE_ME_STRIKE_MAX;
        default:
            return 1;
    }
}

void GameDataManager::LoadHeroData() {
    m_CurHero = DBHelper::GetCurrentHero();
    // The hero that CalcStats returns replaces the loaded one; without a current hero the member
    // stays null.
    if (m_CurHero) m_CurHero = m_CurHero->CalcStats();
}

// Keeps copies of the mission and its act, so the mission must have an act.
void GameDataManager::SetCurMission(const MissionStoryModeModel& mission) {
    m_CurMission = mission.Clone();
    SetCurAct(*mission.m_Act);
}

// Looks a name up once and then serves it from the cache. A name that isn't found is looked up
// again next time. Callers get a clone, so changing an enemy doesn't touch the cached one.
Shared<ZombieModel> GameDataManager::GetEnemyData(const Text& nameCode) {
    auto& kept = getInstance()->m_CacheEnemyStats[nameCode];
    if (!kept) kept = DBHelper::GetZombieModelByNameCode(nameCode);
    return kept ? kept->Clone() : nullptr;
}

void GameDataManager::CalcEnemyScaleStats() {
    const Strength enemies = StrengthOfEnemies(*this);
    ScaleEnemies(enemies.damage, enemies.health);
}

void GameDataManager::ScaleEnemies(float damage, float health) {
    // Zero, negative and NaN factors all fail this comparison and become 1, so enemies never end
    // up without damage or health.
    m_EnemyDMGScaleStats = damage > 0 ? damage : 1;
    m_EnemyHPScaleStats = health > 0 ? health : 1;
}
