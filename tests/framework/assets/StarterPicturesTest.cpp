#include <gtest/gtest.h>

#include "data/StarterTables.h"
#include "data/models/HeroModel.h"
#include "data/records/CombatConfig.h"
#include "data/records/MissionConfig.h"
#include "data/records/ShopConfig.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"

namespace {

bool HasImage(const std::string& path) { return Picture::Load("Images/" + path) != nullptr; }

TEST(StarterPictures, ShowWhatThePlayerMeets) {
    World world;
    StarterTables tables;
    std::map<int, std::string> folderOfHero;
    for (const auto& hero : tables.All<DBHeroConfig>()) {
        HeroModel model;
        model.m_HeroClass = static_cast<HeroClass>(hero->hero_class);
        model.m_NameCode = hero->hero_name_code;
        folderOfHero[hero->heroId] = std::string(EnumName(model.m_HeroClass)) + "/" + hero->hero_name_code + "/";
        EXPECT_TRUE(GameUtils::LoadHeroAva(model)) << hero->hero_name_code;
        EXPECT_TRUE(GameUtils::LoadPassiveSkillSprite(model)) << hero->hero_name_code;
        EXPECT_TRUE(GameUtils::LoadHeroClassIcon(model.m_HeroClass)) << hero->hero_name_code;
    }
    for (const auto& skill : tables.All<DBHeroSkill>())
        EXPECT_TRUE(
            Picture::Load("Prefabs/GamePlay/Characters/Heroes/" + folderOfHero[skill->hero_ref_id] + skill->name_code))
            << skill->name_code;
    for (const auto& weapon : tables.All<DBWeaponConfig>())
        EXPECT_TRUE(GameUtils::LoadWeaponSprite(static_cast<HeroClass>(weapon->hero_class), weapon->name_code));
    for (const auto& gear : tables.All<DBGearConfig>())
        EXPECT_TRUE(HasImage("Gears/" + std::string(EnumName(static_cast<HeroClass>(gear->hero_class))) + "/" +
                             gear->name_code))
            << gear->name_code;
    for (const auto& item : tables.All<DBShopItem>())
        EXPECT_TRUE(HasImage("Shop/" + item->icon_code) && HasImage("Shop/" + item->img_code)) << item->name;
    for (const auto& offer : tables.All<DBOffer>())
        EXPECT_TRUE(HasImage("Offer/" + offer->icon_code) && HasImage("Offer/" + offer->bg_code)) << offer->name_code;
    for (const auto& mission : tables.All<DBStrikeMission>())
        EXPECT_TRUE(HasImage("Strike/" + mission->icon_code)) << mission->icon_code;
    for (const auto& mission : tables.All<DBSurvivalMission>())
        EXPECT_TRUE(HasImage("Survival/" + mission->icon_code)) << mission->icon_code;
    for (const auto& mission : tables.All<DBChallengeMission>())
        EXPECT_TRUE(GameUtils::LoadChallengeMisisonSprite(*mission)) << mission->name;
}

} // namespace
