/*
 * Fills a recipe's card for either gear or material. Both setters call ShowKind for what the two
 * share, such as name, colours and visible parts, and then add their own picture. ShowPrice is a
 * separate step for cards that carry a cost.
 */
#include "hero_screens/craft/ComposeItemIcon.h"

#include "engine/ui/widgets/Theme.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/Rarities.h"
#include "hero_screens/craft/CraftLooks.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(ComposeItemIcon, Component,
                  FIELDS(button, bg, m_ImgItem, imgClass, imgLock, levelHolder, txtLevel, txtRarity, m_ItemMaterial),
                  METHODS(OnClick))

void ComposeItemIcon::SetGearConfig(const DBComposeGearConfig& recipe, HeroClass heroClass, CraftItemType type) {
    ShowKind("itemCraftGear", static_cast<ItemRarity>(recipe.output_type), /*isGear*/ true);
    m_ImgItem->SetPicture(CraftLooks::IconOf(type));
    imgClass->SetPicture(GameUtils::LoadHeroClassSprite(heroClass));
    txtLevel->SetText(CraftLooks::LevelRange());
}

void ComposeItemIcon::SetMaterialConfig(const DBComposeMaterialConfig& recipe) {
    const auto rarity = static_cast<ItemRarity>(recipe.output_type);
    ShowKind("itemCraftMaterial", rarity, /*isGear*/ false);
    m_ImgItem->SetPicture(CraftLooks::IconOf(rarity));
}

void ComposeItemIcon::ShowKind(const std::string& buttonName, ItemRarity rarity, bool isGear) {
    // Joins the kind and the rarity, so buttons of different recipes can be told apart by name.
    button->GetObject()->SetName(buttonName + std::string(EnumName(rarity)));
    bg->m_Accent = GameUtils::GetAccentOfQuality(rarity);
    // Gear is captioned with its rarity, material with its kind; a material's rarity then shows in
    // the colour.
    txtRarity->SetText(isGear ? CraftLooks::NameOf(rarity) : CraftLooks::NameOf(CraftItemType::Material));
    // Reads the accent set above, so that line has to come first.
    txtRarity->SetColor(Theme::ColorOf(bg->m_Accent));
    imgClass->SetActive(isGear);
    levelHolder->SetActive(isGear);
}

void ComposeItemIcon::ShowPrice(int material) {
    m_ItemMaterial->SetActive(true);
    PriceLabel::Show(*m_ItemMaterial->txtValue, Price::Material(material));
    // Comes last so that its text is the one that stays on the label.
    m_ItemMaterial->SetValue(material); // with its separators
}

void ComposeItemIcon::OnClick() {
    if (OnClickRecipe) OnClickRecipe();
}
