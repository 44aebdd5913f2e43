#include "shell/Menus.h"
#include "shell/cards/ItemReward.h"
#include "shell/header/CountFXManager.h"
#include "support/TakePicture.h"

namespace {

using CountType = CountFXManager::CountType;

class CountFX : public Menus {
protected:
    bool Give(RewardType type, int amount) {
        reward->data.type = type;
        reward->data.count = amount;
        Run(0.1);
        return CountFXManager::ShowFXCountRewards(*reward->GetObject()->Parent());
    }
    static std::vector<CoinMoveFX*> Icons() { return Object::FindAllOfType<CoinMoveFX>(); }
    static void ExpectAllAt(const UIRect& target) {
        EXPECT_FALSE(Icons().empty());
        for (const CoinMoveFX* icon : Icons()) EXPECT_LT(Vec2::Distance(icon->Position(), target.CanvasCenter()), 0.1f);
    }

    ItemReward* reward = Make<ItemReward>("    ItemReward reward at=center\n");
    UIRect* counter = Make<Label>("    text \"12\" at=top-right\n")->GetComponent<UIRect>();
};

TEST_F(CountFX, MoreOfACurrencyMakesMoreIconsFromTheSamePool) {
    const struct {
        RewardType type;
        int amount;
        std::size_t icons;
    } cases[] = {{RewardType::gold, 499, 10},     {RewardType::exp, 500, 20},    {RewardType::ruby, 1999, 20},
                 {RewardType::stamina, 2000, 30}, {RewardType::bp_token, 1, 10}, {RewardType::gold, 2000, 30},
                 {RewardType::material, 2000, 0}};
    for (const auto& c : cases) {
        EXPECT_EQ(Give(c.type, c.amount), c.icons > 0);
        Run(0.5);
        EXPECT_EQ(Icons().size(), c.icons) << c.amount;
        Run(2.2);
        EXPECT_TRUE(Icons().empty());
    }
    EXPECT_EQ(World::Get().Scene()->GetComponentsInChildren<CoinMoveFX>(/*withInactive*/ true).size(), 150u);
}

TEST_F(CountFX, IconsReachTheirCounterAlsoInAPause) {
    CountFXManager::getInstance()->SetTargetTransform(counter, CountType::Gold);
    Time::SetScale(0);
    Give(RewardType::gold, 10);
    Run(0.5);
    for (const CoinMoveFX* icon : Icons()) {
        EXPECT_LE(Vec2::Distance(icon->Position(), UIRect::Of(*reward->GetObject()).CanvasCenter()), 100.1f);
        EXPECT_EQ(icon->GetObject()->LocalScale().x, 1);
    }
    TakePicture("coins");
    Run(1);
    ExpectAllAt(*counter);
}

TEST_F(CountFX, WithoutACounterTheyFlyToTheCornerAndWithoutThatNotAtAll) {
    CountFXManager* effects = CountFXManager::getInstance();
    effects->SetTargetTransform(counter, CountType::Gold);
    Object::Destroy(counter->GetObject());
    Give(RewardType::gold, 10);
    Run(1.5);
    ExpectAllAt(*effects->m_AvaTransform);
    Run(1.5);
    effects->m_AvaTransform = nullptr;
    Give(RewardType::gold, 10);
    Run(0.5);
    EXPECT_TRUE(Icons().empty());
}

}
