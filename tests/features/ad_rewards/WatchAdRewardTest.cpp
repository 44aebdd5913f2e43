#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "engine/input/Input.h"
#include "features/ad_rewards/PopupChooseReward.h"
#include "features/ad_rewards/PopupWatchAdReward.h"
#include "features/ad_rewards/WatchAdRewardUtils.h"
#include "shell/Menus.h"
#include "support/LoggedErrors.h"
#include "support/Videos.h"

namespace {

using namespace WatchAdRewardUtils;

class VideoBonus : public Menus {
protected:
    static void Press(const char* button) {
        Finger::Click(button);
        Run(2);
    }
    static void Escape() {
        for (const bool isDown : {true, false}) {
            Input::FeedKey(Key::Escape, isDown);
            Run(0.1);
        }
    }
    void Ask() {
        AskWatchAdReward("shop", {.gold = 100}, [this](bool isGranted) { heard += isGranted ? "yes " : "no "; });
        Run(0.1);
    }
    void Choose() {
        PopupChooseReward::getInstance()->Show(
            "campaign", {.gold = 200}, {.gold = 100}, [this](bool isWatched, const BaseRewardData& reward) {
                heard += (isWatched ? "watched " : "plain ") + std::to_string(reward.gold);
            });
        Run(0.1);
    }

    std::shared_ptr<Videos> videos = Videos::Offer();
    std::string heard;
};

TEST_F(VideoBonus, IsAShareOfWhatWasEarned) {
    const auto shard = std::make_shared<DBHeroShard>();
    shard->hero_ref_id = 3;
    const Rows<DBPlayerChest> chests{NewItems::Chest({.chest_type = "wood"}), NewItems::Chest({.chest_type = "iron"})};
    const struct {
        const char* location;
        Earned earned;
        const char* bonus;
    } cases[] = {
        {"shop", {.gold = 49}, "none"},
        {"shop", {.gold = 95}, "20 0 0"},
        {"shop", {.gold = 250}, "25 0 0"},
        {"shop", {.gold = 251, .ruby = 3}, "26 2 0"},
        {"shop", {.shards = {shard}}, "0 0 0 hero 3x5"},
        {"shop", {.chests = chests}, "0 0 0 iron"},
        {"shop", {.arenaTokens = 7}, "none"},
        {"arena", {.arenaTokens = 7}, "0 0 3"},
        {"nowhere", {.gold = 250}, "none"},
    };
    const auto tell = [](const std::optional<OfferData>& bonus) -> std::string {
        if (!bonus) return "none";
        auto text =
            std::to_string(bonus->gold) + " " + std::to_string(bonus->ruby) + " " + std::to_string(bonus->arena_token);
        for (const auto& s : bonus->shards)
            text += " hero " + std::to_string(s.id_shard) + "x" + std::to_string(s.num_shard);
        for (const auto& chest : bonus->chests) text += " " + chest.chest_type;
        return text;
    };
    const auto rule = DBHelper::GetWatchAdReward("shop");
    rule->data = {.gold_percent = 0.1f,
                  .ruby_percent = 0.5f,
                  .shard_num = 5,
                  .min_gold = 20,
                  .min_require = 50,
                  .max_time = 1,
                  .arena_token_percent = 0.5f};
    DBHelper::AddNewItem(rule);
    for (const auto& c : cases) EXPECT_EQ(tell(CheckReward(c.location, c.earned)), c.bonus) << &c - cases;
    save->level = rule->level - 1;
    EXPECT_FALSE(CheckReward("shop", {.gold = 250}));
}

TEST_F(VideoBonus, ThePromptGrantsItUpToTheDaysLimit) {
    const auto gold = save->gold;
    for (int i = 0; i < 5; i++) {
        ASSERT_TRUE(CheckReward("shop", {.gold = 200}));
        Ask();
        Press("WATCH");
        Videos::End(/*isWatched*/ true);
        Run(2);
        EXPECT_EQ(heard, "") << "not before it was shown";
        Press("OK");
        EXPECT_EQ(std::exchange(heard, ""), "yes ");
    }
    EXPECT_FALSE(CheckReward("shop", {.gold = 200}));
    EXPECT_TRUE(CheckReward("campaign", {.gold = 200}));
    EXPECT_FALSE(DBHelper::GetList<DBUpdateTask>().empty());
    DBHelper::ForgetEverything();
    EXPECT_EQ(DBHelper::GetGameData()->gold, gold + 500);
}

TEST_F(VideoBonus, ThePromptCanBeRefusedOnlyAfterAMoment) {
    Ask();
    Finger::Tap({5, 5});
    Escape();
    EXPECT_EQ(heard, "");
    Run(1.5);
    Finger::Tap({5, 5});
    EXPECT_EQ(heard, "no ");
    Ask();
    Press("WATCH");
    Videos::End(/*isWatched*/ false);
    EXPECT_EQ(heard, "no no ");
    EXPECT_FALSE(PopupWatchAdReward::Existing());
}

TEST_F(VideoBonus, AVideoThatComesLateStillCounts) {
    const auto gold = save->gold;
    videos->hasOne = false;
    Ask();
    Finger::Click("WATCH");
    videos->hasOne = true;
    Run(3);
    Videos::End(/*isWatched*/ true);
    EXPECT_EQ(save->gold, gold + 100);
}

TEST_F(VideoBonus, TheChoiceWaitsForOneOfItsTwoAnswers) {
    Choose();
    Escape();
    Press("btnExtra");
    Videos::End(/*isWatched*/ false);
    EXPECT_EQ(heard, "");
    Press("btnClaim");
    EXPECT_EQ(std::exchange(heard, ""), "plain 200");

    Choose();
    Press("btnExtra");
    Videos::End(/*isWatched*/ true);
    EXPECT_EQ(heard, "watched 300");
    EXPECT_FALSE(PopupChooseReward::Existing());
}

TEST_F(VideoBonus, AFailedGrantGoesOnOnceWithThePlainReward) {
    ExpectError("full");
    Database::Get().Run("create trigger full before insert on DBUpdateTask begin select raise(abort, 'full'); end");
    Choose();
    Press("btnExtra");
    Videos::End(/*isWatched*/ true);
    EXPECT_EQ(heard, "plain 200");
    EXPECT_FALSE(PopupChooseReward::Existing());
    EXPECT_TRUE(Finger::IsShown("PopupError"));
}

}
