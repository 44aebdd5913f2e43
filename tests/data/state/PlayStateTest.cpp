/*
 * Checks how configuration rows, the current hero and the player's progress become the numbers of
 * a game: enemy scales, act order, mission models, power demands, tuning values and migrations.
 * The fixture works on the shared GameDataManager and GameConfigManager, so a test sets the mode,
 * hero or switch it depends on before it asks for a result. Missions and enemies are built from
 * the rows stored at the moment of the call, which is why rows are added first and a model is
 * built again after a change.
 */
#include "data/Content.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "data/state/MigrationMgr.h"
#include "framework/rules/StatFormula.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

class PlayState : public Content {
protected:
    // The scales of enemies' damage and health, as they are now.
    std::pair<float, float> Scales(GameMode mode) {
        state.m_GameMode = mode;
        // The calculation leaves its result in the state, so it has to run after the mode is set
        // and before the two scales are read.
        state.CalcEnemyScaleStats();
        return {state.m_EnemyDMGScaleStats, state.m_EnemyHPScaleStats};
    }
    // Puts a new hero in place of the current one, so that only the given damage counts and
    // nothing of an earlier hero is carried over.
    void PlayHeroOfDps(float dps) {
        state.m_CurHero = std::make_shared<HeroModel>();
        state.m_CurHero->m_Weapon = std::make_shared<WeaponModel>();
        state.m_CurHero->m_Dmg = dps;
    }

    GameDataManager& state = *GameDataManager::getInstance();
    GameConfigManager& config = *GameConfigManager::getInstance();
};
using Pair = std::pair<float, float>;

TEST_F(PlayState, EnemiesGrowWithTheHerosDamage) {
    EXPECT_EQ(Scales(GameMode::StoryMode), Pair(1, 1)); // nobody plays
    PlayHeroOfDps(300);
    EXPECT_EQ(Scales(GameMode::StoryMode), Pair(1.5f, 1.5f));
    state.m_SurvivalCheckPoint = 3;
    EXPECT_EQ(Scales(GameMode::Survival), Pair(3.0625f, 3.0625f));
    // A hero without damage gives the same scale of 1 as no hero at all.
    PlayHeroOfDps(0);
    EXPECT_EQ(Scales(GameMode::Strike), Pair(1, 1));
}

TEST_F(PlayState, OrByTheFormulasOfTheModes) {
    // With this switch off the hero's damage of 300 no longer decides, and the scales come from
    // the configured formulas.
    config.CF_CALC_STATS_BY_DPS = false;
    PlayHeroOfDps(300);
    Configure("story_mode_enemy_hp_scale", "act_index*10+number");
    Configure("story_mode_enemy_dmg_scale", "0-5");
    state.SetCurMission(MissionStoryModeModel(4, 2));
    // Act 4 has the index 5, so health is 5*10+2 = 52. The damage formula gives -5, which is
    // raised to 1.
    EXPECT_EQ(Scales(GameMode::StoryMode), Pair(1, 52));
    EXPECT_EQ(Scales(GameMode::Challenge), Pair(1, 2));

    state.m_CurSurvivalMission = std::make_shared<MissionSurvivalModeModel>();
    state.m_CurSurvivalMission->dbSurvivalMission = std::make_shared<DBSurvivalMission>();
    state.m_CurSurvivalMission->m_Level = 4;
    state.m_SurvivalCheckPoint = 2;
    config.CF_BASE_SCALE_HP_ENEMY_SURVIVAL = 2;
    Configure("survival_enemy_fn", "level+check_point");
    // The formula gives 4+2 = 6 for damage, and health is that times the base scale of 2, so 12.
    EXPECT_EQ(Scales(GameMode::Survival), Pair(6, 12));
}

TEST_F(PlayState, NormalAndHardActsTakeTurns) {
    using enum MissionDifficulty;
    // One sequence runs through both difficulties: normal act 3 is 3, hard act 1 comes next as 4,
    // then normal act 4 as 5 and hard act 2 as 6.
    for (const auto& [act, difficulty, index] : {std::tuple(3, Normal, 3), {4, Normal, 5}, {1, Hard, 4}, {2, Hard, 6}})
        EXPECT_EQ(GameDataManager::GetStoryModeActIndex(act, difficulty), index);
}

