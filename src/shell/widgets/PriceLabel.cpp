/*
 * Writes the first cost of a price into a label and keeps its colour in step with what the player
 * can pay. The static methods put a PriceLabel on the label's own object, or reuse the one it has,
 * and hand it the price. From then on OnUpdate checks the balance again, so callers needn't report
 * a change.
 */
#include "shell/widgets/PriceLabel.h"

#include "engine/core/Make.h"
#include "engine/ui/widgets/Theme.h"
#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(PriceLabel, Component, FIELDS(), METHODS())

namespace {

constexpr double kBetweenLooks = 0.25; // real seconds

constexpr std::pair<Currency, const char*> kIcons[] = {
    {Currency::Gold, "Images/UI/icon_gold"},         {Currency::Ruby, "Images/UI/icon_ruby"},
    {Currency::Material, "Images/UI/icon_material"}, {Currency::SkillPoint, "Images/UI/ico_skillpoint"},
    {Currency::Stamina, "Images/UI/icon_stamina"},   {Currency::Shard, "Images/Shop/shard_1"},
    {Currency::ShopToken, "Images/Shop/shop_token"}, {Currency::ArenaToken, "Images/Arena/arena_token"},
};

PictureRef IconOf(const Price::Cost& cost) {
    // A currency that is neither in the table nor a badge is taken for a token.
    for (const auto& [currency, path] : kIcons)
        if (currency == cost.currency) return GameUtils::LoadImageAt(path);
    return cost.currency == Currency::Badge ? GameUtils::LoadBadgeSprite(cost.of)
                                            : GameUtils::LoadTokenSprite(cost.token);
}

}

void PriceLabel::Show(Label& amount, const Price& price) {
    // IsFree is asked first, so that the first cost isn't read from a price without costs.
    amount.SetText(std::to_string(price.IsFree() ? 0 : ToInt(price.Costs()[0].amount)));
    PriceLabel& label = *amount.GetObject()->GetOrAddComponent<PriceLabel>();
    label.m_Price = price;
    label.Recolor();
}

void PriceLabel::Show(Label& amount, Image& icon, const Price& price) {
    Show(amount, price);
    icon.SetActive(!price.Costs().empty());
    if (!price.Costs().empty()) icon.SetPicture(IconOf(price.Costs()[0]));
}

void PriceLabel::ShowUnlessFree(Object& row, Label& amount, const Price& price) {
    row.SetActive(!price.IsFree());
    Show(amount, price);
}

// Read here and not in Recolor, where the label may already be red and red would become its usual
// colour.
void PriceLabel::OnCreate() { m_UsualColor = Need<Label>(*this).m_Color; }

void PriceLabel::OnUpdate() {
    if (Time::RealNow() >= m_NextLook) Recolor();
}

void PriceLabel::Recolor() {
    m_NextLook = Time::RealNow() + kBetweenLooks;
    Need<Label>(*this).SetColor(m_Price.CanPay() ? m_UsualColor : Theme::ColorOf("bad"));
}
