/*
 * Draws the card of a weapon or a piece of gear and reports presses on it. The ways to fill it
 * lead to SetWeapon or SetGear, which store the model, name the button and draw through ShowLook.
 * OnClick then chooses a callback by the kind of item held and by the mode.
 */
#include "shell/cards/BasicSlotItem.h"

#include "data/facade/Items.h"
#include "engine/figures/Skeleton.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/Rarities.h"

REFLECT_COMPONENT(BasicSlotItem, Component,
                  FIELDS(bg, imgGear, classIcon, levelHolder, bgSelected, iconPowerUp, txtLevel, itemButton, itemAnim),
                  METHODS(OnClick))

static constexpr float kSelectInset = 5;

void BasicSlotItem::SetWeapon(const Shared<WeaponModel>& weapon) {
    _weaponModel = weapon;
    _gearModel = nullptr;
    slotType = GearType::Weapon;
    itemButton->GetObject()->SetName("basicSlotWeaponButton"); // tutorials point at it
    GameUtils::LoadWeaponImage(imgGear->GetObject(), weapon->m_HeroClass, weapon->m_NameCode);
    ShowLook(weapon->m_HeroClass, weapon->m_Rarity, weapon->m_Level);
}

void BasicSlotItem::SetGear(const Shared<GearModel>& gear) {
    _gearModel = gear;
    // At most one model may be set. Rarity and OnClick look at the weapon first, so one left
    // behind would hide the new gear.
    _weaponModel = nullptr;
    slotType = gear->m_GearType;
    itemButton->GetObject()->SetName("basicSlotGearButton");
    GameUtils::LoadGearImage(imgGear->GetObject(), gear->m_HeroClass, gear->m_NameCode, gear->m_GearType);
    ShowLook(gear->m_HeroClass, gear->m_Rarity, gear->m_Level);
}

void BasicSlotItem::ShowLook(HeroClass heroClass, ItemRarity rarity, int level) {
    bg->m_Accent = GameUtils::GetAccentOfQuality(rarity);
    // The image is public and may have been tinted, so it goes back to the default colour.
    imgGear->SetColor(Color());
    classIcon->SetPicture(GameUtils::LoadHeroClassIcon(heroClass));
    ShowLevel(level);
}

// An id that isn't found leaves the former item on the card.
void BasicSlotItem::SetConfigItem(const Text& type, int configId) {
    if (type == "weapon") {
        if (const auto weapon = DBHelper::GetWeaponConfig(configId)) SetWeapon(weapon);
    } else if (const auto gear = DBHelper::GetGearConfig(configId)) {
        SetGear(gear);
    }
    // Comes last, because SetWeapon and SetGear show the model's own level.
    ShowLevel(0);
}

void BasicSlotItem::SetItem(GearType type, const Text& uid) {
    if (type == GearType::Weapon) {
        if (const auto weapon = DBHelper::GetPlayerWeaponByUId(uid)) SetWeapon(weapon);
    } else if (const auto gear = DBHelper::GetPlayerGearByUId(uid)) {
        SetGear(gear);
    }
}

void BasicSlotItem::LoadDefaultWeapon(HeroClass heroClass) {
    SetWeapon(GameUtils::LoadDefaultWeapon(heroClass));
    ShowLevel(0);
}

void BasicSlotItem::ShowLevel(int level) {
    levelHolder->SetActive(level > 0);
    txtLevel->SetText(std::to_string(level));
}
void BasicSlotItem::ShowPowerUp(bool on) { iconPowerUp->SetActive(on); }

void BasicSlotItem::ShowItemAnim(ItemRarity rarity) {
    const bool isEpic = rarity == ItemRarity::Epic, sparkles = isEpic || rarity == ItemRarity::Legendary;
    // Epic loops the pink animation and legendary the yellow one; for other rarities the figure is
    // hidden and its animation left alone.
    itemAnim->SetActive(sparkles);
    if (sparkles) itemAnim->SetAnimation(0, isEpic ? "item_chest_pink" : "item_chest_yellow", true);
}

ItemRarity BasicSlotItem::Rarity() const {
    if (_weaponModel) return _weaponModel->m_Rarity;
    // An empty card counts as common.
    return _gearModel ? _gearModel->m_Rarity : ItemRarity::Common;
}

void BasicSlotItem::SetMode(SlotItemMode mode, bool isSelected) {
    item_mode = mode;
    is_select = isSelected;
    UpdateUI();
}

void BasicSlotItem::UpdateUI() {
    const bool selects = item_mode == SlotItemMode::Select;
    // Selecting makes the background smaller by twice the inset, -2 * 5 = -10 in width and height,
    // which is 5 for each side.
    const float smaller = selects ? -2 * kSelectInset : 0;
    UIRect::Of(*bg->GetObject()).m_SizeDelta = {smaller, smaller};
    // A mark left over from Select mode stays hidden in Normal mode.
    bgSelected->SetActive(selects && is_select);
}

// Where nobody wants to know of a press, it is no button.
void BasicSlotItem::OnStart() {
    // Looked at once, so the callbacks must be set before the card starts; one added later finds
    // the button disabled.
    itemButton->SetEnabled(OnClickWeapon || OnClickGear || OnSelectWeapon || OnSelectGear);
}

void BasicSlotItem::OnClick() {
    const bool selects = item_mode == SlotItemMode::Select;
    // Flipped before the callbacks, so that they are given the new state.
    if (selects) SetMode(item_mode, !is_select);
    if (_weaponModel) {
        if (selects && OnSelectWeapon) OnSelectWeapon(_weaponModel, is_select);
        if (!selects && OnClickWeapon) OnClickWeapon(_weaponModel);
    } else if (_gearModel) {
        if (selects && OnSelectGear) OnSelectGear(_gearModel, is_select);
        if (!selects && OnClickGear) OnClickGear(_gearModel);
    }
}
