/*
 * Checks that a price label shows the amount with the right icon, and that its colour follows what
 * the player can pay.
 */
#include "shell/widgets/PriceLabel.h"

#include "economy/Economy.h"
#include "engine/ui/widgets/Theme.h"

namespace {

class PriceLabels : public Economy {
protected:
    Label& amount = *Object::Create("amount")->AddComponent<Label>();
    Image& icon = *Object::Create("icon")->AddComponent<Image>();
};

TEST_F(PriceLabels, AreRedOnlyWhileThePlayerCannotPay) {
    amount.SetColor(Theme::ColorOf("dark"));
    // The fraction is cut, so 120.7 reads "120". The label turns red while the gold is short and
    // goes back to the colour it had before, without a second call of Show.
    PriceLabel::Show(amount, Price::Gold(120.7));
    EXPECT_EQ(amount.GetText(), "120");
    EXPECT_EQ(amount.m_Color, Theme::ColorOf("bad"));
    Save()->gold = 121;
    World::Get().Run(0.5);
    EXPECT_EQ(amount.m_Color, Theme::ColorOf("dark"));
}

TEST_F(PriceLabels, GiveEachCurrencyItsOwnIcon) {
    // The set begins with a null picture, so that a currency without an icon fails in the same way
    // as one that shares its icon with another.
    std::set<PictureRef> seen{nullptr};
    for (const Price& price :
         {Price::Gold(1), Price::Ruby(1), Price::Material(1), Price::SkillPoints(1), Price::Stamina(1),
          Price::Badges(HeroClass::Merc, 1), Price::Shards(4, 1), Price::ShopTokens(1), Price::ArenaTokens(1)}) {
        PriceLabel::Show(amount, icon, price);
        EXPECT_TRUE(seen.insert(icon.GetPicture()).second)
            << "currency " << static_cast<int>(price.Costs()[0].currency);
    }
    // A price in a unit of its own has no currency to picture, so the icon is switched off and
    // doesn't keep the last one.
    PriceLabel::Show(amount, icon, Price::InUnit("free", 1));
    EXPECT_FALSE(icon.GetObject()->IsActive());
}

}
