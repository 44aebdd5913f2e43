#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

class IconPassiveSkill;
class IconSkill;
class PopupSkillDetail;
class SlotItem;

// What the selected hero wears and knows: his weapon and gear, to change one by one or all at once, and his skills.
class HeroEquipment : public Component {
    COMPONENT(HeroEquipment)
public:
    void Show(const Shared<HeroModel>& hero);
    void ClickAutoEquip();

private:
    using Hero = Shared<HeroModel>;

    void LoadListWeaponsAndGears();
    template <class Popup>
    Popup* OpenItemPopup();
    void OnClickSlot(const SlotItem& slot);
    void ShowItemList(GearType slot, const Hero& hero, const Text& worn);
    void ShowReplacePanel(const Hero& hero, GearType slot, const Text& worn, const Text& chosen);
    void OnClickReplace(const Hero& hero, GearType slot, const Text& worn, const Text& chosen);
    void RemoveItem(const Hero& hero, GearType slot, const Text& uid);
    void ShowChange(); // of his power
    bool shouldAutoEquip() const;
    void UpdateButtonEquip();
    void LoadSkillsIcons();
    void ClickSkill(const Shared<HeroSkill>& skill);

    Ref<Object> m_GridWeaponList, listSkillsHolder;
    Ref<SlotItem> m_PrefabSlotItem;
    Ref<IconSkill> m_PrefabIconSkill;
    Ref<IconPassiveSkill> m_IconPassiveSkill;
    Ref<Button> btnAutoEquip;
    Ref<Object> m_AutoEquipDisable, m_AutoEquipNotice, m_InventoryNotice;
    std::vector<Ref<SlotItem>> m_ListSlotItems;
    Ref<PopupSkillDetail> popupSkillDetail;
    Hero m_Hero; // none: there is nobody to choose
};
