#include "data/facade/Heroes.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "hero_screens/HeroRoom.h"
#include "hero_screens/craft/PopupBuyMaterial.h"
#include "hero_screens/craft/SceneCraft.h"
#include "support/RemoteValues.h"
#include "support/Videos.h"

namespace {

class Workshop : public HeroRoom {
protected:
    Workshop() {
        const auto room = DBHelper::GetPlayerRoom(SceneCraft::ROOM_ID);
        room->level = 1;
        DBHelper::AddNewItem(room);
        save->compose_slot = 1;
    }
    void Open() {
        DBHelper::SaveGameData(save);
        SceneCraft::Open();
        World::Get().Run(2);
    }
    static void PressAll(std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) Press(button);
    }
    static int Jobs() { return DBHelper::GetListPendingComposeGears().Count(); }
};

TEST_F(Workshop, WhatCanNotBeChosenSaysWhy) {
    OwnHero(kMia);
    save->compose_slot = 2;
    Open();
    Press("btnItemType");
    EXPECT_TRUE(Finger::IsShown("Choose a hero first!"));
    PressAll({"Close", "btnStart", "itemCraftHeroHank", "itemCraftTypeBag", "itemCraftGearEpic"});
    EXPECT_TRUE(Finger::IsShown("PLEASE UPGRADE THE WORKSHOP"));
    PressAll({"Close", "itemCraftGearCommon", "btnConfirm"});
    EXPECT_FALSE(Finger::IsShown("infoHolder"));

    PressAll({"btnHero", "itemCraftHeroHank", "OK"});
    EXPECT_FALSE(Finger::IsShown("PopupSelectCraftHero"));
    PressAll({"btnHero", "itemCraftHeroMia", "itemCraftTypeBag", "itemCraftGearCommon", "btnConfirm"});
    EXPECT_EQ(Jobs(), 2);
    Press("btnStart"); // before any choice may buy material in vain
    EXPECT_TRUE(Finger::IsShown("THE WORKSHOP IS BUSY. FINISH ITS ITEM FIRST."));
    EXPECT_FALSE(Finger::IsShown("PopupSelectCraftHero"));
}

TEST_F(Workshop, ACraftStartsOnceMaterialAndGoldWereBought) {
    save->gold = 0;
    save->material->m = 10;
    Open();
    PressAll({"emptySlot", "itemCraftHeroHank", "itemCraftTypeBag", "itemCraftGearCommon", "btnRuby"});
    EXPECT_EQ(save->material->m, 60);
    EXPECT_EQ(save->ruby, 499);
    World::Get().Run(3);
    Press("OK");
    World::Get().Run(1);
    PressAll({"btnConfirm", "BUY"});
    EXPECT_EQ(Jobs(), 1);
    EXPECT_EQ(save->gold, 0);
}

TEST_F(Workshop, EscapeClosesTheRevealOfBoughtMaterialAndLeavesTheConfirmation) {
    save->material->m = 10;
    Open();
    PressAll({"emptySlot", "itemCraftHeroHank", "itemCraftTypeBag", "itemCraftGearCommon", "btnRuby"});
    World::Get().Run(3);
    for (const bool isDown : {true, false}) {
        Input::FeedKey(Key::Escape, isDown);
        World::Get().Run(0.5);
    }
    Press("btnConfirm");
    EXPECT_EQ(Jobs(), 1);
}

TEST_F(Workshop, AVideoPaysForMaterialUpToALimit) {
    Videos::Offer();
    Open();
    UseRemoteValues(R"({"buy_material_ad": 1})");
    std::optional<BuyMaterialResult> answer;
    for (const auto& [missing, button] : {std::pair{99'999, ""}, {471, "btnRuby"}, {470, "btnAds"}}) {
        PopupBuyMaterial::getInstance()->Show(missing, [&](BuyMaterialResult result) { answer = result; });
        for (const std::string offer : {"btnRuby", "btnAds"}) EXPECT_EQ(Finger::IsShown(offer), offer == button);
    }
    for (const bool isWatched : {false, true}) {
        World::Get().Run(2);
        Finger::Click("btnAds");
        Videos::End(isWatched);
        EXPECT_EQ(answer == BuyMaterialResult::Ads, isWatched);
        EXPECT_EQ(save->material->m, isWatched ? 970 : 500);
    }
}

TEST_F(Workshop, AMaterialJobOfALoadedSaveRunsOutAndIsCollected) {
    Time::SetWallClock(Time::UtcNow());
    const auto job = std::make_shared<DBPlayerComposeMaterial>();
    job->uid = "job", job->hero_uid = hank->uid, job->compose_ref_id = 1;
    job->time_start = Time::UtcNow().AddMinutes(-29.9);
    DBHelper::AddNewItem(job);
    save->compose_slot = 3;
    Open();
    EXPECT_EQ(Object::FindAllOfType<CraftEmptySlot>().size(), 2u);
    EXPECT_EQ(Finger::TextOf("m_ProgressBar"), "29/30m");
    World::Get().Run(5);
    Press("btnReceive");
    World::Get().Run(3);
    EXPECT_EQ(Finger::TextOf("listItems"), "100");
    EXPECT_EQ(save->material->m, 600);
}

TEST_F(Workshop, AJobWhoseRecipeIsGoneFreesItsSlotAndItsHero) {
    const auto job = std::make_shared<DBPlayerComposeGear>();
    job->uid = "job", job->hero_uid = hank->uid, job->compose_ref_id = 99;
    DBHelper::AddNewItem(job);
    hank->busy_status = 1;
    DBHelper::SavePlayerHero(hank);
    Open();
    PressAll({"emptySlot", "itemCraftHeroHank", "itemCraftTypeBag", "itemCraftGearCommon", "btnConfirm"});
    ASSERT_EQ(Jobs(), 1);
    EXPECT_EQ(DBHelper::GetListPendingComposeGears()[0]->compose_ref_id, 1);
}

TEST_F(Workshop, ARentEndsAtTheDoor) {
    const Text own = OwnWeapon(kFieldHand);
    Rent(kSunBreaker, own);
    Open();
    EXPECT_EQ(Worn(GearType::Weapon), own);
}

TEST_F(Workshop, ARarityCellTellsItsRecipeUnlessDisabled) {
    const auto cell = Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/Craft/ItemSelectMaterial"), nullptr)
                          ->GetComponent<ItemSelectMaterial>();
    std::vector<int> told;
    cell->onItemClick = [&](ItemRarity, const auto& recipe) { told.push_back(recipe->compose_id); };
    cell->SetRarity(ItemRarity::Rare, DBHelper::GetComposeGearConfig(3));
    for (const bool isDisabled : {false, true}) {
        cell->setDisable(isDisabled);
        cell->button->Click();
    }
    EXPECT_THAT(told, testing::ElementsAre(3));
}

}