TEST_F(PlayState, EnemiesAreCopiesAtTheirEvolve) {
    DBEnemyConfig garm;
    garm.enemy_class = "Boss";
    garm.name_code = "Garm";
    garm.hp = 1000;
    Add(garm);
    const auto first = GameDataManager::GetEnemyData("Garm");
    EXPECT_TRUE(first->IsBoss());
    // Each call builds a model of its own, so the changes made to the first one stay with it.
    EXPECT_NE(first, GameDataManager::GetEnemyData("Garm"));
    EXPECT_EQ(GameDataManager::GetEnemyData("Nobody"), nullptr);

    first->m_Evolve = 2;
    first->m_HP = 1;
    const auto grown = first->CalcStats();
    // The stats start from the configured health of 1000 and not from the 1 written into the
    // model: evolve 2 makes it 1090.
    EXPECT_FLOAT_EQ(grown->m_HP, 1090);
    EXPECT_EQ(grown->GetEnemyClass(), "Garm");
}

TEST_F(PlayState, TuningValuesKeepWhatTheConfigurationDoesNotGive) {
    Configure("cf_save_me_story_max", "2.9");
    Configure("cf_save_me_strike_max", "many");
    Configure("scale_bullet_speed_hero", "0.5");
    Configure("scale_bullet_speed_enemy", "0.8");
    Configure("cf_calc_jump_by_time", "0.5");
    Configure("cf_calc_stats_by_dps", "0");
    // Takes over the texts configured above: 2.9 is cut to 2, a text that is no number leaves the
    // value at 1, and 0.5 counts as true for a switch. A hero's bullet speed of 0.5 ends as 1,
    // though 0.8 is accepted for enemies.
    config.LoadInitValues();
    EXPECT_EQ(config.CF_SAVE_ME_STORYMODE_MAX, 2);
    EXPECT_EQ(config.CF_SAVE_ME_STRIKE_MAX, 1);
    EXPECT_EQ(config.CF_SCALE_BULLET_SPEED_HERO, 1);
    EXPECT_EQ(config.CF_SCALE_BULLET_SPEED_ENEMY, 0.8f);
    EXPECT_TRUE(config.CF_CALC_JUMP_BY_TIME);
    EXPECT_FALSE(config.CF_CALC_STATS_BY_DPS);
    EXPECT_EQ(config.CF_JUMP_HEIGHT, 4);

    state.m_GameMode = GameMode::StoryMode;
    EXPECT_EQ(state.GetMaxReviveCount(), 2);
    state.m_GameMode = GameMode::Arena;
    EXPECT_EQ(state.GetMaxReviveCount(), 1);
}

// ---- missions

TEST_F(PlayState, StoryMissionsAreBuiltWithTheirStars) {
    DBMissionConfig last;
    last.missionId = 16;
    last.act_ref_id = 2;
    last.number = 7;
    last.power_hard = 900;
    Add(last);
    DBMissionReward star;
    star.mission_ref_id = 16;
    star.requirement_type = "HP";
    star.reward_normal.emplace().gold = 50;
    Add(star);

    const auto mission = DBHelper::GetMissionModelByActAndNum(2, 7);
    EXPECT_EQ(mission->m_Number, 7);
    EXPECT_EQ(mission->m_Act->m_Name, "Act 2");
    EXPECT_EQ(mission->m_ListReward[0].GetQuest(), InGameQuest::HP);
    // The difficulty changes after the model is built, so the power and the log id must be worked
    // out when they are asked for.
    mission->m_Difficulty = MissionDifficulty::Hard;
    EXPECT_EQ(mission->GetPowerRequire(), 900);
    EXPECT_EQ(mission->GetMissionLogId(), "2_7_0_1");
    EXPECT_EQ(mission->Clone()->m_Number, 6); // an act has six
    EXPECT_EQ(DBHelper::GetMissionModelById(99), nullptr);
}

TEST_F(PlayState, OnlyListedActsAreListed) {
    // The acts are added in falling order and act 2 is unlisted. The list must come back as 1 and
    // 3, while a lookup by number still finds act 2.
    for (const auto& [id, status] : {std::pair(3, 1), {2, 0}, {1, 1}}) {
        DBActConfig act;
        act.actId = id;
        act.status = status;
        Add(act);
    }
    const auto acts = DBHelper::GetListActModels();
    ASSERT_EQ(acts.size(), 2u);
    EXPECT_EQ(acts[0]->m_Number, 1);
    EXPECT_EQ(DBHelper::GetActModelByNum(2)->m_Status, 0);
}

