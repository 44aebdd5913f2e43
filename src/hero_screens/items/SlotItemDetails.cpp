/*
 * Fills the card of an owned item and its lines of stats. Show looks the item up by uid and passes
 * it to ShowItem, which draws picture, name, rarity, power and one ItemSupport per stat; a gear's
 * set text is added afterwards. The card remembers the last power, so showing another item, or the
 * same one upgraded, animates the difference. Gain, wearer and upgrade cost are separate calls
 * that the owner makes as it needs them.
 */
#include "hero_screens/items/SlotItemDetails.h"

#include "backend/records/ItemResponses.h"
#include "data/facade/Account.h"
#include "data/facade/Items.h"
#include "economy/items/ItemCosts.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Rarities.h"
#include "framework/text/TextUtils.h"
#include "hero_screens/items/ItemUtils.h"
#include "hero_screens/items/SetBonusText.h"
#include "hero_screens/preparation/WeaponHighlight.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(ItemSupport, Component, FIELDS(txtTitle, txtValue, fillBar), METHODS())
REFLECT_COMPONENT(SlotItemDetails, Component,
                  FIELDS(slotItem, txtItemName, rarity, txtDmgGain, txtDMGCount, prefab_TxtDmgIncrease, dmgHolder,
                         txtSetItem, imageDemo, layoutImage, layoutHeroEquip, equipByHero, lbSetItem, gridListSupports,
                         m_PrefabItemSupport, lbRequire, lbRubyRequire, lbGoldRequire, lbMaterialRequire,
                         txtRubyRequire, txtGoldRequire, txtMaterialRequire),
                  METHODS())

// ---- a line of stats

static bool IsShare(const ItemSupportData& data) {
    // Keys are compared in lower case. Of gear's stats, all but these four are fractions to be
    // told as percentages; a weapon's stats are plain numbers.
    const Text key = ToLower(data.key);
    return data.type == "gear" && key != "attack" && key != "dmg" && key != "hp" && key != "move_speed";
}

void ItemSupport::SetValue(const ItemSupportData& data, Color barColor) {
    // Rounding to two decimals comes before the percentage: 0.156 becomes 0.16 and reads 16%. The
    // bar gets the unrounded value.
    const double value = FloatValueRound::roundValue(data.value, 2);
    txtTitle->SetText(LanguageUtils::Caption(ToLower(data.key)));
    txtValue->SetText(IsShare(data) ? ToText(std::round(value * 100)) + "%" : ToText(value));
    fillBar->SetValue(data.value, ItemUtils::GetMaxStat(data.type, data.hero_class, data.key), "");
    fillBar->imgBar->SetColor(barColor);
    // A new display type needs an entry here too, or the index runs past the array.
    constexpr const char* kColors[] = {"text", "good", "bad"}; // by SupportDataDisplayType
    txtValue->SetColor(Theme::ColorOf(kColors[static_cast<int>(data.displayType)]));
}

void ItemSupport::SetValue(const Text& key, float value, const Text& type) {
    // The colour is read back from the bar, so passing it on changes nothing. The fields left out
    // keep their defaults.
    SetValue({.key = key, .value = value, .type = type}, fillBar->imgBar->m_Color);
}

// ---- the card

static void ShowOn(BasicSlotItem& cell, const WeaponModel& weapon) { cell.SetWeapon(weapon.Clone()); }
static void ShowOn(BasicSlotItem& cell, const GearModel& gear) { cell.SetGear(gear.Clone()); }

// Gives 0 without a hero, and also when the hero wears nothing of that class.
static int WornOfClass(const HeroModel* hero, HeroClass gearClass) {
    return hero ? hero->GetListSetItem().Get(gearClass, 0) : 0;
}

