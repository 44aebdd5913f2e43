/*
 * Loads the models from the built starter database and checks that the names in its tables are
 * understood by the code. Heroes must have usable stats and skills, enemies must become the kind
 * they are named for, and the stars of the first act must have a quest.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Enemies.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/models/SkillCodes.h"
#include "engine/values/EnumName.h"

// The starter tables name skills, enemies and quests; a slip of the pen would quietly give other ones, or none.
class StarterModels : public testing::Test {
protected:
    OpenDatabase m_Database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

TEST_F(StarterModels, EveryHeroCanFight) {
    // Compared with the count at the end, as earlier tests in the same process may have logged
    // errors. A lookup that logs one and carries on would otherwise go unnoticed.
    const int errors = Log::ErrorCount();
    for (const auto& hero : DBHelper::GetListHero()) {
        const auto computed = hero->CalcStats();
        EXPECT_GT(computed->m_TotalPower, 0) << hero->m_NameCode;
        EXPECT_GT(computed->m_HP, 0) << hero->m_NameCode;
        EXPECT_EQ(hero->m_ListSkill.size(), 3u)
            << hero->m_NameCode << " has three rows of DBHeroSkill in assets/tables/heroes.txt, and "
            << "src/data/models/SkillCodes.h lists their name codes";
        for (const auto& skill : hero->m_ListSkill)
            EXPECT_GT(DBHelper::GetFinalSkillValue(*skill, *computed, 10), 0)
                << EnumName(skill->m_NameCode) << " needs a line in kWorths, in src/data/facade/HeroSkills.cpp";
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(StarterModels, EveryEnemyIsTheKindItIsNamedFor) {
    // The name code goes from the row into the model and must come back unchanged.
    for (const auto& row : DBHelper::GetList<DBEnemyConfig>())
        EXPECT_EQ(DBHelper::GetZombieModelFromDBEnemy(row)->GetEnemyClass(), row->name_code)
            << "src/data/models/EnemyKinds.h lists the name codes of assets/tables/enemies.txt";
}

TEST_F(StarterModels, EveryStarOfAMissionCanBeEarned) {
    for (const auto& mission : DBHelper::GetListMissionModelForActId(1)) {
        EXPECT_EQ(mission->m_ListReward.size(), 3u) << mission->m_Number;
        // None means that the requirement type in the row wasn't recognised, so the message prints
        // that text.
        for (const auto& star : mission->m_ListReward)
            EXPECT_NE(star.GetQuest(), InGameQuest::None) << star.m_RequirementType;
    }
}
