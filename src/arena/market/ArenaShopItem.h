#pragma once
#include "data/records/Boards.h"
#include "engine/ui/UI.h"

class ItemReward;

// A thing in a market's stock.
class ArenaShopItem : public Component {
    COMPONENT(ArenaShopItem)
public:
    Ref<Label> txtPrice;
    Ref<Object> bgBuy, bgNotBuy; // the button before and after the purchase
    std::function<void(const Row<DBArenaShopGenerateItem>&)> ClickBuyAction;

    void SetItem(const Row<DBArenaShopGenerateItem>& item);

private:
    void ClickBuy();

    Ref<ItemReward> itemReward;
    Ref<Label> txtName;
    Ref<Image> imgPriceUnit;
    Row<DBArenaShopGenerateItem> _arenaShop;
};
