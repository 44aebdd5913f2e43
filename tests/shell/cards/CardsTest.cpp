/*
 * Puts shell widgets such as reward cells, item slots, price tags and avatars on one shared shelf
 * and checks what they show. Most tests create a widget from its template, feed it data, and read
 * back label texts, pictures, animation names or callback results. Tests of downloaded pictures
 * start a local HTTP server, and those that go through AssetServer also set its static Endpoint
 * and put it back at the end. Where frames or an answer are needed, Run or Await must come between
 * the action and the check.
 */
#include "data/facade/Items.h"
#include "data/facade/Ranks.h"
#include "data/facade/Rows.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/assets/AssetServer.h"
#include "framework/objects/Notices.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "shell/Home.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/cards/ItemHero.h"
#include "shell/cards/ItemMaterial.h"
#include "shell/cards/ItemPowerUp.h"
#include "shell/cards/ItemReward.h"
#include "shell/header/Avatar.h"
#include "shell/header/MoneyPanel.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/startup/LogoAnim.h"
#include "shell/startup/SplashLoader.h"
#include "shop/reveal/OfferRewards.h"
#include "support/Await.h"
#include "support/HttpServer.h"
#include "support/TakePicture.h"

namespace {

class Cards : public Home {
protected:
    // The default initializer of m_Shelf runs before this body, so the canvas already exists when
    // the layout is added.
    Cards() { m_Shelf->AddComponent<LayoutGroup>()->m_Kind = LayoutKind::Flow; }

    // The path is built from the reflected name of T, so a widget can be put only if a template of
    // the same name lies in the folder. Put<ItemReward>() loads "Prefabs/UI/Items/ItemReward", for
    // example. The component returned belongs to the copy on the shelf, not to the template.
    template <class T>
    T* Put(const std::string& folder = "Items") {
        const Object* original = Resources::LoadTemplate("Prefabs/UI/" + folder + "/" + reflect::recordOf<T>.name);
        return Object::Instantiate(*original, m_Shelf)->template GetComponent<T>();
    }

    // Joins the texts of all labels found on the shelf, in the order they are found, with a space
    // after each. Expected strings therefore end in a space, and an empty result means that no
    // label was found. Widgets left on the shelf earlier in a test count too.
    std::string Numbers() const {
        std::string numbers;
        for (const Label* label : m_Shelf->GetComponentsInChildren<Label>()) numbers += label->GetText() + " ";
        return numbers;
    }

