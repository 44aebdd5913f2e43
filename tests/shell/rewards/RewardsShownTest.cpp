/*
 * Clicks through the popups that reveal rewards, from the opening chest to the level-up, and
 * checks their order, their timing and the choice that comes back. Most tests gather what the
 * popups report in one string, told, so an expected text such as "iron0" proves the order of the
 * callbacks and that none came twice. A test fills result or a BaseRewardData, opens a popup, lets
 * time pass with Run and only then clicks.
 */
#include "engine/core/Time.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/Case.h"
#include "shell/Home.h"
#include "shell/cards/ItemMaterial.h"
#include "shell/cards/ItemReward.h"
#include "shell/header/CoinMoveFX.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/rewards/PopupPlayerLevelUp.h"
#include "shell/rewards/RewardShower.h"
#include "shell/startup/LogoAnim.h"
#include "shop/reveal/PopupChestOpen.h"
#include "support/TakePicture.h"

namespace {

class Reveal : public Home {
protected:
    PopupChestOpen* Open() {
        PopupChestOpen* popup = PopupChestOpen::getInstance();
        popup->ShowAnimReveal("result", result, Tell(), 100);
        return popup;
    }
    PopupChestOpen::Next Tell() {
        // The choice is added as the digits of its enum value, 0 for OK and 1 for OPEN CHESTS. The
        // callback holds this, so it mustn't be called once the fixture is gone.
        return [this](OpenNextAction choice) { told += std::to_string(static_cast<int>(choice)); };
    }

