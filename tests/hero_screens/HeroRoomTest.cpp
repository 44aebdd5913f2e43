#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/ItemCosts.h"
#include "economy/NewItems.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/CheckLayout.h"
#include "engine/ui/Finger.h"
#include "hero_screens/PopupHelpHeroRoom.h"
#include "hero_screens/SceneEquipment.h"
#include "hero_screens/SetBonusText.h"
#include "shell/ItemHero.h"
#include "support/TakePicture.h"

namespace {

// A player of level 12 with Hank (a hero of the starter tables), enough of everything, and a weapon for him.
class HeroRoom : public testing::Test {
protected:
    HeroRoom() {
        save->id = 1;
        save->level = 12;
        save->playerId = DBHelper::GetPlayerId();
        save->gold = 5000;
        save->ruby = 500;
        save->material = MaterialData{500};
        save->data = DBUserProperty();
        save->data->skillpoint = 5;
        hero = NewItems::Hero(1);
        heroClass = DBHelper::GetHeroConfigById(1)->hero_class;
        save->data->badges.BadgeOfClass(heroClass).m = 100;
        DBHelper::ReplaceGameData(save);
        DBHelper::SavePlayerHeros({hero});
        Preferences::SetInt("show_popup_help", 1);
        SceneEquipment::SHOW_MISSION = false;
    }
    Text OwnWeapon(int level) const {
        const auto config = DBHelper::GetListWeaponForHeroClass(static_cast<HeroClass>(heroClass))[0];
        const auto weapon = NewItems::Weapon(config->m_WeaponConfigId, level);
        DBHelper::AddNewItem(weapon);
        return weapon->uid;
    }
    static void Enter() {
        EXPECT_TRUE(Resources::LoadScene("SceneEquipment"));
        World::Get().Run(0.5);
    }
    static void Press(std::string_view button) {
        Finger::Click(button);
        World::Get().Run(2);
    }
    Text WornWeapon() const {
        const auto equipment = DBHelper::LoadHeroEquipment(hero->uid);
        return equipment ? equipment->weapon_uid : Text("");
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    Row<DBGameData> save = std::make_shared<DBGameData>();
    Row<DBPlayerHero> hero;
    int heroClass = 0;
};

TEST_F(HeroRoom, RaisesTheSelectedHero) {
    Enter();
    const auto gold = save->gold;
    const int cost = std::stoi(Finger::TextOf("txtLevelGoldRequire"));
    Finger::Click("btnLevelUp");
    World::Get().Run(0.5);
    TakePicture("level_up");
    EXPECT_EQ(DBHelper::GetDBPlayerHeroById(hero->uid)->level, 2);
    EXPECT_EQ(DBHelper::GetGameData()->gold, gold - cost);
    EXPECT_THAT(Finger::TextOf("txtLevel"), testing::HasSubstr("2"));
}

TEST_F(HeroRoom, FitsEveryWindow) {
    for (const Vec2 window : {Vec2{1136, 640}, Vec2{1280, 720}, Vec2{1600, 720}}) {
        Screen::SetHeadlessSize(window);
        Enter();
        TakePicture("room_" + std::to_string(static_cast<int>(window.x)));
        EXPECT_THAT(CheckLayout(*World::Get().Scene()), testing::IsEmpty()) << window.x;
    }
    Screen::SetHeadlessSize(Screen::kReference);
}

TEST_F(HeroRoom, ExplainsItselfAndItsHeroes) {
    Enter();
    Press("btnInfoTab");
    TakePicture("info");
    EXPECT_THAT(CheckLayout(*World::Get().Scene()), testing::IsEmpty());
    Object::FindOfType<SceneEquipment>()->ClickSetItemInfo();
    World::Get().Run(1);
    TakePicture("help");
    EXPECT_EQ(Finger::TextOf("pageText"), "2/3");
    PopupHelpHeroRoom::getInstance()->NextPage();
    PopupHelpHeroRoom::getInstance()->NextPage();
    EXPECT_EQ(Finger::TextOf("pageText"), "1/3");
}

TEST_F(HeroRoom, TellsWhatALevelUpLacks) {
    save->gold = 0;
    DBHelper::SaveGameData(save);
    Enter();
    Press("btnLevelUp");
    EXPECT_TRUE(Finger::IsShown("m_LbMsg"));
    EXPECT_EQ(DBHelper::GetDBPlayerHeroById(hero->uid)->level, 1);
}

TEST_F(HeroRoom, EquipsUpgradesAndTakesOffAWeapon) {
    const Text uid = OwnWeapon(1);
    Enter();
    Press("SlotItem");
    Press("BasicSlotItem");
    Press("EQUIP");
    EXPECT_EQ(WornWeapon(), uid);

    Press("SlotItem");
    Press("btnUpgrade");
    EXPECT_EQ(DBHelper::getDBPlayerWeaponByUId(uid)->level, 2);
    EXPECT_EQ(Finger::TextOf("txtCurrentLevel"), "2"); // the room behind the dialog follows
    Press("REMOVE");
    EXPECT_EQ(WornWeapon(), "");

    Press("btnAutoEquip");
    EXPECT_EQ(WornWeapon(), uid);
}

TEST_F(HeroRoom, UpgradesASkill) {
    Enter();
    Press("IconSkill");
    Press("m_UpgradeBtn");
    EXPECT_LT(DBHelper::GetGameData()->data->skillpoint, 5);
    EXPECT_TRUE(Finger::IsShown("m_SkillName"));
}

TEST_F(HeroRoom, UnlocksAHeroWhoseShardsSuffice) {
    const auto shard = DBHelper::GetHeroShard(2);
    shard->count = 100;
    DBHelper::SaveHeroShard(shard);
    Enter();
    const Text name = DBHelper::GetHeroConfigById(2)->hero_name_code;
    for (auto* card : Object::FindAllOfType<ItemHero>())
        if (card->m_HeroData->m_NameCode == name) Finger::Click(*card->GetObject());
    World::Get().Run(1);
    TakePicture("locked");
    EXPECT_FALSE(Finger::IsShown("btnLevelUp"));
    Press("btnUpgrade");
    TakePicture("unlocked");
    EXPECT_TRUE(DBHelper::GetDBPlayerHeroByNamecode(name));
    Press("OK");
    TakePicture("owned");
    EXPECT_TRUE(Finger::IsShown("SlotItem"));
    EXPECT_TRUE(Finger::IsShown("btnLevelUp")); // the same hero is still selected, now as an owned one
}

TEST(ItemUpgrade, CostsRubiesAtEveryTenthLevel) {
    OpenDatabase database;
    const struct { int level, gold, material, ruby; } cases[] = {{1, 100, 10, 0}, {9, 429, 42, 17}, {10, 515, 51, 0}};
    for (const auto& c : cases) {
        const auto price = HeroUtils::CostOfNextItemLevel(ItemRarity::Common, c.level);
        EXPECT_EQ(price.gold_price, c.gold) << c.level;
        EXPECT_EQ(price.material, c.material) << c.level;
        EXPECT_EQ(price.ruby_price, c.ruby) << c.level;
    }
}

TEST(SetBonus, LightsTheBonusThatCounts) {
    OpenDatabase database;
    HeroModel hero;
    const auto wear = [&](int count) {
        hero.m_ListGear = List<Shared<GearModel>>::Empty();
        for (int i = 0; i < count; i++) hero.m_ListGear.Add(std::make_shared<GearModel>()); // a Tanker's
    };
    wear(2);
    EXPECT_EQ(SetBonusText::OfHero(hero), "");
    wear(3);
    EXPECT_THAT(SetBonusText::OfHero(hero),
                testing::HasSubstr("Tanker <color=good>(3/3)</color> (3/5)\n<color=good>1500"));
    wear(5);
    EXPECT_THAT(SetBonusText::OfHero(hero), testing::HasSubstr("Tanker (5/3) <color=good>(5/5)</color>"));
}

}
