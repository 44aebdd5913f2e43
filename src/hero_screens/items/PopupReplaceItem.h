#pragma once
#include "hero_screens/items/ItemUpgradeController.h"
#include "hero_screens/items/PopupItemOption.h"
#include "hero_screens/items/SlotItemDetails.h"

// The worn item, on the left, against the chosen one.
class PopupReplaceItem : public SingletonPopup<PopupReplaceItem, PopupItemOption> {
    COMPONENT(PopupReplaceItem)
public:
    Ref<SlotItemDetails> leftSlotItem, rightSlotItem;
    Ref<Object> gridHeroList;
    Choice ActionClickReplace;

    using PopupBase::Show;
    void Show(const Shared<HeroModel>& hero, GearType slot, const Text& leftUid, const Text& rightUid);
    // From the inventory: against what the first of these heroes wears, until the player chooses another. Without
    // heroes nothing is shown.
    void Show(const List<Shared<HeroModel>>& heroes, GearType slot, const Text& rightUid);
    void ClickReplace();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowListHeros(const List<Shared<HeroModel>>& heroes);
    void OnSelectHero(const HeroModel& hero);
    void selectHero(const HeroModel& chosen);
    void OnItemUpgrade();

    Ref<ItemUpgradeController> itemUpgradeController; // of the chosen one
    Ref<Label> txtReplace;
    Ref<ItemHero> m_PrefabItemHero;
    std::vector<Ref<ItemHero>> m_ListItemHeroes; // who could wear it
    Shared<HeroModel> m_Hero;
    GearType slotType = GearType::Weapon;
    Text leftItemId, rightItemId;
};
