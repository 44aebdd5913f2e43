#include "hero_screens/craft/CraftIcons.h"

#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Rarities.h"
#include "hero_screens/craft/CraftLooks.h"

REFLECT_COMPONENT(ItemCraft, Component, FIELDS(imgIcon, txtName), METHODS())
REFLECT_COMPONENT(ItemCraftGear, Component, FIELDS(imgIcon, m_BgRarity, txtName), METHODS())
REFLECT_COMPONENT(ItemCraftItemType, Component, FIELDS(m_ItemCraft), METHODS(OnClick))
REFLECT_COMPONENT(ItemSelectMaterial, Component, FIELDS(m_ItemCraft, imgLock, button), METHODS(OnClick))

void ItemCraft::SetMaterial(std::optional<ItemRarity> rarity) {
    if (rarity) return Show(CraftLooks::IconOf(*rarity), CraftLooks::NameOf(*rarity));
    Show(CraftLooks::Icon("material"), LanguageUtils::Caption("rarity"));
}
void ItemCraft::SetHeroClass(HeroClass heroClass) {
    const Text name(EnumName(heroClass));
    Show(CraftLooks::Icon(name), ToUpper(name));
}
void ItemCraft::SetGearType(GearType slot) {
    const Text kind = slot == GearType::Weapon ? "weapon" : "gear";
    Show(CraftLooks::Icon(kind), LanguageUtils::Caption(kind));
}
void ItemCraft::SetCraftItemType(CraftItemType type) { Show(CraftLooks::IconOf(type), CraftLooks::NameOf(type)); }
void ItemCraft::Show(const PictureRef& icon, const Text& name) {
    imgIcon->SetPicture(icon);
    txtName->SetText(name);
}

void ItemCraftGear::SetCraftItemType(CraftItemType type) {
    const auto slot = static_cast<CraftItemType>(CraftUtils::GetCraftGearType(static_cast<int>(type)));
    imgIcon->SetPicture(CraftLooks::IconOf(slot));
    txtName->SetText(CraftLooks::NameOf(slot));
}
void ItemCraftGear::ShowRarity(std::optional<ItemRarity> rarity) {
    m_BgRarity->SetActive(rarity.has_value());
    if (rarity) m_BgRarity->m_Accent = GameUtils::GetAccentOfQuality(*rarity);
}
void ItemCraftGear::Clear() {
    SetCraftItemType(CraftItemType::Weapon);
    ShowRarity(std::nullopt);
}

void ItemCraftItemType::SetType(CraftItemType type) {
    m_Type = type;
    GetObject()->SetName("itemCraftType" + std::string(EnumName(type)));
    m_ItemCraft->SetCraftItemType(type);
}
void ItemCraftItemType::OnClick() {
    if (OnClickItemType) OnClickItemType(m_Type);
}

void ItemSelectMaterial::SetRarity(ItemRarity rarity, const Row<DBComposeGearConfig>& recipe) {
    m_Rarity = rarity;
    m_Recipe = recipe;
    GetObject()->SetName("itemSelectMaterial" + std::string(EnumName(rarity)));
    m_ItemCraft->SetMaterial(rarity);
}
void ItemSelectMaterial::OnClick() {
    if (onItemClick) onItemClick(m_Rarity, m_Recipe);
}