    Object* m_Shelf = UI::CreateCanvas("shelf", 0);
};

// The loop casts each number up to skill_point to a RewardType, so it relies on that being the
// last value of the enum. A kind added behind it would not be tested.
TEST_F(Cards, EveryKindOfRewardHasALookOfItsOwn) {
    // Holds addresses, not contents: insert reports false when two kinds share one loaded picture,
    // and the check below then names the kind. Chests, weapons and gear are drawn by skeletons and
    // never get in here.
    std::set<const void*> pictures;
    for (int i = 0; i <= static_cast<int>(RewardType::skill_point); i++) {
        auto* cell = Put<ItemReward>();
        const auto type = static_cast<RewardType>(i);
        // Weapons and gear need ids from their own tables, 14 and 114, and their rarity colour is
        // checked below. The other kinds do with 2.
        const int id = type == RewardType::weapon ? 14 : type == RewardType::gear ? 114 : 2;
        cell->data = {.type = type, .itemId = id, .count = 150000, .chestType = "Premium", .tokenName = "Silver"};
        cell->UpdateUI(/*showAnim*/ true);
        if (type == RewardType::chest) {
            EXPECT_EQ(cell->chestAnim->skelGraphic->CurrentAnimation(0), "idle_chest_4");
        } else if (type == RewardType::weapon || type == RewardType::gear) {
            EXPECT_EQ(cell->skelGraphic->CurrentAnimation(0), type == RewardType::gear ? "item_yellow" : "item_purple");
        } else {
            const PictureRef picture = cell->imageReward->GetPicture();
            EXPECT_TRUE(picture && pictures.insert(&*picture).second) << EnumName(type);
            // The count is hidden for a medal alone among the kinds drawn as pictures.
            EXPECT_EQ(cell->txtCount->IsLive(), type != RewardType::medal);
        }
    }
    Put<ItemPowerUp>("Equipment")->UpdateButtonType("gold", 500);
    Run(0.3);
    TakePicture("cards");
}

// The widget picks animation names from the type, while the skeleton data decides which of them
// exist. Each type is therefore played closed, opened and opened with the legend flag, and the
// resulting name is looked up in the skeleton.
TEST_F(Cards, TheChestHasEveryAnimationThatItIsAskedFor) {
    auto* chest = Put<ChestAnimation>();
    Skeleton& figure = *chest->skelGraphic;
    for (const char* type : {"wood", "iron", "gold", "premium", "shard", "craft", "special", ""}) {
        chest->ShowAnim(type);
        EXPECT_TRUE(figure.HasAnimation(figure.CurrentAnimation(0))) << type;
        for (const bool isLegend : {false, true}) {
            chest->ShowOpenAnim(type, isLegend);
            EXPECT_TRUE(figure.HasAnimation(figure.CurrentAnimation(0))) << type;
            // The legend opening needs both the flag and the shard chest: gold with true must not
            // play it, nor shard with false. Wrapping type in Text compares characters, where two
            // plain pointers would be compared by address.
            EXPECT_EQ(figure.CurrentAnimation(0) == "open_chest_5_legend", isLegend && Text(type) == "shard");
        }
    }
    // The red part is changed first, so that a ChangeAlpha that wrote a whole new colour would be
    // noticed. Both 0.25 and 0.5 are exact as floats, which makes the plain comparison below
    // reliable.
    figure.m_Color.r = 0.25f;
    chest->ChangeAlpha(0.5f);
    EXPECT_EQ(Vec2(figure.m_Color.r, figure.m_Color.a), Vec2(0.25f, 0.5f)) << "faded, it keeps its tint";
}

TEST_F(Cards, ABundleListsWhatItHoldsInItsOwnOrder) {
    OfferData bundle;
    bundle.medals.Add(1);
    auto* single = Put<ItemReward>();
    // 99 serves as a mark: the bundle holds nothing but a medal so far, so ShowOneItem has to
    // leave the cell's data as it was.
    single->data.count = 99;
    OfferMgr::ShowOneItem(bundle, single);
    EXPECT_EQ(single->data.count, 99) << "medals aren't listed";

    bundle.gold = 5;
    bundle.ruby = 3;
    bundle.exp = 4;
    // A token with an amount of zero still gets a cell, which is the 0 in the expected text.
    bundle.tokens["silver"] = 0;
    bundle.badges.Add({.id_badge = 1, .num_badge = 6});
    OfferMgr::ShowOneItem(bundle, single);
    EXPECT_EQ(single->data.type, RewardType::badge);
    OfferMgr::Show(bundle, *m_Shelf, {RewardType::gold});
    // The order differs from the order of assignment above: badge 6, token 0, exp 4, ruby 3. Gold
    // 5 is missing because its type was passed to Show as one to leave out.
    EXPECT_EQ(Numbers(), "6 0 4 3 ");
}

TEST_F(Cards, AResultListsItemsFirstAndBadgesLast) {
    ChestResultData result;
    result.listBadges = List<BadgeItem>{BadgeItem{.id_badge = 1, .num_badge = 6}};
    // Sets the amount and the type to 2 in one go. Type 2 is the unlimited kind, so the cell shows
    // ∞ instead of the amount.
    result.stamina = result.stamina_type = 2;
    result.exp = 4;
    result.ruby = 3;
    result.shard_inc["2"] = 1;
    result.listWeapons = Rows<DBPlayerWeapon>{NewItems::Weapon(14, 9)};
    OfferMgr::ShowChestResult(*m_Shelf, result);
    // Read from the left: weapon level 9, shard 1, ruby 3, exp 4, unlimited stamina, badge 6. The
    // weapon shows its level where the others show an amount.
    EXPECT_EQ(Numbers(), "9 1 3 4 ∞ 6 ");
    EXPECT_EQ(m_Shelf->GetComponentInChildren<BasicSlotItem>()->itemAnim->CurrentAnimation(0), "item_chest_pink");
}

// Three slots ask for pictures: one is reused for something else before its answer comes, one
// waits for it, and one has a name made of path parts.
TEST_F(Cards, ALatePictureStaysOutOfAReusedCellAndACodeOutOfTheAddress) {
    HttpServer server;
    server.OnAny([](const auto&) {
        // The picture is a single pixel, so a width of 1 tells it from the pictures the game
        // brings along. The delay leaves time to reuse a cell while its download is still running.
        return HttpServer::Answer{.body = Pixels{1, 1, {0xffffffff}}.ToPng(), .delay = 0.1};
    });
    AssetServer::Endpoint = server.Url();
    auto *reused = Put<BasicSlotItem>(), *kept = Put<BasicSlotItem>(), *forged = Put<BasicSlotItem>();
    // A copy of the config row, so that the names changed below don't reach the shared table.
    const auto gear = std::make_shared<GearModel>(*DBHelper::GetGearConfig(110));
    gear->m_NameCode = "../../Token/secret";
    forged->SetGear(gear);
    gear->m_NameCode = "Remote";
    reused->SetGear(gear);
    const Object* mark = reused->GetObject()->FindBelow("icon_loading");
    EXPECT_TRUE(mark->IsActive());
    // Gives the cell a new content while the answer for "Remote" is still on its way. The loading
    // mark has to go at once, and the late answer must not replace this picture.
    reused->LoadDefaultWeapon(HeroClass::Tanker); // its picture is here
    EXPECT_FALSE(mark->IsActive());
    gear->m_NameCode = "Later";
    // Asked for after "Remote", so once this picture has arrived the older answer has had its time
    // as well.
    kept->SetGear(gear);
    const auto hasArrived = [](const BasicSlotItem* cell) { return cell->imgGear->GetPicture()->Size().x == 1; };
    EXPECT_TRUE(Await(World::Get(), [&] { return hasArrived(kept); }));
    // Here running out of time is the success: for 0.3 seconds, longer than the server's delay,
    // neither cell may take on the pixel.
    EXPECT_FALSE(Await(
        World::Get(), [&] { return hasArrived(reused) || hasArrived(forged); }, 0.3));
    // The two requests are "Remote" and "Later". The name with path parts never got as far as the
    // server.
    EXPECT_EQ(server.Requests().size(), 2u);
    // The address is static and outlives the fixture, while the server ends with this scope. Later
    // tests would otherwise ask a port that no longer answers.
    AssetServer::Endpoint = "";
}

TEST_F(Cards, GearWhosePictureFailsKeepsItsDefaultAndLosesItsLoadingMark) {
    HttpServer server;
    server.OnAny([](const auto&) { return HttpServer::Answer{.status = 404}; });
    const auto gear = std::make_shared<GearModel>(*DBHelper::GetGearConfig(110));
    gear->m_NameCode = "Lost";
    auto* cell = Put<BasicSlotItem>();
    cell->SetGear(gear);
    Run(0.1);
    EXPECT_FALSE(Finger::IsShown("icon_loading")) << "without a server nothing is on its way";

    // The same gear is set once more, this time with a server that refuses it. The mark may show
    // while the download runs, but has to be gone within 1.5 seconds, with the default for the
    // gear's type left in place.
    AssetServer::Endpoint = server.Url();
    cell->SetGear(gear);
    EXPECT_TRUE(Await(
        World::Get(), [] { return !Finger::IsShown("icon_loading"); }, 1.5));
    EXPECT_EQ(cell->imgGear->GetPicture(), GameUtils::LoadDefaultGearSprite(gear->m_GearType));

    // The cell now waits for another picture whose answer takes a second. Whatever is left of the
    // "Lost" download must not hide the mark that belongs to this one.
    gear->m_NameCode = "Slow";
    server.OnAny([](const auto&) { return HttpServer::Answer{.status = 404, .delay = 1}; });
    cell->SetGear(gear);
    Run(3);
    EXPECT_TRUE(Finger::IsShown("icon_loading")) << "the mark of a newer download stays";
    AssetServer::Endpoint = "";
}

TEST_F(Cards, ASlotShowsWhatThePlayerOwnsWithItsLevel) {
    const auto weapon = NewItems::Weapon(14, 9);
    const auto gear = NewItems::Gear(110, 4);
    // SetItem below gets only a uid, so both items have to be among the player's own before the
    // slot can find them.
    DBHelper::AddNewItem(weapon);
    DBHelper::AddNewItem(gear);
    auto* slot = Put<BasicSlotItem>();
    slot->SetConfigItem("weapon", 14);
    // A config item is a kind, not something owned, so it has no level to show.
    EXPECT_EQ(Numbers(), "");
    slot->SetItem(GearType::Armor, gear->uid);
    EXPECT_EQ(Numbers(), "4 ");
    slot->SetItem(GearType::Weapon, weapon->uid);
    // The slot goes from gear to weapon, and the lone 9 shows that the gear's level 4 is gone.
    EXPECT_EQ(Numbers(), "9 ");
    Text clicked;
    slot->OnClickWeapon = [&](const auto& model) { clicked = model->m_NameCode; };
    Run(0.1);
    Finger::Click("basicSlotWeaponButton");
    EXPECT_EQ(clicked, DBHelper::GetWeaponConfig(14)->m_NameCode);
}

// The strip lists stamina, gold and ruby. Only the 7 is set here; the stamina and gold in the
// first check come from the fixture's save.
TEST_F(Cards, TheMoneyStripFollowsThePlayersMoney) {
    save->ruby = 7;
    save->shop_token = 250000;
    auto* strip = Put<MoneyPanel>("Common");
    Run(0.1);
    EXPECT_EQ(Numbers(), "50/100 123.5K 7 ");
    Finger::Click("btnAddStamina");
    EXPECT_TRUE(Finger::IsShown("MORE STAMINA"));
    Finger::Click("Close");

    save->gold = 90;
    save->stamina->type = 2;
    // Changing the save alone doesn't redraw the strip, this event does. No frame runs before the
    // check, so the labels must be updated within the call.
    Notifications::Post(GameEvent::UPDATE_MONEY);
    EXPECT_EQ(Numbers(), "∞ 90 7 ");
    // With unlimited stamina there is nothing to add, so the button is switched off.
    EXPECT_FALSE(strip->btnAddStamina->m_Interactable);

    strip->ShowShopToken(true);
    Run(0.1);
    // The shop tokens take the place of the stamina and are written in full, while gold is
    // shortened, as in 123.5K above.
    EXPECT_EQ(Numbers(), "250000 90 7 ");
    Finger::Click("shopTokenItem");
    EXPECT_EQ(Finger::TextOf("txtTitle"), "Shop token");
}

TEST_F(Cards, StaminaWithoutItsMaximumIsANumberAGiftOrUnlimited) {
    IconStamina& icon = *Put<MoneyPanel>("Common")->iconStamina;
    // Without a maximum, an amount that regenerates is a bare "30", no value at all reads as the
    // gift "+100", and type 2 reads ∞ whatever its amount, here also 30.
    const std::pair<std::optional<DBStamina>, const char*> cases[] = {
        {DBStamina{DBStamina::kRegenerates, 30}, "30"}, {std::nullopt, "+100"}, {DBStamina{2, 30}, "∞"}};
    for (const auto& [stamina, text] : cases) {
        icon.SetValue(stamina);
        EXPECT_EQ(icon.txtValue->GetText(), text);
    }
}

TEST_F(Cards, APriceShowsTheIconOfItsCurrency) {
    auto* price = Put<ItemMaterial>();
    // Each row holds a pointer to one of the setters, so the same number goes through all three.
    // SetValue groups the digits, SetGold and SetRuby don't. The texts end in the space that
    // Numbers adds.
    const struct {
        void (ItemMaterial::*set)(int);
        const char *text, *icon;
    } cases[] = {{&ItemMaterial::SetValue, "1,234,567 ", "Images/UI/icon_material"},
                 {&ItemMaterial::SetGold, "1234567 ", "Images/UI/icon_gold"},
                 {&ItemMaterial::SetRuby, "1234567 ", "Images/UI/icon_ruby"}};
    for (const auto& c : cases) {
        (price->*c.set)(1234567);
        EXPECT_EQ(Numbers(), c.text);
        EXPECT_EQ(price->imgIcon->GetPicture(), GameUtils::LoadImageAt(c.icon));
    }
    price->SetTicket(3, 5);
    EXPECT_EQ(Numbers(), "3/5 ");
}

TEST_F(Cards, AMedalIsLockedUntilEarnedAndAnAvatarWearsTheChosenOne) {
    auto* cell = Put<MedalItem>();
    auto* avatar = Put<Avatar>("Common");
    cell->OnClickMedal = [&](const PlayerMedalModel& medal) { avatar->SetMedal(medal.medalId); };
    // The medal is taken by value, so locking the odd ids here changes nothing but this copy.
    for (PlayerMedalModel medal : DBHelper::GetPlayerMedalModels()) {
        medal.isUnlocked = medal.medalId % 2 == 0;
        cell->SetMedal(medal);
        Run(0.5);
        EXPECT_EQ(Finger::IsShown("imgLock"), !medal.isUnlocked);
        // The click is made on locked medals too, and the avatar has to follow each time: a lock
        // changes the look of the cell, not whether it reports its click.
        Finger::Click(ToUpper(medal.name));
        EXPECT_TRUE(avatar->medal->IsLive() && avatar->medal->GetPicture());
        EXPECT_EQ(avatar->medal->GetPicture(), cell->imgMedal->GetPicture());
    }
    // Confirms that a medal is worn, so that the check after SetMedal(0) proves a change.
    EXPECT_TRUE(avatar->medal->IsLive());
    avatar->SetMedal(0);
    EXPECT_FALSE(avatar->medal->IsLive());
}

TEST_F(Cards, AnAvatarThatWasGivenUpDoesNotArriveLate) {
    HttpServer server;
    server.OnAny([](const auto&) { return HttpServer::Answer{.body = Pixels{1, 1, {0xffffffff}}.ToPng()}; });
    auto *kept = Put<Avatar>("Common"), *givenUp = Put<Avatar>("Common");
    givenUp->LoadAvatar(server.Url() + "/old.png");
    // Withdraws the request just made: its answer may still come, but must no longer change the
    // picture.
    givenUp->LoadDefault();
    kept->LoadAvatar(server.Url() + "/new.png");
    const auto hasArrived = [](const Avatar* avatar) { return avatar->image->GetPicture()->Size().x == 1; };
    EXPECT_TRUE(Await(World::Get(), [&] { return hasArrived(kept); }));
    // The picture asked for later is already there, so another 0.2 seconds are enough to show that
    // the older one was dropped.
    EXPECT_FALSE(Await(
        World::Get(), [&] { return hasArrived(givenUp); }, 0.2));
}

TEST_F(Cards, TheSplashPictureComesOnlyWhenOneIsConfigured) {
    HttpServer server;
    server.On("/images/splash/winter.png", {.body = Pixels{1, 1, {0xffffffff}}.ToPng()});
    AssetServer::Endpoint = server.Url();
    auto* loader = m_Shelf->AddComponent<SplashLoader>();
    // Assigned by hand because the loader comes without a template here. It has to be in place
    // before the first frames run.
    loader->imgSplash = m_Shelf->AddComponent<Image>();
    Run(0.1);
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_SPLASH_SCREEN_BG, "winter.png");
    loader->LoadSplashImage();
    EXPECT_TRUE(Await(World::Get(), [&] { return loader->imgSplash->GetPicture() != nullptr; }));
    // One request in all means that the frames run before the name was saved asked for nothing.
    EXPECT_EQ(server.Requests().size(), 1u);
    AssetServer::Endpoint = "";
}

