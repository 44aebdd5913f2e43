#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

class BasicSlotItem;

// What a hero wears in a slot, with a mark when something stronger lies around.
class SlotItem : public Component {
    COMPONENT(SlotItem)
public:
    GearType slotType = GearType::Weapon;
    Ref<BasicSlotItem> item;
    Ref<Label> txtSlotType;
    Ref<Object> emptySlot, iconNotice;
    std::function<void(GearType slot)> onClickSlotCallback;

    void Show(const HeroModel& hero);
    void OnClickSlot();
};

// A skill and its level.
class IconSkill : public Component {
    COMPONENT(IconSkill)
public:
    Ref<Image> imageIcon;
    Ref<Label> level;
    Ref<Object> upgrade_icon;
    std::function<void(const Shared<HeroSkill>&)> OnClickSkill;

    void SetSkill(const Shared<HeroSkill>& skill);
    void OnClick();

private:
    Shared<HeroSkill> m_Skill;
};
