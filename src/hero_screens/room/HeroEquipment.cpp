/*
 * Fills the equipment panel of one hero and turns clicks on slots, skills and the auto-equip
 * button into dialogs or backend requests. A click on a slot leads to the item's details or to the
 * item list, from there to the comparison, and then to OnClickReplace or RemoveItem. The dialogs
 * hand the hero, slot and uids from step to step. Successful changes end in ShowChange, which
 * tells the surrounding SceneEquipment. Show must come first, because the loading methods read
 * m_Hero.
 */
#include "hero_screens/room/HeroEquipment.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/HeroOperations.h"
#include "data/facade/Items.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameConfigManager.h"
#include "economy/heroes/HeroNotices.h"
#include "engine/core/Make.h"
#include "engine/core/UnlessGone.h"
#include "engine/resources/Resources.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/items/PopupItemList.h"
#include "hero_screens/items/PopupReplaceItem.h"
#include "hero_screens/items/PopupSlotItem.h"
#include "hero_screens/items/SlotItem.h"
#include "hero_screens/room/SceneEquipment.h"
#include "hero_screens/skills/IconSkill.h"
#include "hero_screens/skills/PopupSkillDetail.h"
#include "shell/dialogs/PopupImageInfo.h"
#include "shell/header/UIHeader.h"

REFLECT_COMPONENT(HeroEquipment, Component,
                  FIELDS(m_GridWeaponList, listSkillsHolder, m_PrefabSlotItem, m_PrefabIconSkill, m_IconPassiveSkill,
                         btnAutoEquip, m_AutoEquipDisable, m_AutoEquipNotice, m_InventoryNotice),
                  METHODS(ClickAutoEquip))

static constexpr GearType kSlots[] = {GearType::Weapon, GearType::Helmet, GearType::Gloves,
                                      GearType::Armor,  GearType::Bag,    GearType::Belt};

// Needs a hero that is not null, since it is dereferenced at once.
void HeroEquipment::Show(const Hero& hero) {
    m_Hero = hero;
    btnAutoEquip->SetActive(hero->m_IsUnlock);
    LoadListWeaponsAndGears();
    LoadSkillsIcons();
}

void HeroEquipment::ShowChange() { Need<SceneEquipment>(*this).ShowPowerUpdate(); }

// ---- slots

void HeroEquipment::LoadListWeaponsAndGears() {
    for (std::size_t i = 0; i < std::size(kSlots); i++) {
        // Cells are made on the first call and reused later. At first the size grows along with i,
        // from 0 to 6; on the next call it is already 6, which i never reaches, so no cell is
        // added.
        if (i == m_ListSlotItems.size()) {
            SlotItem* cell = MyUtils::AddCell(m_PrefabSlotItem, *m_GridWeaponList);
            // Staggers the cells: the first starts at once, the fourth after three times
            // kBetweenCells.
            cell->SetDelayAnim(static_cast<float>(i) * SceneEquipment::kBetweenCells);
            cell->onClickSlotCallback = [this](const SlotItem& slot) { OnClickSlot(slot); };
            m_ListSlotItems.emplace_back(cell);
        }
        m_ListSlotItems[i]->Show(kSlots[i], *m_Hero);
    }
    // Comes after the loop because it asks the freshly filled slots whether they have something
    // better.
    UpdateButtonEquip();
    m_InventoryNotice->SetActive(HeroUtils::ShouldNoticeHero(*m_Hero));
}

// While the player deals with items, the header counts material. Each of these dialogs closes before the next opens.
template <class Popup>
Popup* HeroEquipment::OpenItemPopup() {
    UIHeader::getInstance()->m_panelCurrency->ShowMaterial();
    Popup* popup = Popup::getInstance();
    // The popup is shared and may outlive this panel, so the header is reset only while the panel
    // still exists.
    popup->OnClosed = [panel = Ref(this)] {
        if (panel) UIHeader::getInstance()->m_panelCurrency->ShowBadge();
    };
    return popup;
}

void HeroEquipment::OnClickSlot(const SlotItem& slot) {
    constexpr float kToast = 2;
    // Nothing is worn here: offer the list, or just a toast when no item remains for this slot.
    if (slot.currentItemUId.empty()) {
        if (slot.remainingCount <= 0)
            return Toast::getInstance()->showToast(LanguageUtils::GetLocalizeShort("No Items"), kToast);
        // The empty uid tells the list that there is no worn item to compare with.
        return ShowItemList(slot.slotType, m_Hero, "");
    }
    auto* popup = OpenItemPopup<PopupSlotItem>();
    popup->RemoveItemAction = UnlessGone(this, &HeroEquipment::RemoveItem);
    popup->ShowListItem = [panel = Ref(this)](const Hero& hero, GearType type, const Text& uid) {
        if (panel) panel->ShowItemList(type, hero, uid);
    };
    popup->Show(m_Hero, slot.slotType, slot.remainingCount);
}

void HeroEquipment::ShowItemList(GearType slot, const Hero& hero, const Text& worn) {
    auto* list = OpenItemPopup<PopupItemList>();
    list->ShowReplacePanel = UnlessGone(this, &HeroEquipment::ShowReplacePanel);
    list->Show(slot, hero, worn);
}

