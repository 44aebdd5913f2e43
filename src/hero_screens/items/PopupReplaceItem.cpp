/*
 * Compares the item a hero wears, on the left, with a candidate on the right, and reports the wish
 * to swap them. Given several heroes, it lists them as cards and selects the first; selectHero
 * then goes through the Show for a single hero. That one fills the left side and ends in
 * OnItemUpgrade, which draws the right side and can also redraw it alone.
 */
#include "hero_screens/items/PopupReplaceItem.h"

#include "data/rules/HeroPower.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupReplaceItem, PopupItemOption,
                  FIELDS(leftSlotItem, rightSlotItem, itemUpgradeController, txtReplace, gridHeroList,
                         m_PrefabItemHero),
                  METHODS(ClickReplace, OnItemUpgrade))

void PopupReplaceItem::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_ITEM_UPGRADE); }
void PopupReplaceItem::OnDisable() { Notifications::Leave(this); }

void PopupReplaceItem::Show(const Shared<HeroModel>& hero, GearType slot, const Text& leftUid, const Text& rightUid) {
    m_Hero = hero;
    slotType = slot;
    leftItemId = leftUid;
    rightItemId = rightUid;
    PopupBase::Show();
    leftSlotItem->Show(slot, leftUid, "", hero.get());
    leftSlotItem->HideDMGGain();
    leftSlotItem->ShowEquipByHero(nullptr);
    leftSlotItem->ShowUpgradeCost(nullptr);
    // An empty uid stands for a bare slot: the left card is hidden and the button's caption
    // changes from "replace" to "equip".
    leftSlotItem->SetActive(!leftUid.empty());
    txtReplace->SetText(LanguageUtils::Caption(leftUid.empty() ? "equip" : "replace"));
    // Comes last, because the damage gain is measured against the left card, which has to be
    // filled by then.
    OnItemUpgrade();
}

void PopupReplaceItem::Show(const List<Shared<HeroModel>>& heroes, GearType slot, const Text& rightUid) {
    // Without a hero there is no heroes[0] to select, so the popup closes.
    if (heroes.empty()) return RemovePopup();
    slotType = slot;
    rightItemId = rightUid;
    ShowListHeros(heroes);
    selectHero(*heroes[0]);
}

void PopupReplaceItem::ShowListHeros(const List<Shared<HeroModel>>& heroes) {
    MyUtils::RemoveAllChildrenObject(*gridHeroList);
    m_ListItemHeroes.clear();
    gridHeroList->SetActive(true);
    for (const auto& hero : heroes) {
        ItemHero* card = MyUtils::AddCell(m_PrefabItemHero, *gridHeroList);
        card->m_HeroData = hero;
        card->UpdateUI();
        card->m_OnClickHeroAva = [this](const Shared<HeroModel>& chosen) { OnSelectHero(*chosen); };
        m_ListItemHeroes.emplace_back(card);
    }
}

void PopupReplaceItem::OnSelectHero(const HeroModel& hero) {
    // A click on the hero already shown is ignored, which spares loading the equipment again.
    if (m_Hero && m_Hero->m_PlayerHeroUId != hero.m_PlayerHeroUId) selectHero(hero);
}

void PopupReplaceItem::selectHero(const HeroModel& chosen) {
    const Shared<HeroModel> hero = HeroUtils::OwnCopy(chosen);
    hero->ReloadHeroEquipment();
    hero->LoadEquipments();
    Show(hero, slotType, MyUtils::GetCurrentGearId(hero->m_HeroEquipment.get(), slotType), rightItemId);
    // Has to follow Show, which resets the wearer on the left card to null.
    leftSlotItem->ShowEquipByHero(hero);
    for (const auto& card : m_ListItemHeroes) card->SetSelected(card->m_HeroData->m_NameCode == hero->m_NameCode);
}

void PopupReplaceItem::OnItemUpgrade() {
    if (!m_Hero) return;
    rightSlotItem->Show(slotType, rightItemId, leftItemId, m_Hero.get());
    // The controller must be given the item before Price() is read, or the cost shown would belong
    // to its previous state.
    itemUpgradeController->Show(slotType, rightItemId);
    rightSlotItem->ShowUpgradeCost(itemUpgradeController->Price());
    // The gain is right minus left: 130 against 100 gives 30, and a weaker candidate gives a
    // negative number. With an empty slot there is nothing to subtract, so it is hidden.
    if (leftItemId.empty())
        rightSlotItem->HideDMGGain();
    else
        rightSlotItem->ShowDmgGain(rightSlotItem->totalDmgValue - leftSlotItem->totalDmgValue);
}

void PopupReplaceItem::ClickReplace() {
    RemovePopup();
    if (ActionClickReplace) ActionClickReplace(m_Hero, slotType, leftItemId, rightItemId);
}
