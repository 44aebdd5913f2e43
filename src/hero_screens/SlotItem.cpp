/*
 * Draws an equipment slot and a skill icon, which both pass their taps to a callback set by the
 * owner. SlotItem looks up what the hero wears and the best he could wear, and marks the slot when
 * they differ. IconSkill keeps its skill so that it can hand it over on a tap.
 */
#include "hero_screens/SlotItem.h"

#include "data/facade/HeroSkills.h"
#include "data/facade/Items.h"
#include "economy/HeroPower.h"
#include "framework/AssetLoaders.h"
#include "framework/GameDataUtils.h"
#include "shell/BasicSlotItem.h"

REFLECT_COMPONENT(SlotItem, Component, FIELDS(slotType, item, txtSlotType, emptySlot, iconNotice), METHODS(OnClickSlot))
REFLECT_COMPONENT(IconSkill, Component, FIELDS(imageIcon, level, upgrade_icon), METHODS(OnClick))

void SlotItem::Show(const HeroModel& hero) {
    const Text worn = MyUtils::GetCurrentGearId(hero.m_HeroEquipment.get(), slotType);
    Text best;
    if (slotType == GearType::Weapon) {
        const auto weapon = HeroUtils::FindBestWeapon(hero, true);
        if (weapon) best = weapon->m_PlayerWeaponUId;
    } else if (const auto gear = HeroUtils::FindBestGear(hero, slotType, true)) {
        best = gear->m_PlayerGearUId;
    }
    item->SetActive(!worn.empty());
    emptySlot->SetActive(worn.empty());
    if (!worn.empty()) item->SetItem(slotType, worn);
    // A tap on the item counts as a tap on the slot, whichever of the two callbacks the item
    // fires.
    item->OnClickWeapon = [slot = Ref(this)](const auto&) { slot->OnClickSlot(); };
    item->OnClickGear = [slot = Ref(this)](const auto&) { slot->OnClickSlot(); };
    // An empty slot is marked too if something fits, since its worn uid is empty and so differs
    // from the best.
    iconNotice->SetActive(!best.empty() && best != worn);
}
void SlotItem::OnClickSlot() {
    // Without a callback the tap does nothing.
    if (onClickSlotCallback) onClickSlotCallback(slotType);
}

void IconSkill::SetSkill(const Shared<HeroSkill>& skill) {
    m_Skill = skill;
    imageIcon->SetPicture(GameUtils::LoadSkillSprite(*skill));
    level->SetText(std::to_string(DBHelper::GetHeroSkillLevel(*skill)));
    upgrade_icon->SetActive(DBHelper::CanUpgradeSkill(*skill));
}
void IconSkill::OnClick() {
    if (OnClickSkill) OnClickSkill(m_Skill);
}
