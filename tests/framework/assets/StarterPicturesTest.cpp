/*
 * Walks the starter tables and checks that the pictures their rows refer to can be loaded, partly
 * through the game's own GameUtils loaders and partly by paths put together here. Expect reports a
 * missing picture with its name and the place under assets/ to look in. It doesn't stop the test,
 * so one run lists all the gaps.
 */
#include <gtest/gtest.h>

#include "data/StarterTables.h"
#include "data/models/HeroModel.h"
#include "data/records/CombatConfig.h"
#include "data/records/MissionConfig.h"
#include "data/records/ShopConfig.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"

namespace {

void Expect(const PictureRef& picture, std::string_view what, const char* file) {
    EXPECT_TRUE(picture) << what << " has no picture in assets/" << file;
}
PictureRef Image(const std::string& path) { return Picture::Load("Images/" + path); }

TEST(StarterPictures, ShowWhatThePlayerMeets) {
    World world;
    StarterTables tables;
    std::map<int, std::string> folderOfHero;
    // This loop has to come before the one over the skills, because it fills folderOfHero, from
    // which the skill paths are built.
    for (const auto& hero : tables.All<DBHeroConfig>()) {
        HeroModel model;
        model.m_HeroClass = static_cast<HeroClass>(hero->hero_class);
        model.m_NameCode = hero->hero_name_code;
        // The folder is the name of the class, a slash, the name code and a closing slash, so that
        // a skill's name code can be appended directly.
        folderOfHero[hero->heroId] = std::string(EnumName(model.m_HeroClass)) + "/" + hero->hero_name_code + "/";
        Expect(GameUtils::LoadHeroAva(model), hero->hero_name_code, "figures/heroes/");
        Expect(GameUtils::LoadPassiveSkillSprite(model), hero->hero_name_code + "'s passive skill", "skills.txt");
        Expect(GameUtils::LoadHeroClassIcon(model.m_HeroClass), EnumName(model.m_HeroClass), "images/");
    }
    // A skill whose hero_ref_id matches no hero gets an empty folder from operator[], so its path
    // lacks the hero's part.
    for (const auto& skill : tables.All<DBHeroSkill>())
        Expect(
            Picture::Load("Prefabs/GamePlay/Characters/Heroes/" + folderOfHero[skill->hero_ref_id] + skill->name_code),
            skill->name_code, "skills.txt");
    for (const auto& weapon : tables.All<DBWeaponConfig>())
        Expect(GameUtils::LoadWeaponSprite(static_cast<HeroClass>(weapon->hero_class), weapon->name_code),
               weapon->name_code, "figures/weapons/");
    for (const auto& gear : tables.All<DBGearConfig>())
        Expect(
            Image("Gears/" + std::string(EnumName(static_cast<HeroClass>(gear->hero_class))) + "/" + gear->name_code),
            gear->name_code, "images/gear.txt");
    for (const auto& item : tables.All<DBShopItem>())
        for (const Text& code : {item->icon_code, item->img_code})
            Expect(Image("Shop/" + code), "Shop/" + code, "images/store.txt");
    for (const auto& offer : tables.All<DBOffer>())
        for (const Text& code : {offer->icon_code, offer->bg_code})
            Expect(Image("Offer/" + code), "Offer/" + code, "images/offers.txt");
    for (const auto& mission : tables.All<DBStrikeMission>())
        Expect(Image("Strike/" + mission->icon_code), "Strike/" + mission->icon_code, "images/modes.txt");
    for (const auto& mission : tables.All<DBSurvivalMission>())
        Expect(Image("Survival/" + mission->icon_code), "Survival/" + mission->icon_code, "images/modes.txt");
    for (const auto& mission : tables.All<DBChallengeMission>())
        Expect(GameUtils::LoadChallengeMisisonSprite(*mission), mission->name, "images/challenge.txt");
}

} // namespace