TEST_F(Cards, ASlotTellsOfClicksOrOfItsSelection) {
    auto* slot = Put<BasicSlotItem>();
    std::string told;
    slot->OnClickGear = [&](auto&) { told += "click "; };
    slot->OnSelectGear = [&](auto&, bool on) { told += on ? "on " : "off "; };
    slot->SetConfigItem("gear", 110);
    Run(0.1);
    Finger::Click("basicSlotGearButton");
    // From here on a click toggles the slot, starting unselected, and goes to OnSelectGear instead
    // of OnClickGear. So three clicks tell "click on off ".
    slot->SetMode(SlotItemMode::Select, false);
    Finger::Click("basicSlotGearButton");
    EXPECT_TRUE(Finger::IsShown("bgSelected"));
    Finger::Click("basicSlotGearButton");
    EXPECT_EQ(told, "click on off ");
}

TEST_F(Cards, AHerosStarsComeBackAfterALockedOne) {
    auto* card = Put<ItemHero>();
    // A hero built straight from its config counts as locked: the card shows shards, 0 of those
    // required, in place of stars and level.
    card->m_HeroData = DBHelper::GetHeroFromConfig(DBHelper::GetHeroConfigById(7));
    card->UpdateUI();
    EXPECT_EQ(Finger::TextOf("shardFillBar"), "0/" + std::to_string(DBHelper::GetHeroUnlockShardRequire(2)));
    EXPECT_FALSE(Finger::IsShown("Star_1") || Finger::IsShown("txtLevel"));
    // The same card gets an unlocked hero, so UpdateUI has to bring back what it hid for the
    // locked one.
    card->m_HeroData = DBHelper::GetListUnlockedHero()[0];
    card->UpdateUI();
    EXPECT_TRUE(Finger::IsShown("Star_5"));
    EXPECT_FALSE(Finger::IsShown("shardFillBar") || Finger::IsShown("m_ImgLock"));

    card->m_UIStar->HIDE_INACTIVE_STAR = true;
    card->SetBasicHero(DBHelper::GetHeroConfigById(7), 12, 3);
    Run(0.1);
    EXPECT_EQ(Finger::TextOf("txtLevel"), "LV 12");
    // With inactive stars hidden, the star row holds just the 3 that were asked for.
    EXPECT_EQ(card->m_UIStar->GetObject()->ChildCount(), 3);
}

