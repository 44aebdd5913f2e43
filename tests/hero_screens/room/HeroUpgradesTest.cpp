#include "backend/api/ErrorMgr.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Heroes.h"
#include "data/models/SkillCodes.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/HeroRoom.h"
#include "hero_screens/room/PanelHeroDetails.h"
#include "hero_screens/room/PopupUnlockHero2.h"
#include "hero_screens/skills/IconSkill.h"
#include "hero_screens/skills/PopupSkillDetail.h"
#include "hero_screens/skills/SkillDesc.h"
#include "services/analytics/HMGameLogCode.h"
#include "support/ToldEvents.h"

using testing::ElementsAre;
using testing::HasSubstr;

static int CostShown(std::string_view label) { return Finger::IsShown(label) ? std::stoi(Finger::TextOf(label)) : 0; }

// ---- levels

TEST_F(HeroRoom, ALevelCostsWhatItsButtonShows) {
    Configure("hero_level_up_func", "hero_level*100");
    Configure("ascension_hero_per_level", "10");
    Configure("hero_evolve_ruby_fn", "hero_level*base_cost");
    Configure("ascension_hero_cost_base", "10|30|50|80|120");
    Configure("raise_tier_hero_shard_require", "35|65|100|140");
    Configure("ascension_item_per_level", "4"); // says nothing about heroes
    const struct {
        int level;
        const char* caption;
        int ruby, shards;
    } cases[] = {{3, "level_up", 0, 0}, {9, "raise_tier", 100, 35}, {49, "ascend", 500, 0}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.level);
        Grow(c.level, 1);
        OwnShards(kHank, 35);
        save->gold = 5000;
        save->ruby = 500;
        Enter();
        const int gold = CostShown("txtLevelGoldRequire");
        EXPECT_THAT(Finger::TextOf("btnLevelUpText"), testing::StrCaseEq(LanguageUtils::GetLocalizeShort(c.caption)));
        EXPECT_EQ(CostShown("txtLevelRubyRequire"), c.ruby);
        EXPECT_EQ(CostShown("txtLevelShardRequire"), c.shards);
        Press("btnLevelUp");
        EXPECT_EQ(TextIn(*Object::FindOfType<PanelHeroDetails>(), "txtLevel"),
                  "Lv." + std::to_string(c.level + 1) + "/50");
        EXPECT_EQ(save->gold, 5000 - gold);
        EXPECT_EQ(save->ruby, 500 - c.ruby);
        EXPECT_EQ(DBHelper::GetHeroShard(kHank)->count, 35 - c.shards);
        EXPECT_EQ(ToldEvents().Count(HMGameLogCode::level_up_hero), 1);
    }
}

TEST_F(HeroRoom, ADoubleClickBuysOneLevel) {
    Enter();
    Finger::Click("btnLevelUp");
    Press("btnLevelUp");
    EXPECT_EQ(hank->level, 2);
    Press("btnLevelUp");
    EXPECT_EQ(hank->level, 3);
}

TEST_F(HeroRoom, TheGreyedButtonTellsWhatALevelLacks) {
    save->gold = 0;
    Enter();
    EXPECT_TRUE(Finger::IsShown("levelUpDisable"));
    EXPECT_TRUE(IsRed("txtLevelGoldRequire"));
    EXPECT_FALSE(IsRed("txtLevelBadgeRequire"));
    Press("btnLevelUp");
    EXPECT_TRUE(Finger::IsShown("NOT ENOUGH GOLD"));
    EXPECT_EQ(hank->level, 1);
}

