/*
 * Checks what upgrading a weapon, gear or a skill and gaining stamina do to the player's balances,
 * and which tasks are queued for the backend. A case pairs a closure that prepares the player with
 * one that performs the action, and Check compares the returned code, the holdings and the task
 * names. A refused action must leave the holdings alone and queue nothing. The second test looks
 * at the answers themselves and at the skill level that is stored.
 */
#include "data/facade/HeroSkills.h"
#include "data/facade/Items.h"
#include "data/models/SkillCodes.h"
#include "economy/Economy.h"

namespace {

class ItemActions : public Economy {
protected:
    // The items and balances are set only when the returned closure is called.
    static std::function<void()> Own(int gold, int material = 0, int ruby = 0) {
        return [=] {
            const auto gun = std::make_shared<DBPlayerWeapon>();
            gun->uid = "gun";
            gun->level = 3;
            DBHelper::AddNewItem(gun);
            const auto hat = std::make_shared<DBPlayerGear>();
            hat->uid = "hat";
            DBHelper::AddNewItem(hat);
            Save()->gold = gold;
            Save()->material->m = material;
            Save()->ruby = ruby;
        };
    }
    // Slot 0 looks for the uid among weapons and slot 1 among gear, so slot 1 with "gun" finds
    // nothing.
    std::function<int()> Upgrade(int slot, const char* uid, ItemUpgradeConfig price) {
        return [=, this] { return Code(APIHelper::UpgradeItem, slot, uid, price); };
    }

    static std::function<void()> Skill(int level, int points) {
        return [=] {
            DBHelper::SetHeroSkillLevel({HeroSkill::NameCode::Blink, 0}, level);
            Save()->data->skillpoint = points;
        };
    }
    int Learn() {
        return Code(APIHelper::UpgradeSkill, HeroSkill(HeroSkill::NameCode::Blink, 0),
                    SkillUpgradeConfig{.skill_point_cost = 5});
    }
};

}

TEST_F(ItemActions, ChangeThePlayerAndTellTheBackend) {
    const ItemUpgradeConfig dear{.gold_price = 200, .material = 10, .ruby_price = 3}, cheap{.gold_price = 60};
    const auto learn = [&] { return Learn(); };
    const auto gain = [&] { return Code(APIHelper::GainStamina); };
    Configure("stamina_max", "100");
    Configure("stamina_gain_value", "10");
    // Of 250 gold, 10 material and 3 rubies the dear price leaves 50, 0 and 0, and empty balances
    // drop out of the text. Material is named before gold when both are short. A skill at 49 may
    // still rise but one at 50 may not, and 95 stamina plus 10 stops at 100.
    const Case cases[] = {
        {"a weapon", Own(250, 10, 3), Upgrade(0, "gun", dear), 0, "level 1, gold 50", "update_game_data update_weapon"},
        {"gear", Own(250, 10, 3), Upgrade(1, "hat", dear), 0, "level 1, gold 50", "update_game_data update_gear"},
        {"too little gold", Own(199, 10, 3), Upgrade(0, "gun", dear), ErrorCode::ROOM_NOT_ENOUGH_GOLD,
         "level 1, gold 199, ruby 3, material 10", ""},
        {"too little material", Own(200, 9, 3), Upgrade(0, "gun", dear), ErrorCode::EQUIPMENT_NOT_ENOUGH_MATERIAL,
         "level 1, gold 200, ruby 3, material 9", ""},
        {"neither is enough", Own(0, 9, 3), Upgrade(0, "gun", dear), ErrorCode::EQUIPMENT_NOT_ENOUGH_MATERIAL,
         "level 1, ruby 3, material 9", ""},
        {"too few rubies", Own(200, 10, 2), Upgrade(0, "gun", dear), ErrorCode::RUBY_NOT_ENOUGH,
         "level 1, gold 200, ruby 2, material 10", ""},
        {"what was sold", Own(200, 10, 3), Upgrade(1, "gun", dear), ErrorCode::INVENTORY_GEAR_NOT_FOUND,
         "level 1, gold 200, ruby 3, material 10", ""},
        {"the last 100 gold", Own(100), Upgrade(0, "gun", cheap), 0, "level 1, gold 40",
         "update_game_data update_weapon"},
        {"less than that isn't touched", Own(80), Upgrade(0, "gun", cheap), ErrorCode::ROOM_NOT_ENOUGH_GOLD,
         "level 1, gold 80", ""},
        {"a skill", Skill(49, 7), learn, 0, "level 1, skill points 2", "update_game_data"},
        {"too few points", Skill(49, 4), learn, ErrorCode::EQUIPMENT_NOT_ENOUGH_SKILL_POINT, "level 1, skill points 4",
         ""},
        {"a mastered skill", Skill(50, 7), learn, ErrorCode::EQUIPMENT_SKILL_MAX_LEVEL, "level 1, skill points 7", ""},
        {"stamina", [] { Save()->stamina->value = 95; }, gain, 0, "level 1, stamina 100", "update_game_data"},
        {"enough of it", [] { Save()->stamina->value = 140; }, gain, 0, "level 1, stamina 140", ""},
    };
    for (const Case& c : cases) Check(c);
}

TEST_F(ItemActions, LevelsStay) {
    Own(500)();
    UpgradeItemResponse upgraded;
    // The answer is copied out in the callback and read on the next line, so the call has to
    // answer before it returns.
    APIHelper::UpgradeItem(0, "gun", {.gold_price = 60}, [&](bool, int, const auto* answer) { upgraded = *answer; });
    EXPECT_EQ(upgraded.data.new_level, 4);
    Own(80)();
    APIHelper::UpgradeItem(0, "gun", {.gold_price = 60}, [&](bool, int, const auto* answer) { upgraded = *answer; });
    // The shortfall is counted from 100 gold and not from the price: 100 - 80 = 20, though 80
    // would cover 60.
    EXPECT_EQ(upgraded.gold_need, 20);
    Skill(2, 9)();
    EXPECT_EQ(Learn(), 0);
    // The reads below must show what was stored, not objects still in memory. The hero skill's row
    // and the game data both hold the level and must agree on 2 + 1 = 3.
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetDBPlayerHeroSkillByNamecode(HeroSkill::NameCode::Blink)->level, 3);
    EXPECT_EQ(DBHelper::GetSkillLevelFromGamedata("Blink"), 3);
}
