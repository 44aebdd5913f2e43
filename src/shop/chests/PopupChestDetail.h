#pragma once
#include "framework/dialogs/SingletonPopup.h"
#include "shop/chests/ChestBox.h"

class BasicSlotAdapter;
class ChestHeroShardDetail;
class ChestPremium;
class MoneyPanel;

// One kind of chest: its box, which works as in the room, beside all that it can hold.
class PopupChestDetail : public SingletonPopup<PopupChestDetail> {
    COMPONENT(PopupChestDetail)
public:
    Ref<BasicSlotAdapter> slotItemAdapter;

    using PopupBase::Show;
    void Show(const Text& kind, ChestBoxActions actions);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowChest();
    void ShowBox();
    void ShowListItems();
    void ShowDetail();
    void OnUpdateChest() { ShowChest(); }

    Ref<Label> txtName;
    Ref<ChestBox> normalChest;
    Ref<ChestPremium> premiumChest;
    Ref<ChestHeroShardDetail> heroShardDetail;
    Ref<MoneyPanel> moneyPanel;
    Text chestType;
    Row<DBChestConfig> chestConfig;
};