void SlotItemDetails::Show(GearType slot, const Text& uid, const Text& compareTo, const HeroModel* hero) {
    SetActive(true);
    // Reset before the early returns, so that an empty or unknown uid leaves 0 and not the power
    // of the item shown before.
    totalDmgValue = 0;
    if (uid.empty()) return;
    // Sets exist for gear only and the demo picture for weapons only, so one layout takes the
    // place of the other.
    lbSetItem->SetActive(slot != GearType::Weapon);
    layoutImage->SetActive(slot == GearType::Weapon);
    if (slot == GearType::Weapon) {
        const auto weapon = DBHelper::GetPlayerWeaponByUId(uid);
        if (!weapon) return;
        // The compared item may be null; the stats are then listed without a comparison.
        ShowItem(*weapon, DBHelper::GetPlayerWeaponByUId(compareTo).get());
        WeaponHighlight::ShowDemo(*imageDemo, *weapon);
    } else if (const auto gear = DBHelper::GetPlayerGearByUId(uid)) {
        ShowItem(*gear, DBHelper::GetPlayerGearByUId(compareTo).get());
        // The count is for this gear's class, whether or not the hero wears this very piece.
        txtSetItem->SetText(SetBonusText::OfItem(gear->m_HeroClass, WornOfClass(hero, gear->m_HeroClass)));
    }
}

// One body for both models; ShowOn picks the right setter of the cell.
template <class Item>
void SlotItemDetails::ShowItem(const Item& item, const Item* compared) {
    const Color color = GameUtils::GetColorOfQuality(item.m_Rarity);
    ShowOn(*slotItem, item);
    txtItemName->SetText(LanguageUtils::GetLocalizeShort(item.m_Name));
    rarity->SetText(LanguageUtils::Caption(ToLower(Text(EnumName(item.m_Rarity)))));
    rarity->SetColor(color);
    ShowPower(item.CalcPower());
    // The lines are made anew for each item, so the old ones have to go first.
    MyUtils::RemoveAllChildrenObject(*gridListSupports);
    for (const ItemSupportData& data : item.getListSupportData(compared))
        MyUtils::AddCell(m_PrefabItemSupport, *gridListSupports)->SetValue(data, color);
}

// The first item stands there at once; from then on the power counts to the next one's.
void SlotItemDetails::ShowPower(float power) {
    constexpr float kCounting = 1;
    // Stored before the first-time return, so that the second item is already measured against the
    // first.
    const float before = std::exchange(currentDmg, power);
    totalDmgValue = power;
    if (std::exchange(firstTime, false)) return txtDMGCount->SetValue(ToInt(std::round(power)));
    // From 100 to 150.7 the label counts to 150 and a +50 step goes to the effect; a weaker item
    // gives a negative step.
    txtDMGCount->CountTo(ToInt(std::trunc(power)), kCounting);
    ShowDmgIncreaseEffect(ToInt(std::trunc(power - before)));
}

void SlotItemDetails::ShowDmgIncreaseEffect(int value) {
    constexpr float kRising = 1;
    auto* text = MyUtils::AddCell(prefab_TxtDmgIncrease, *dmgHolder);
    text->SetValue(value);
    text->StartAnim(kRising);
}

void SlotItemDetails::ShowDmgGain(float value) {
    const int gain = ToInt(std::round(value));
    txtDmgGain->SetActive(true);
    // The minus sign comes from the number itself, the plus is added here. A gain of -0.4 rounds
    // to 0 and shows as (+0) in the good colour.
    txtDmgGain->SetText((gain >= 0 ? "(+" : "(") + std::to_string(gain) + ")");
    txtDmgGain->SetColor(Theme::ColorOf(gain >= 0 ? "good" : "bad"));
}

void SlotItemDetails::ShowEquipByHero(const Shared<HeroModel>& hero) {
    layoutHeroEquip->SetActive(hero != nullptr);
    // A null hero is passed on as well, so the hidden card doesn't hold on to the previous one.
    equipByHero->m_HeroData = hero;
    equipByHero->UpdateUI();
}

void SlotItemDetails::ShowUpgradeCost(const ItemUpgradeConfig* upgrade) {
    lbRequire->SetActive(upgrade != nullptr);
    if (!upgrade) return;
    // One price may mix currencies; each label gets only its own share.
    const Price price = HeroUtils::PriceOf(*upgrade);
    PriceLabel::ShowUnlessFree(*lbRubyRequire, *txtRubyRequire, price.Only(Currency::Ruby));
    PriceLabel::ShowUnlessFree(*lbGoldRequire, *txtGoldRequire, price.Only(Currency::Gold));
    PriceLabel::ShowUnlessFree(*lbMaterialRequire, *txtMaterialRequire, price.Only(Currency::Material));
}
