#include "hero_screens/craft/PopupSelectGearType.h"

#include "framework/objects/ObjectUtils.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/craft/CraftLooks.h"

REFLECT_COMPONENT(PopupSelectGearType, CraftPicker, FIELDS(m_PrefabItemType, txtDesc), METHODS())

void PopupSelectGearType::Show(std::function<void(CraftItemType)> onChosen) {
    using enum CraftItemType;
    m_OnChosen = std::move(onChosen);
    MyUtils::RemoveAllChildrenObject(*listItemHolder);
    for (const CraftItemType type : {Weapon, Helmet, Gloves, Armor, Bag, Belt}) {
        ItemCraftItemType& cell = *MyUtils::AddCell(m_PrefabItemType, *listItemHolder);
        cell.SetType(type);
        cell.OnClickItemType = [this](CraftItemType clicked) { CloseWith(m_OnChosen, clicked); };
    }
    const auto [lowest, highest] = CraftUtils::GetGearCrafLevel();
    txtDesc->SetText(MyUtils::FillText(
        LanguageUtils::GetLocalizeShort("item_for_type"),
        {std::to_string(lowest), std::to_string(highest), CraftLooks::NameOf(CraftUtils::BestRarity())}));
    Show();
}
