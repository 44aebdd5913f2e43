#pragma once
#include "backend/records/ItemResponses.h"
#include "engine/ui/UI.h"

// The way to an item's next level: what it costs, and the button for it. The dialog around it shows the price.
class ItemUpgradeController : public Component {
    COMPONENT(ItemUpgradeController)
public:
    Ref<Object> btnUpgrade;

    void Show(GearType slot, const Text& uid);
    const ItemUpgradeConfig* Price() const { return m_Price ? &*m_Price : nullptr; } // none: no upgrade is offered
    void OnClickUpgrade();
    void ShowAccLevelRequire();

private:
    void Evaluate(int level, ItemRarity rarity);
    void OnUpgraded(const UpgradeItemResponse& answer);

    Ref<Object> grayBtn;
    Ref<Label> btnLevelUpText;
    GearType slotType = GearType::Weapon;
    Text m_Uid;
    std::optional<ItemUpgradeConfig> m_Price;
};
