#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "shell/cards/AbstractItemUI.h"

// A slot of the hero's equipment: what is worn there, how many other items fit, and whether a better one lies around.
class SlotItem : public AbstractItemUI {
    COMPONENT(SlotItem)
public:
    GearType slotType = GearType::Weapon;
    Text currentItemUId; // empty: nothing is worn
    int remainingCount = 0;
    std::function<void(const SlotItem&)> onClickSlotCallback;

    void Show(GearType slot, const HeroModel& hero);
    bool haveBetterGear() const { return !bestItemUId.empty() && bestItemUId != currentItemUId; }
    void SetHightLight(bool on) { m_ImgSelected->SetActive(on); }
    void SetNotice(bool on) { iconNotice->SetActive(on); }
    void OnClickSlot();

private:
    template <class Item>
    void ShowItem(const Shared<Item>& worn, const Shared<Item>& best, const List<Shared<Item>>& usable);
    void ShowEmpty();

    Ref<Image> m_ImgQuality, m_ImageGear, classIcon;
    Ref<Button> btnSelect;
    Ref<Object> m_ImgSelected, levelHolder, remainCountHolder, iconNotice;
    Ref<Label> txtSlotType, txtCurrentLevel, txtRemaining;
    HeroClass heroClass = HeroClass::None;
    Text bestItemUId;
};