TEST_F(HeroRoom, MissingGoldIsNotSoldForTheRubiesOfTheSamePrice) {
    Configure("hero_level_up_func", "368");
    Configure("hero_evolve_ruby_fn", "20");
    Grow(9, 1);
    save->gold = 8;
    save->ruby = 25;
    OwnShards(kHank, 5);
    Enter();
    Press("btnLevelUp");
    EXPECT_FALSE(Finger::IsShown("btnRuby")) << "360 gold cost 6";
    Press("Close");
    save->ruby++;
    Press("btnLevelUp");
    Press("btnRuby");
    EXPECT_EQ(hank->level, 10);
    EXPECT_EQ(save->ruby + save->gold, 0);
}

TEST_F(HeroRoom, GoldIsNotSoldForATierThatShardsAreMissingFor) {
    Grow(9, 1);
    save->gold = 0;
    save->ruby = 500;
    Enter();
    Press("btnLevelUp");
    EXPECT_FALSE(Finger::IsShown("btnRuby"));
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::getErrorCodeString(ErrorCode::EQUIPMENT_NOT_ENOUGH_SHARD));
}

TEST_F(HeroRoom, AtTheRoomsLimitTheButtonExplainsTheRoom) {
    Configure("level_hero_room_func", "room_level*5");
    Grow(5, 1);
    Enter();
    Press("btnLevelUp");
    EXPECT_THAT(Finger::TextOf("txtDesc"),
                HasSubstr("can reach level 5. To go further, upgrade the hero room to level 2"));
    EXPECT_EQ(hank->level, 5);
}

// ---- shards

TEST_F(HeroRoom, AnUnlockedHeroStaysSelectedInItsNewPlaceWithSkillsToRaise) {
    OwnShards(kMia, 30);
    Enter();
    Select(kMia);
    EXPECT_FALSE(Finger::IsShown("upgrade_icon"));
    Press("btnUpgrade");
    EXPECT_EQ(TextIn(*PopupUnlockHero2::getInstance(), "txtHeroName"), "MIA");
    Press("OK");
    EXPECT_THAT(Selected(), ElementsAre("Mia"));
    EXPECT_TRUE(Finger::IsShown("upgrade_icon"));
    EXPECT_TRUE(Finger::IsShown("slotWeapon"));
    EXPECT_EQ(DBHelper::GetHeroShard(kMia)->count, 0);
    EXPECT_EQ(ToldEvents().Count(HMGameLogCode::unlock_hero), 1);
}

TEST_F(HeroRoom, TheLastStarOfALegendTurnsItsShardsIntoTokens) {
    Grow(40, 3);
    OwnShards(kHank, 150 + 210 + 17);
    Enter();
    Press("btnUpgrade");
    Press("OK");
    EXPECT_EQ(hank->evolve, 4);
    EXPECT_EQ(save->shop_token, 0);
    Press("btnUpgrade");
    EXPECT_EQ(save->shop_token, 0);
    Press("OK");
    EXPECT_EQ(save->shop_token, 17);
    EXPECT_EQ(DBHelper::GetHeroShard(kHank)->count, 0);
    EXPECT_EQ(ToldEvents().Count(HMGameLogCode::upgrade_hero), 2);
}

TEST_F(HeroRoom, NewHeroesArePresentedTogetherUntilThePlayerHasSeenThem) {
    const Job closed = PopupUnlockHero2::ShowAsync("unlock_hero", {hank, OwnHero(kMia)});
    EXPECT_FALSE(Finger::IsShown("heroStand"));
    World::Get().Run(2);
    EXPECT_EQ(Finger::TextOf("txtHeroName"), "HANK, MIA");
    EXPECT_TRUE(Finger::IsShown("heroStand"));
    EXPECT_FALSE(closed->isDone);
    Press("OK");
    EXPECT_TRUE(closed->isDone);
}

// ---- skills

static PopupSkillDetail& OpenSkill(std::size_t index) {
    Finger::Click(*UI::FindElement("listSkillsHolder")->GetComponentsInChildren<IconSkill>().at(index)->GetObject());
    World::Get().Run(1);
    return *Object::FindOfType<PopupSkillDetail>();
}