void HeroEquipment::ShowReplacePanel(const Hero& hero, GearType slot, const Text& worn, const Text& chosen) {
    auto* panel = OpenItemPopup<PopupReplaceItem>();
    panel->ActionClickReplace = UnlessGone(this, &HeroEquipment::OnClickReplace);
    panel->Show(hero, slot, worn, chosen);
}

// ---- put on and take off

static int LevelOf(GearType slot, const Text& uid) {
    if (slot == GearType::Weapon) {
        const auto weapon = DBHelper::GetPlayerWeaponByUId(uid);
        // An item that cannot be found counts as level 0.
        return weapon ? weapon->m_Level : 0;
    }
    const auto gear = DBHelper::GetPlayerGearByUId(uid);
    return gear ? gear->m_Level : 0;
}

void HeroEquipment::OnClickReplace(const Hero& hero, GearType slot, const Text& worn, const Text& chosen) {
    // Choosing the item already worn changes nothing, so no request is sent.
    if (worn == chosen) return;
    // Equal levels are allowed: with the rule on, a hero of level 10 can wear an item of level 10
    // but not one of level 11.
    const bool isTooHigh =
        GameConfigManager::getInstance()->EQUIP_REQUIRE_LEVEL && LevelOf(slot, chosen) > hero->m_Level;
    // An empty choice ends with the same message, before any request.
    if (chosen.empty() || isTooHigh)
        return PopupMessage::Show(LanguageUtils::GetLocalizeShort("hero_level_not_enough_msg"),
                                  LanguageUtils::GetLocalizeShort("hero_level_not_enough_title"));
    // Weapons and gear have separate requests with the same arguments, so the slot picks the
    // function.
    const auto& equip = slot == GearType::Weapon ? APIHelper::EquipWeapon : APIHelper::EquipGear;
    // The display is updated only once the request has succeeded.
    equip(hero->m_PlayerHeroUId, chosen, WhenDone(this, [this](const auto&) { ShowChange(); }));
}

void HeroEquipment::RemoveItem(const Hero& hero, GearType slot, const Text& uid) {
    const auto& unequip = slot == GearType::Weapon ? APIHelper::UnEquipWeapon : APIHelper::UnEquipGear;
    unequip(hero->m_PlayerHeroUId, uid, WhenDone(this, [this](const auto&) { ShowChange(); }));
}

bool HeroEquipment::shouldAutoEquip() const {
    return std::ranges::any_of(m_ListSlotItems, [](const auto& slot) { return slot->haveBetterGear(); });
}

void HeroEquipment::UpdateButtonEquip() {
    const bool can = shouldAutoEquip();
    // Exactly one of the two marks is visible: the notice when a slot can be improved, otherwise
    // the disabled look.
    m_AutoEquipNotice->SetActive(can);
    m_AutoEquipDisable->SetActive(!can);
}

void HeroEquipment::ClickAutoEquip() {
    // Uses the same test as the button's look, so a click without anything better sends no
    // request.
    if (!m_Hero || !m_Hero->m_IsUnlock || !shouldAutoEquip()) return;
    EquipData best;
    // A slot for which nothing is found stays unset in the request.
    if (const auto weapon = HeroUtils::FindBestWeapon(*m_Hero, /*excludeEquipped*/ true))
        best.weapon_uid = weapon->m_PlayerWeaponUId;
    for (GearType slot : kSlots) {
        if (slot == GearType::Weapon) continue;
        // Gear is stored under the number of its GearType, so renumbering that enum changes what
        // is sent. The weapon has a field of its own and is skipped here.
        if (const auto gear = HeroUtils::FindBestGear(*m_Hero, slot, /*excludeEquipped*/ true))
            best.setData(static_cast<int>(slot), gear->m_PlayerGearUId);
    }
    APIHelper::AutoEquip(m_Hero->m_PlayerHeroUId, best, WhenDone(this, [this](const auto&) { ShowChange(); }));
}

// ---- skills

void HeroEquipment::LoadSkillsIcons() {
    // Unlike the slots, whose number is fixed, skills vary with the hero, so their icons are
    // rebuilt each time.
    MyUtils::RemoveAllChildrenObject(*listSkillsHolder);
    for (const auto& skill : m_Hero->m_ListSkill) {
        auto* icon = MyUtils::AddCell(m_PrefabIconSkill, *listSkillsHolder);
        icon->SetSkill(skill);
        icon->OnClickSkill = [this](const Shared<HeroSkill>& chosen) { ClickSkill(chosen); };
    }
    m_IconPassiveSkill->SetHero(m_Hero);
    m_IconPassiveSkill->OnClickPassiveSkill = [](const Hero& hero) {
        PopupImageInfo::getInstance()->ShowPassiveSkill(*hero);
    };
}

void HeroEquipment::ClickSkill(const Shared<HeroSkill>& skill) {
    // Built at the first click and kept, so the upgrade callback is connected once.
    if (!popupSkillDetail) {
        const Object* original = Resources::LoadTemplate("Prefabs/UI/Equipment/PopupSkillDetail");
        popupSkillDetail = Make<PopupSkillDetail>(original);
        popupSkillDetail->OnUpgraded = UnlessGone(this, &HeroEquipment::ShowChange);
    }
    // Calculates on a separate copy, so the hero held by this panel is not touched by the
    // calculation.
    popupSkillDetail->Show(skill, HeroUtils::OwnCopy(*m_Hero)->CalcStats());
}
