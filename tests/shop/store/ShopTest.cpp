#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "shell/Menus.h"
#include "shell/header/CountFXManager.h"
#include "shell/header/UIHeader.h"
#include "shop/shortages/PopupStamina.h"
#include "shop/store/PopupShop.h"
#include "shop/store/SceneShop.h"
#include "shop/store/ShopItem.h"
#include "support/Videos.h"

namespace {

class Shop : public Menus {
protected:
    static void Press(std::string_view button, double seconds = 3) {
        Finger::Click(button);
        Run(seconds);
    }
    static ShopItem& Cell(const char* name) {
        for (ShopItem* cell : Object::FindAllOfType<ShopItem>())
            if (cell->txtName->GetText() == name) return *cell;
        throw std::runtime_error(std::string("no cell sells ") + name);
    }
    static void Buy(const char* name) {
        Finger::Click(*Cell(name).buttonBuy->GetObject());
        Run(3);
    }
    static std::string Read(const ShopItem& cell) {
        std::string texts;
        for (const Label* label : cell.GetObject()->GetComponentsInChildren<Label>())
            texts += (texts.empty() ? "" : " | ") + std::string(label->GetText());
        return texts;
    }
    static bool HasDot(const char* button) { return UI::FindElement(button)->FindChild("icon_notice")->IsActive(); }
    static void Pass(double minutes) {
        Time::SetWallClock(Time::UtcNow().AddMinutes(minutes - 1));
        Run(60);
    }
};

TEST_F(Shop, ACellSaysWhatItSells) {
    const struct {
        ShopItemData data;
        const char* shown;
    } cases[] = {
        {{.item = "shard", .quantity = 5, .quantity_range = {3, 8}}, "BEST DEAL | 3-8"},
        {{.item = "shard", .quantity = 5, .quantity_range = {3, 3}}, "BEST DEAL | 3"},
        {{.item = "gold", .quantity = 120, .bonus = 20}, "+20% | BEST DEAL | 120"},
        {{.item = "gold", .quantity = 107, .bonus = 7}, "+7% | BEST DEAL | 107"},
        {{.item = "gold", .quantity = 120, .bonus = 120}, "BEST DEAL | 120"},
        {{.item = "gold", .quantity = 50, .x2 = 1}, "X2 THE FIRST TIME | 100 | (50 doubled)"},
        {{.item = "gold", .quantity_func = "player_level*2.5", .x2 = 1}, "BEST DEAL | 7"},
    };
    PopupShop::Show(ShopTab::Resource);
    Run(0.1);
    ShopItem& cell = Cell("SHARD SACK");
    for (const auto& c : cases) {
        const auto item = std::make_shared<DBShopItem>(*DBHelper::GetShopItemById(3));
        item->data = c.data;
        item->data->price_unit = "ruby";
        item->data->price = 9;
        cell.SetShopItem(item);
        cell.UpdateUI();
        EXPECT_EQ(Read(cell), "SHARD SACK | " + std::string(c.shown) + " | 9");
    }
}

TEST_F(Shop, ASaleBringsAsMuchMoreAsItPromises) {
    const auto forARuby = [](const ShopItemData& data) { return static_cast<float>(data.quantity) / data.price; };
    for (const auto& [plain, onSale] : {std::pair{2, 3}, {12, 13}, {12, 14}}) {
        const ShopItemData data = *DBHelper::GetShopItemById(onSale)->data;
        const float promised = static_cast<float>(data.quantity) / static_cast<float>(data.quantity - data.bonus);
        EXPECT_FLOAT_EQ(forARuby(data) / forARuby(*DBHelper::GetShopItemById(plain)->data), promised) << onSale;
    }
}

TEST_F(Shop, AFreeItemComesBackOnItsTimerWithItsDots) {
    Enter();
    EXPECT_TRUE(HasDot("btnShop"));
    Press("btnShop");
    EXPECT_TRUE(HasDot("btnResource"));
    Press("buttonFree");
    Press("OK");
    EXPECT_FALSE(HasDot("btnResource"));
    EXPECT_TRUE(HasDot("btnGolds"));
    const ShopItem& gift = Cell("FOUND SHARDS");
    EXPECT_EQ(gift.txtFree->GetText(), "FREE IN 8h0m");
    Pass(475);
    EXPECT_THAT(gift.txtFree->GetText(), testing::AnyOf("FREE IN 0h5m", "FREE IN 0h6m")); // it is redrawn each minute
    EXPECT_FALSE(gift.buttonFree->m_Interactable);
    Pass(6);
    EXPECT_EQ(gift.txtFree->GetText(), "FREE");
    EXPECT_TRUE(gift.buttonFree->m_Interactable);

    Videos::Offer();
    for (const char* tab : {"GOLD", "RUBIES"}) {
        Press(tab);
        Press("btnAds", 0.1);
        Videos::End(/*isWatched*/ false);
        EXPECT_TRUE(HasDot("btnAds"));
        Press("btnAds", 0.1);
        Videos::End(/*isWatched*/ true);
        Run(3);
        Press("OK");
        EXPECT_FALSE(UI::FindElement("btnAds")->GetComponent<Button>()->m_Interactable);
    }
    EXPECT_EQ(save->gold, 123456 + 95);
    EXPECT_EQ(save->ruby, 3);
    Press("SHARDS");
    Press("buttonFree");
    Press("OK");
    Press("Close");
    EXPECT_FALSE(HasDot("btnShop"));
}

TEST_F(Shop, AWatchedVideoPaysThoughTheShopWasClosedMeanwhile) {
    Videos::Offer();
    Enter();
    Press("btnShop");
    Press("GOLD");
    Press("btnAds", 0.1);
    PopupShop::CloseIfOpen();
    Videos::End(/*isWatched*/ true);
    Run(3);
    Press("OK");
    EXPECT_EQ(save->gold, 123456 + 95);
}

TEST_F(Shop, BeginnersSeeNothingFree) {
    save->level = 2;
    PopupShop::Show(ShopTab::Resource);
    Run(0.1);
    EXPECT_FALSE(Finger::IsShown("FOUND SHARDS") || Finger::IsShown("icon_notice"));
    EXPECT_TRUE(Finger::IsShown("SHARD POUCH"));
}

TEST_F(Shop, OnlyAPurchaseEndsTheDouble) {
    save->ruby = 12;
    PopupShop::Show(ShopTab::Gold);
    Run(0.1);
    Buy("BAG OF GOLD");
    EXPECT_EQ(Finger::TextOf("txtRuby"), "8");
    Press("TO THE SHOP");
    EXPECT_TRUE(Finger::IsShown("GLITTERING DUST"));

    save->ruby = 20;
    Press("GOLD");
    EXPECT_EQ(Read(Cell("BAG OF GOLD")), "BAG OF GOLD | X2 THE FIRST TIME | 2400 | (1200 doubled) | 20");
    Buy("BAG OF GOLD");
    Press("OK");
    EXPECT_EQ(Read(Cell("BAG OF GOLD")), "BAG OF GOLD | 1200 | 20");
    EXPECT_EQ(Finger::TextOf("m_LbGold"), "125.9K");
}

TEST_F(Shop, AHeroWhomBoughtShardsUnlockIsPresentedAfterThem) {
    save->ruby = 60;
    const auto item = DBHelper::GetShopItemById(4);
    item->data->special_hero = 4;
    DBHelper::AddNewItem(item);
    const auto shards = DBHelper::GetHeroShard(4);
    shards->count = DBHelper::GetHeroUnlockShardRequireById(4) - 1;
    DBHelper::SaveHeroShard(shards);
    PopupShop::Show(ShopTab::Resource);
    Run(0.1);
    Buy("MIA AND FRIENDS");
    EXPECT_FALSE(Finger::IsShown("heroStand"));
    Press("OK");
    EXPECT_EQ(Finger::TextOf("txtHeroName"), "HANK");
    Press("OK");
    Press("Close");
    EXPECT_FALSE(PopupShop::Existing());
}

TEST_F(Shop, APackLeadsToItsChests) {
    save->level = 7;
    save->ruby = 150;
    UseRemoteValues(R"({"shop_tab": 4, "popup_chest": 0, "lv_show_offer": 99})");
    Enter();
    Press("btnShop");
    PopupStamina::getInstance()->Show("ui_header");
    PopupShop::CheckShowPopup(ShopTab::Pack); // now over a dialog, as after a shortage
    Run(1);
    Buy("TRAVELER'S PACK");
    Press("OPEN CHESTS");
    EXPECT_FALSE(PopupStamina::Existing());
    EXPECT_FALSE(PopupShop::Existing());
    EXPECT_EQ(World::Get().SceneName(), "SceneChest");
    EXPECT_EQ(DBHelper::GetList<DBPlayerChest>().size(), 3u);
}

TEST_F(Shop, CoinsFlyToItsCountersAndAfterItToTheHeadersAgain) {
    const auto nearestCoin = [](const char* from, const UIRect& counter) {
        CountFXManager::getInstance()->StartCountFX(UIRect::Of(*UI::FindElement(from)), CountFXManager::CountType::Ruby,
                                                    1);
        float nearest = 1e6f;
        for (int frame = 0; frame < 180; frame++) {
            Run(1.0 / 60);
            for (const CoinMoveFX* coin : Object::FindAllOfType<CoinMoveFX>())
                nearest = std::min(nearest,
                                   (UIRect::Of(*coin->GetObject()).CanvasCenter() - counter.CanvasCenter()).Length());
        }
        return nearest;
    };
    Enter();
    Press("btnShop");
    EXPECT_LT(nearestCoin("buttonFree", *PopupShop::Existing()->sceneShop->rectRuby), 20);
    Press("Close");
    EXPECT_LT(nearestCoin("btnShop", *UIHeader::getInstance()->m_TransformRuby), 20);
}

TEST_F(Shop, AsASceneItShowsAllTabsAgainAndNoDialogOfTheLastScreen) {
    UseRemoteValues(R"({"popup_shop": 0})");
    Enter();
    PopupShop::ShowOnlyTab(ShopTab::Ruby);
    Run(0.1);
    Press("btnAddGold");
    EXPECT_TRUE(Finger::IsShown("BAG OF GOLD"));
    Press("Close");
    Press("btnAddStamina");
    Press("ruby");
    Press("TO THE SHOP");
    EXPECT_EQ(World::Get().SceneName(), "SceneShop");
    EXPECT_TRUE(Finger::IsShown("GLITTERING DUST"));
    Press("SHARDS");
    Press("m_BtnBack");
    EXPECT_EQ(World::Get().SceneName(), "Home");
    EXPECT_TRUE(Finger::IsShown("m_LbGold"));
}

}