TEST_F(HeroRoom, ASkillShowsTheDamageThatItDoesInAFight) {
    Grow(20, 2);
    Wear(*hank, GearType::Weapon, OwnWeapon(kSunBreaker, 5));
    Enter();
    const auto fighter = DBHelper::GetHeroFromPlayerHero(hank)->CalcStats();
    const float damage = DBHelper::GetFinalSkillValue(*fighter->m_ListSkill[0], *fighter, 0);
    EXPECT_NEAR(std::stof(TextIn(*OpenSkill(0).m_Skill1Stat, "m_Value")), damage, 0.5);
}

TEST_F(HeroRoom, ASkillGrowsForPointsUpToItsLastLevel) {
    DBHelper::SetHeroSkillLevel({HeroSkill::NameCode::Grenade, 0}, 48);
    save->data->skillpoint = 49;
    Enter();
    const PopupSkillDetail& skill = OpenSkill(0);
    Press("m_UpgradeBtn");
    EXPECT_EQ(save->data->skillpoint, 24);
    EXPECT_EQ(TextIn(*skill.m_Skill2Stat, "m_Max"), "MAX");
    EXPECT_TRUE(IsRed("m_SkillPointRequire"));
    Press("m_UpgradeBtn");
    EXPECT_EQ(Finger::TextOf("m_LbMsg"), ErrorMgr::getErrorCodeString(ErrorCode::EQUIPMENT_NOT_ENOUGH_SKILL_POINT));
    Press("OK");

    save->data->skillpoint = 25;
    Press("m_UpgradeBtn");
    EXPECT_EQ(TextIn(*skill.m_Skill1Stat, "m_Level"), "LEVEL 50");
    EXPECT_FALSE(Finger::IsShown("m_Skill2Stat"));
    EXPECT_FALSE(Finger::IsShown("m_UpgradeBtn"));
    EXPECT_EQ(ToldEvents().Count(HMGameLogCode::upgrade_skill), 2);
}

TEST_F(HeroRoom, PassiveSkillsAndThoseOfLockedHeroesAreNotForSale) {
    const struct {
        Hero hero;
        int stars;
        std::size_t skill;
        const char *now, *next;
    } cases[] = {{kHank, 3, 2, "LEVEL 3", "LEVEL 4"}, {kHank, 5, 2, "LEVEL 5", ""}, {kMia, 1, 0, "LEVEL 0", "LEVEL 1"}};
    for (const auto& c : cases) {
        Grow(1, c.stars);
        Enter();
        Select(c.hero);
        const PopupSkillDetail& skill = OpenSkill(c.skill);
        EXPECT_EQ(TextIn(*skill.m_Skill1Stat, "m_Level"), c.now);
        EXPECT_EQ(TextIn(*skill.m_Skill2Stat, "m_Level"), c.next);
        EXPECT_FALSE(Finger::IsShown("m_UpgradeBtn")) << c.now;
    }
}

TEST_F(HeroRoom, ThePassiveIconTellsOfTheSelectedHero) {
    Enter();
    Select(kMia);
    Press("PASSIVE");
    EXPECT_EQ(Finger::TextOf("txtDesc"), LanguageUtils::GetLocalizeShort("skill_critical_desc"));
}

TEST_F(HeroRoom, ASkillsTipGoesThreeSecondsAfterTheLastOne) {
    auto* tip =
        Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Equipment/SkillDesc"), UI::CreateCanvas("c", 0))
            ->GetComponent<SkillDesc>();
    const auto hero = DBHelper::GetHeroFromPlayerHero(hank);
    for (const auto& skill : hero->m_ListSkill) {
        tip->ShowSkill(*skill);
        World::Get().Run(2);
        EXPECT_THAT(TextIn(*tip, "txtSkillDesc"), testing::StartsWith(skill->m_Name + ": "));
    }
    World::Get().Run(1.1);
    EXPECT_FALSE(Finger::IsShown("txtSkillDesc"));
}