TEST_F(PlayState, StrikeMissionsAskForTheBestOfTheirClass) {
    DBStrikeMission mission;
    mission.missionId = 41;
    mission.require_class = static_cast<int>(HeroClass::Sniper);
    // A mission without data has no power formula, and its demand is 10.
    EXPECT_EQ(DBHelper::GetMissionStrikeModeFromConfig(Add(mission))->m_PowerRequire, 10);

    mission.data.emplace().power_func = "x";
    const auto [player, isNew] = DBHelper::GetPlayerStrike();
    EXPECT_TRUE(isNew);
    // The first level is the one used for any class, the fourth the one for snipers.
    player->level = {3, 1, 1, 8, 1, 1};
    DBHelper::AddNewItem(player);
    EXPECT_FALSE(DBHelper::GetPlayerStrike().created);
    // Sets the best powers directly, with -1 for any class, so the demands below don't depend on
    // the stats of real heroes.
    HeroUtils::SetCachePower(-1, 12000);
    HeroUtils::SetCachePower(mission.require_class, 9000);

    auto built = DBHelper::GetMissionStrikeModeFromConfig(Add(mission));
    EXPECT_EQ(built->m_RequireClass, -1); // the player has no sniper
    EXPECT_EQ(built->m_Level, 3);
    EXPECT_EQ(built->m_PowerRequire, 11500);

    DBHeroConfig jenny;
    jenny.heroId = 3;
    jenny.hero_class = mission.require_class;
    Add(jenny);
    DBPlayerHero owned;
    owned.uid = "jenny";
    owned.hero_ref_id = 3;
    Add(owned);
    // Now hero_ref_id leads to a configured hero of the required class, so the class stays and
    // level 8 with the power of 9000 is used instead of level 3 with 12000.
    built = DBHelper::GetMissionStrikeModeFromConfig(Add(mission));
    EXPECT_EQ(built->m_RequireClass, mission.require_class);
    EXPECT_EQ(built->m_Level, 8);
    EXPECT_EQ(built->m_PowerRequire, 8812); // of 8812.5
    EXPECT_EQ(built->GetMissionLogId(), "41_5");
}

TEST_F(PlayState, EnemiesAreSeenFromAfarWhereHeroesShootByThemselves) {
    state.m_GameMode = GameMode::StoryMode;
    EXPECT_EQ(GameUtils::CalcEnemyDetectRange(12, 0), 35);
    state.m_GameMode = GameMode::Arena;
    EXPECT_EQ(GameUtils::CalcEnemyDetectRange(12, 0), 12);
}

// ---- migrations

TEST_F(PlayState, MigrationsRunOnceFromTheLastVersionOn) {
    const struct {
        int version;
        // A patch runs when its second number is above the stored version: 26_27 still runs from
        // 26, but no longer from 27.
        std::string done;
    } cases[] = {{0, "24_25 26_27 27_28 37_38 "}, {26, "26_27 27_28 37_38 "}, {27, "27_28 37_38 "}, {38, ""}};
    DBRoomConfig room;
    room.roomId = 2;
    Add(room);
    for (const auto& c : cases) {
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_CLIENT_LAST_VERSION, c.version);
        MigrationMgr::RunMigration();
        std::string done;
        for (const char* patch : {"24_25", "26_27", "27_28", "37_38"}) {
            const std::string key = std::string(GamePlayerPrefs::PREF_MIGRATION_CHECK) + patch;
            if (GamePlayerPrefs::GetInt(key) > 0) done += std::string(patch) + " ";
            // Takes the mark back, or the next case would count a patch that ran in this one.
            GamePlayerPrefs::SetInt(key, 0);
        }
        EXPECT_EQ(done, c.done) << c.version;
        EXPECT_EQ(GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_CLIENT_LAST_VERSION), 64);
    }
    EXPECT_EQ(DBHelper::GetList<DBRoomConfig>().size(), 1u); // an empty patch leaves its table alone
}

}