    ChestResultData result;
    std::string told;
};

TEST_F(Reveal, RewardsAreShownOneAfterTheOther) {
    Enter();
    BaseRewardData reward;
    const auto shard = std::make_shared<DBHeroShard>();
    shard->hero_ref_id = 1;
    shard->count = 40;
    reward.shards.Add(shard);
    // The key is the hero_ref_id as text. The popup has to show this gain of 3, not the total of
    // 40.
    reward.shard_inc["1"] = 3; // of those 40
    reward.is_next_level = true;
    reward.unlock_heros.Add(NewItems::Hero(1));
    RewardShower(reward).ShowReward([&](bool gotoChest) { told += gotoChest ? "chest " : "home "; });
    Run(1);
    EXPECT_EQ(Finger::TextOf("txtCount"), "3");
    Finger::Click("OK");
    Run(1);
    EXPECT_EQ(Finger::TextOf("txtLevelUp"), "3");
    Finger::Click("OK");
    Run(1);
    EXPECT_TRUE(Finger::IsShown(ToUpper(DBHelper::GetHeroConfigById(1)->hero_name)));
    EXPECT_EQ(told, "");
    Finger::Click("OK");
    Run(1);
    EXPECT_EQ(told, "home ");
}

TEST_F(Reveal, TheChestOpensFirstAlsoInAPause) {
    // With a scale of 0 the reveal must run on unscaled time. The scale doesn't belong to the
    // fixture, so the test sets it back at its end.
    Time::SetScale(0);
    result.gold = 300;
    Open();
    Run(0.3);
    EXPECT_FALSE(Finger::IsShown("OK") || Finger::IsShown("300"));
    Run(0.7);
    EXPECT_EQ(Object::FindOfType<ItemReward>()->GetObject()->LocalScale().x, 1);
    // Two clicks must give one answer: told is still empty after 0.15 s, while the coins for the
    // 300 gold fly, and holds a single 0 after 0.35 s.
    Finger::Click("OK");
    Finger::Click("OK");
    Run(0.15);
    EXPECT_EQ(told, "") << "the coins take off first";
    EXPECT_TRUE(Object::FindOfType<CoinMoveFX>());
    Run(0.2);
    EXPECT_EQ(told, "0");
    Time::SetScale(1);
}

TEST_F(Reveal, ItemsAppearOnceWithOrWithoutTheChestsEvent) {
    for (const char* event : {"item", "one that the figure lacks"}) {
        const Ref<ChestAnimation> chest = Open()->chestAnimation;
        chest->eventName = event;
        int opened = 0;
        // The init capture takes the popup's own handler before the assignment replaces it, so the
        // wrapper counts the call and still shows the items.
        chest->OnAnimEvent = [&opened, show = chest->OnAnimEvent] { opened++, show(); };
        // Three seconds leave time for a second call, so the count of 1 proves that a missing
        // event is made up for and a present one isn't doubled.
        Run(3);
        EXPECT_EQ(opened, 1) << event;
        Finger::Click("OK");
        Run(0.05);
        EXPECT_EQ(std::exchange(told, ""), "0") << "nothing flies, so nothing is waited for";
    }
}

TEST_F(Reveal, LeadsToTheChestsWhoKnowsThem) {
    result.listChest = Rows<DBPlayerChest>{NewItems::Chest({.chest_type = "wood", .chest_ref_id = 2})};
    const struct {
        int level;
        bool isDisabled;
        const char* choice;
    } cases[] = {{6, false, "0"}, {7, false, "1"}, {7, true, "0"}};
    for (const auto& c : cases) {
        save->level = c.level;
        result.disableGoToChest = c.isDisabled;
        Open();
        Run(1);
        // At level 6, or when disabled, OPEN CHESTS must be missing and OK gives 0, so the
        // expected choice also tells which button was there.
        Finger::Click(Finger::IsShown("OPEN CHESTS") ? "OPEN CHESTS" : "OK");
        Run(0.1);
        EXPECT_EQ(std::exchange(told, ""), c.choice) << c.level;
    }
}

TEST_F(Reveal, ADoubleClickOpensAgainOnce) {
    save->ruby = 120;
    result.gold = 300;
    PopupChestOpen* popup = PopupChestOpen::getInstance();
    popup->ShowWithAgain(
        "open_chest", "iron", 300, [this](const Text& type) { told += type; }, result, Tell(), 100);
    Run(1);
    EXPECT_EQ(Finger::TextOf("openAgainMaterial"), "120/300");
    EXPECT_LT(popup->openAgainMaterial->txtValue->m_Color.g, 0.6f) << "red";
    TakePicture("reveal-again");
    Finger::Click("AGAIN");
    Finger::Click("AGAIN");
    Run(0.5);
    // The type comes from the again callback and the 0 from Tell, each once for two clicks.
    EXPECT_EQ(told, "iron0");
}

TEST_F(Reveal, ARoutineHearsOfTheChangeButtonAndOfTheLevelsOk) {
    result.showBtnChange = true;
    const auto left = PopupChestOpen::ShowAnimRevealAsync("no_such_title", result, 100);
    Run(1);
    EXPECT_EQ(Finger::TextOf("txtTitle"), "OPEN");
    Finger::Click("CHANGE");
    // No Run comes between the click and Get, so the click itself must complete the result.
    EXPECT_EQ(left.Get(), OpenNextAction::ChangeItem);

    const auto closed = PopupPlayerLevelUp::OpenAsync(49, OfferData());
    Run(1);
    EXPECT_FALSE(closed.IsDone() || Finger::IsShown("txtUnlockRoom"));
    Finger::Click("OK");
    EXPECT_TRUE(closed.IsDone());
}

TEST_F(Reveal, AllOfItFitsEveryWindow) {
    BaseRewardData reward;
    reward.gold = reward.exp = reward.ruby = reward.stamina = reward.material = reward.skill_point = 250;
    reward.weapons.Add(NewItems::Weapon(14, 3));
    reward.gears.Add(NewItems::Gear(114, 5));
    reward.chests.Add(NewItems::Chest({.chest_type = "gold", .chest_ref_id = 2}));
    reward.badges.Add({.id_badge = 2, .num_badge = 5});
    reward.is_next_level = true;
    reward.level_up_rewards.emplace().ruby = 20;
    reward.level_up_rewards->stamina = 30;
    // At level 7 the popup offers OPEN CHESTS, which is clicked below; at 6 it would offer OK.
    save->level = 7;
    for (const Vec2 size : {Vec2{1136, 640}, Vec2{1600, 720}}) {
        Screen::SetHeadlessSize(size);
        const Completion<OpenNextAction> shown = RewardShower(reward).ShowReward();
        Run(2);
        EXPECT_THAT(Complaints<PopupChestOpen>(), testing::IsEmpty());
        if (size.y == 640) TakePicture("reveal");
        Finger::Click("OPEN CHESTS");
        Run(2);
        EXPECT_THAT(Finger::TextOf("txtUnlockRoom"), testing::StartsWith("NEW ROOM TO BUILD: ASSIGNMENT"));
        EXPECT_EQ(PopupPlayerLevelUp::Existing()->logoAnim->skelGraphic->CurrentAnimation(0), "idle_level_up_2");
        EXPECT_THAT(Complaints<PopupPlayerLevelUp>(), testing::IsEmpty());
        if (size.y == 640) TakePicture("level-up");
        // The choice made in the chest popup is held back until the level-up popup is closed as
        // well.
        EXPECT_FALSE(shown.IsDone());
        Finger::Click("OK");
        EXPECT_EQ(shown.Get(), OpenNextAction::GoToChest);
    }
}

}
