#include "backend/api/WhenDone.h"
#include "backend/operations/HeroOperations.h"
#include "data/facade/Items.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameConfigManager.h"
#include "economy/heroes/HeroNotices.h"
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

static constexpr GearType kSlots[] = {GearType::Weapon, GearType::Helmet, GearType::Gloves,
                                      GearType::Armor,  GearType::Bag,    GearType::Belt};

// ---- slots

void SceneEquipment::LoadListWeaponsAndGears() {
    for (std::size_t i = 0; i < std::size(kSlots); i++) {
        if (i == m_ListSlotItems.size()) {
            SlotItem* cell = MyUtils::AddCell(m_PrefabSlotItem, *m_GridWeaponList);
            cell->SetDelayAnim(static_cast<float>(i) * kBetweenCells);
            cell->onClickSlotCallback = [this](const SlotItem& slot) { OnClickSlot(slot); };
            m_ListSlotItems.emplace_back(cell);
        }
        m_ListSlotItems[i]->Show(kSlots[i], *m_CurHeroSelect);
    }
    UpdateButtonEquip();
    inventoryNotice->SetActive(HeroUtils::ShouldNoticeHero(*m_CurHeroSelect));
}

void SceneEquipment::ShowMaterial() { UIHeader::getInstance()->m_panelCurrency->ShowMaterial(); }
void SceneEquipment::ShowBadge() { UIHeader::getInstance()->m_panelCurrency->ShowBadge(); }

// While the player deals with items, the header counts material. Each of these dialogs closes before the next opens.
template <class Popup>
Popup* SceneEquipment::OpenItemPopup() {
    ShowMaterial();
    Popup* popup = Popup::getInstance();
    popup->OnClosed = [scene = Ref(this)] {
        if (scene) scene->ShowBadge();
    };
    return popup;
}

void SceneEquipment::OnClickSlot(const SlotItem& slot) {
    constexpr float kToast = 2;
    if (slot.currentItemUId.empty()) {
        if (slot.remainingCount <= 0) return Toast::getInstance()->showToast("No Items", kToast);
        return ShowItemList(slot.slotType, m_CurHeroSelect, "");
    }
    auto* popup = OpenItemPopup<PopupSlotItem>();
    popup->RemoveItemAction = [scene = Ref(this)](const Hero& hero, GearType type, const Text& uid) {
        if (scene) scene->RemoveItem(hero, type, uid);
    };
    popup->ShowListItem = [scene = Ref(this)](const Hero& hero, GearType type, const Text& uid) {
        if (scene) scene->ShowItemList(type, hero, uid);
    };
    popup->Show(m_CurHeroSelect, slot.slotType, slot.remainingCount);
}

void SceneEquipment::ShowItemList(GearType slot, const Hero& hero, const Text& worn) {
    auto* list = OpenItemPopup<PopupItemList>();
    list->ShowReplacePanel = [scene = Ref(this)](const auto&... choice) {
        if (scene) scene->ShowReplacePanel(choice...);
    };
    list->Show(slot, hero, worn);
}

void SceneEquipment::ShowReplacePanel(const Hero& hero, GearType slot, const Text& worn, const Text& chosen) {
    auto* panel = OpenItemPopup<PopupReplaceItem>();
    panel->ActionClickReplace = [scene = Ref(this)](const auto&... choice) {
        if (scene) scene->OnClickReplace(choice...);
    };
    panel->Show(hero, slot, worn, chosen);
}

// ---- put on and take off

static int LevelOf(GearType slot, const Text& uid) {
    if (slot == GearType::Weapon) {
        const auto weapon = DBHelper::GetPlayerWeaponByUId(uid);
        return weapon ? weapon->m_Level : 0;
    }
    const auto gear = DBHelper::GetPlayerGearByUId(uid);
    return gear ? gear->m_Level : 0;
}

