#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/items/NewItems.h"
#include "engine/ui/pointer/Finger.h"
#include "support/ToldEvents.h"

TEST(ChestRoom, OpensOwnedFreeAndBoughtChests) {
    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    const auto save = std::make_shared<DBGameData>();
    save->id = 1;
    save->level = 3;
    save->playerId = DBHelper::GetPlayerId();
    save->ruby = 70;
    save->chest_time.emplace().chest_iron.emplace();
    DBHelper::ReplaceGameData(save);
    DBHelper::SavePlayerHeros({NewItems::Hero(2)});
    for (int i = 0; i < 2; i++) DBHelper::AddNewItem(NewItems::Chest({.chest_type = "wood", .chest_ref_id = 2}));
    const auto items = [] { return DBHelper::GetPlayerWeapons().Count() + DBHelper::GetPlayerGears().Count(); };
    const auto press = [](const char* button) {
        Finger::Click(button);
        World::Get().Run(1.5);
        EXPECT_TRUE(Finger::IsShown("BasicSlotItem")) << button;
        Finger::Click("OK");
        World::Get().Run(0.5);
        EXPECT_FALSE(Finger::IsShown("BasicSlotItem"));
    };

    EXPECT_TRUE(Resources::LoadScene("SceneChest"));
    World::Get().Run(0.5);
    EXPECT_EQ(Finger::TextOf("txtCount"), "2");
    press("ALL");
    EXPECT_EQ(items(), 2);
    EXPECT_EQ(Finger::TextOf("txtCount"), "0");
    press("FREE");
    EXPECT_EQ(items(), 3);
    EXPECT_FALSE(Finger::IsShown("FREE"));
    press("1x   60");
    EXPECT_EQ(items(), 4);
    EXPECT_EQ(save->ruby, 10);
    const ToldEvents told;
    for (const char* code : {"Cf", "CO"}) EXPECT_EQ(told.ParametersOf(code), R"({"chest_type":"iron"})") << code;
}
