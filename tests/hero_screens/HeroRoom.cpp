#include "hero_screens/HeroRoom.h"

#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "economy/items/NewItems.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/widgets/Theme.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/tutorial/TutorialMgr.h"
#include "hero_screens/room/SceneEquipment.h"
#include "shell/cards/ItemHero.h"
#include "support/HomeNotices.h"
#include "support/WeeklyGift.h"

HeroRoom::HeroRoom() {
    save->id = 1;
    save->level = 12;
    save->playerId = DBHelper::GetPlayerId();
    save->gold = 5000;
    save->ruby = 500;
    save->material = MaterialData{500};
    save->data = DBUserProperty();
    save->data->skillpoint = 5;
    save->data->badges.BadgeOfClass(HeroClass::Assault).m = 100;
    DBHelper::ReplaceGameData(save);
    hank = OwnHero(kHank);
    Configure("level_hero_room_func", "room_level*50");
    Preferences::SetInt(SceneEquipment::SHOW_POPUP_HELP, 1);
    Preferences::SetInt(GamePlayerPrefs::SHOW_WELCOME, 1);
    for (const char* lesson : {"first_strikes", "first_survival"}) TutorialMgr::SetTutorialOpened(lesson);
    KeepNoticesFor("none");
    PutOffWeeklyGift();
}

// ---- what the player has

int HeroRoom::Gear(HeroClass gearClass, GearType slot, ItemRarity rarity) {
    return 100 * (static_cast<int>(gearClass) + 1) + 10 * static_cast<int>(slot) + static_cast<int>(rarity);
}

Row<DBPlayerHero> HeroRoom::OwnHero(Hero id, int level, int stars) {
    const auto hero = NewItems::Hero(id);
    hero->level = level;
    hero->evolve = stars;
    DBHelper::SavePlayerHero(hero);
    return hero;
}
Text HeroRoom::OwnWeapon(Weapon id, int level) {
    const auto weapon = NewItems::Weapon(id, level);
    DBHelper::AddNewItem(weapon);
    return weapon->uid;
}
Text HeroRoom::OwnGear(int id, int level) {
    const auto gear = NewItems::Gear(id, level);
    DBHelper::AddNewItem(gear);
    return gear->uid;
}
void HeroRoom::OwnShards(Hero id, int count) {
    const auto shard = DBHelper::GetHeroShard(id);
    shard->count = count;
    DBHelper::SaveHeroShard(shard);
}
void HeroRoom::Wear(const DBPlayerHero& hero, GearType slot, const Text& uid) {
    auto equipment = DBHelper::LoadHeroEquipment(hero.uid);
    if (!equipment) equipment = std::make_shared<DBHeroEquipment>();
    equipment->hero_uid = hero.uid;
    (*equipment).*DBHeroEquipment::UidOfSlot(static_cast<int>(slot)) = uid;
    DBHelper::SaveHeroEquipment(equipment);
}
void HeroRoom::Rent(Weapon id, const Text& inPlaceOf) const {
    using namespace GamePlayerPrefs;
    const Text rented = OwnWeapon(id);
    Wear(*hank, GearType::Weapon, rented);
    SetString(PREF_RENT_WEAPON_HERO_UID, hank->uid);
    SetString(PREF_RENT_WEAPON_UID, rented);
    SetString(PREF_OLD_WEAPON_UID, inPlaceOf);
}
void HeroRoom::Grow(int level, int stars) {
    hank->level = level;
    hank->evolve = stars;
    DBHelper::SavePlayerHero(hank);
}
Text HeroRoom::Worn(GearType slot) const {
    return MyUtils::GetCurrentGearId(DBHelper::LoadHeroEquipment(hank->uid).get(), slot);
}

// ---- what the player does and sees

void HeroRoom::Enter() {
    DBHelper::SaveGameData(save);
    EXPECT_TRUE(Resources::LoadScene("SceneEquipment"));
    World::Get().Run(2);
}
void HeroRoom::Press(std::string_view button) {
    Finger::Click(button);
    World::Get().Run(2);
}
void HeroRoom::Press(std::string_view button, const Component& within) {
    Finger::Click(*within.GetObject()->FindBelow(button));
    World::Get().Run(2);
}

ItemHero& HeroRoom::CardOf(Hero id) {
    for (ItemHero* card : Object::FindOfType<SceneEquipment>()->m_GridHeroesList->GetComponentsInChildren<ItemHero>())
        if (card->m_HeroData->m_HeroConfigId == id) return *card;
    throw std::runtime_error("no card shows this hero");
}
void HeroRoom::Select(Hero id) {
    CardOf(id).OnClickHeroAva(); // it may be scrolled out of sight
    World::Get().Run(1);
}
std::vector<std::string> HeroRoom::Selected() {
    std::vector<std::string> names;
    for (const ItemHero* card :
         Object::FindOfType<SceneEquipment>()->m_GridHeroesList->GetComponentsInChildren<ItemHero>())
        if (card->m_ImgSelected->IsActive()) names.push_back(card->m_HeroData->m_Name);
    return names;
}

Text HeroRoom::TextIn(const Component& within, std::string_view name) {
    const Object* element = within.GetObject()->FindBelow(name);
    return element && element->IsActiveInTree() ? Finger::TextOf(*element) : Text("");
}
bool HeroRoom::IsRed(std::string_view label) {
    return UI::FindElement(label)->GetComponent<Label>()->m_Color == Theme::ColorOf("bad");
}