void SceneEquipment::OnClickReplace(const Hero& hero, GearType slot, const Text& worn, const Text& chosen) {
    if (worn == chosen) return;
    const bool isTooHigh =
        GameConfigManager::getInstance()->EQUIP_REQUIRE_LEVEL && LevelOf(slot, chosen) > hero->m_Level;
    if (chosen.empty() || isTooHigh)
        return PopupMessage::Show(LanguageUtils::GetLocalizeShort("hero_level_not_enough_msg"),
                                  LanguageUtils::GetLocalizeShort("hero_level_not_enough_title"), "OK");
    const auto& equip = slot == GearType::Weapon ? APIHelper::EquipWeapon : APIHelper::EquipGear;
    equip(hero->m_PlayerHeroUId, chosen, WhenDone(this, &SceneEquipment::ShowEquipped));
}

void SceneEquipment::RemoveItem(const Hero& hero, GearType slot, const Text& uid) {
    const auto& unequip = slot == GearType::Weapon ? APIHelper::UnEquipWeapon : APIHelper::UnEquipGear;
    unequip(hero->m_PlayerHeroUId, uid, WhenDone(this, [this](const auto&) { ShowPowerUpdate(); }));
}

bool SceneEquipment::shouldAutoEquip() const {
    return std::ranges::any_of(m_ListSlotItems, [](const auto& slot) { return slot->haveBetterGear(); });
}

void SceneEquipment::UpdateButtonEquip() {
    const bool can = shouldAutoEquip();
    autoEquipNotice->SetActive(can);
    autoEquipDisable->SetActive(!can);
}

void SceneEquipment::ClickAutoEquip() {
    if (!m_CurHeroSelect || !m_CurHeroSelect->m_IsUnlock || !shouldAutoEquip()) return;
    EquipData best;
    if (const auto weapon = HeroUtils::FindBestWeapon(*m_CurHeroSelect, /*excludeEquipped*/ true))
        best.weapon_uid = weapon->m_PlayerWeaponUId;
    for (GearType slot : kSlots) {
        if (slot == GearType::Weapon) continue;
        if (const auto gear = HeroUtils::FindBestGear(*m_CurHeroSelect, slot, /*excludeEquipped*/ true))
            best.setData(static_cast<int>(slot), gear->m_PlayerGearUId);
    }
    APIHelper::AutoEquip(m_CurHeroSelect->m_PlayerHeroUId, best, WhenDone(this, &SceneEquipment::ShowEquipped));
}

// ---- skills

void SceneEquipment::LoadSkillsIcons() {
    MyUtils::RemoveAllChildrenObject(*listSkillsHolder);
    for (const auto& skill : m_CurHeroSelect->m_ListSkill) {
        auto* icon = MyUtils::AddCell(m_PrefabIconSkill, *listSkillsHolder);
        icon->SetSkill(skill);
        icon->OnClickSkill = [this](const Shared<HeroSkill>& chosen) { ClickSkill(chosen); };
    }
    iconPassiveSkill->SetHero(m_CurHeroSelect);
    iconPassiveSkill->OnClickPassiveSkill = [this](const Hero& hero) { ClickPassiveSkill(hero); };
}

void SceneEquipment::ClickPassiveSkill(const Hero& hero) { PopupImageInfo::getInstance()->ShowPassiveSkill(*hero); }

void SceneEquipment::ClickSkill(const Shared<HeroSkill>& skill) {
    if (!popupSkillDetail) {
        const Object* original = Resources::LoadTemplate("Prefabs/UI/Equipment/PopupSkillDetail");
        popupSkillDetail = Object::Instantiate(*original)->GetComponent<PopupSkillDetail>();
        popupSkillDetail->OnUpgraded = [scene = Ref(this)] {
            if (scene) scene->ShowPowerUpdate();
        };
    }
    popupSkillDetail->Show(skill, HeroUtils::OwnCopy(*m_CurHeroSelect)->CalcStats());
}
