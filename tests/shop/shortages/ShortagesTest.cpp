#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "shell/Menus.h"
#include "shop/shortages/ItemStamina.h"
#include "shop/shortages/PopupBuyGold.h"
#include "shop/shortages/PopupStamina.h"
#include "support/Videos.h"

namespace {

class Shortages : public Menus {
protected:
    void Lack(int gold) {
        const auto note = [this](BuyGoldResult choice) {
            EXPECT_FALSE(PopupBuyGold::Existing());
            told.push_back(choice);
        };
        PopupBuyGold::getInstance()->Show(gold, note, /*showReward*/ false);
        Run(0.5);
    }
    static std::string Choices() {
        std::string choices = Finger::IsShown("txtRuby") ? Finger::TextOf("txtRuby") : "-";
        for (const char* button : {"btnRuby", "btnAds", "btnShop"})
            if (Finger::IsShown(button)) choices += std::string(" ") + button;
        return choices;
    }
    static ItemStamina& Pack(int index) { return *Object::FindAllOfType<ItemStamina>().at(index); }
    static void TakeTheReward() {
        Run(3);
        Finger::Click("OK");
        Run(1);
    }

    std::vector<BuyGoldResult> told;
};

TEST_F(Shortages, MissingGoldIsOfferedAsTheRubiesTheTablesAndTheOperatorsAllow) {
    const struct {
        int gold, rubies;
        bool allowsVideo;
        float priceOfTheBag;
        const char* choices;
    } cases[] = {
        {350, 5, false, 20, "5 btnRuby"},       {350, 4, false, 20, "5 btnShop"}, {59, 1, false, 20, "1 btnRuby"},
        {290, 0, true, 20, "- btnAds btnShop"}, {291, 5, true, 20, "4 btnRuby"},  {350, 5, false, 0, "- btnShop"},
    };
    for (const auto& c : cases) {
        UseRemoteValues(c.allowsVideo ? R"({"buy_gold_ad": 1})" : "{}");
        const auto bag = DBHelper::GetShopItemById(12);
        bag->data->price = c.priceOfTheBag;
        DBHelper::AddNewItem(bag);
        save->ruby = c.rubies;
        Lack(c.gold);
        EXPECT_EQ(Choices(), c.choices) << c.gold << " gold, " << c.rubies << " rubies";
        Finger::Click("Close");
    }
    EXPECT_THAT(told, testing::IsEmpty());
}

TEST_F(Shortages, TheOpenerHearsHowTheGoldWasGot) {
    UseRemoteValues(R"({"buy_gold_ad": 1})");
    Videos::Offer();
    save->gold = 0;
    save->ruby = 25;
    Lack(200);
    for (const bool isWatched : {false, true}) {
        EXPECT_EQ(save->gold, 0);
        Finger::Click("btnAds");
        Videos::End(isWatched);
    }
    Lack(1200);
    Finger::Click("btnRuby");
    EXPECT_EQ(save->gold, 1400);
    EXPECT_EQ(save->ruby, 5);
    Lack(1000);
    Finger::Click("btnShop");
    Run(0.1);
    EXPECT_TRUE(Finger::IsShown("BAG OF GOLD"));
    EXPECT_THAT(told, testing::ElementsAre(BuyGoldResult::Ads, BuyGoldResult::Ruby, BuyGoldResult::Shop));
}

TEST_F(Shortages, StaminaForAVideoWaitsAndRunsOutForTheDay) {
    Videos::Offer();
    PopupStamina::getInstance()->Show("campaign");
    Run(0.1);
    EXPECT_EQ(Finger::TextOf("txtGainStamina"), "+10/HOUR");
    for (int left = 4; left >= 0; left--) {
        ASSERT_TRUE(Pack(0).btnAd->m_Interactable);
        Finger::Click("ad");
        Videos::End(/*isWatched*/ true);
        EXPECT_EQ(Pack(0).txtAvail->GetText(), "AVAILABLE: " + std::to_string(left) + "/5");
        EXPECT_FALSE(Pack(0).btnAd->m_Interactable);
        if (left > 0) EXPECT_EQ(Pack(0).txtAd->GetText(), "5m0s");
        TakeTheReward();
        Time::SetWallClock(Time::UtcNow().AddMinutes(5));
        Run(1.1);
    }
    EXPECT_EQ(save->stamina->value, 150);
    EXPECT_FALSE(Pack(0).btnAd->m_Interactable);
    Time::SetWallClock(Time::UtcNow().AddHours(12));
    Run(1.1);
    EXPECT_TRUE(Pack(0).btnAd->m_Interactable);
}

TEST_F(Shortages, UnlimitedStaminaBuysNothing) {
    save->stamina->type = 2;
    PopupStamina::getInstance()->Show("campaign");
    Run(2);
    for (int i = 0; i < 3; i++)
        for (const auto& button : Pack(i).listButtons) EXPECT_FALSE(button->m_Interactable);
}

}