TEST_F(Cards, APowerUpShowsTheButtonOfItsPrice) {
    auto* row = Put<ItemPowerUp>("Equipment");
    int clicks = 0;
    row->ActionClick = [&](PowerUpType) { clicks++; };
    row->UpdateButtonType("gold", 150000);
    Run(0.1);
    // The button is found by its text: 150000 is shortened to 150K.
    Finger::Click("150K");
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(row->GetObject()->GetComponentsInChildren<Button>().size(), 1u);
    // A name that fits no button gives null and also hides the button shown before.
    EXPECT_EQ(row->ShowButton({"none of them"}), nullptr);
    EXPECT_TRUE(row->GetObject()->GetComponentsInChildren<Button>().empty());
}

TEST_F(Cards, ASignTellsOfItsEndOnceAndNeverOfALoops) {
    auto* cell = Put<ItemReward>();
    cell->ShowStar(true);
    LogoAnim& sign = *cell->icon_star;
    int ends = 0;
    sign.ShowAnim("star_ok_appear", [&] { ends++; });
    // The loop takes over before the first animation is through, so its callback is dropped and
    // ends stays 0 even after four seconds.
    sign.SetRepeatAnim("star_ok_idle");
    Run(4);
    EXPECT_EQ(ends, 0);
    sign.ShowAnim("star_ok_appear", [&] { ends++; });
    Run(4);
    // Left to finish, the animation reports once. A 2 would mean that the callback dropped earlier
    // had come back.
    EXPECT_EQ(ends, 1);
}

}
