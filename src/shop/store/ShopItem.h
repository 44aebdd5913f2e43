/*
 * Declares a cell that shows a single shop item and leaves buying to its owner. The owner sets the
 * item and the callbacks, then calls UpdateUI; SetShopItem alone draws nothing.
 */
#pragma once
#include "data/records/ShopConfig.h"
#include "engine/ui/UI.h"

class ChestAnimation;
class ImageAnim;

// One thing on sale. The shop makes its cells anew after every purchase.
class ShopItem : public Component {
    COMPONENT(ShopItem)
public:
    using Action = std::function<void(const Row<DBShopItem>&)>;

    Ref<Label> txtName, txtFree;
    Ref<Button> buttonBuy, buttonFree;
    // Each gets the cell's row. An empty one makes its button do nothing.
    Action ClickBuyItem, ClickFreeItem, ClickAdsItem;

    void SetShopItem(const Row<DBShopItem>& item);
    void UpdateUI();

private:
    void ShowSale();
    void ShowAmount();
    void ShowLabel();
    void ShowPictures();
    void ShowChests(); // of a pack
    void ShowPrice();
    // Also run by UpdateTime, so it must bear being repeated on a cell already drawn.
    void ShowClaimButton();
    void UpdateTime();

    void Tell(const Action& action) const;
    void OnClickBuy() { Tell(ClickBuyItem); }
    void OnClickFree() { Tell(ClickFreeItem); }
    void OnClickAds() { Tell(ClickAdsItem); }
    void ClickInfo();

    Ref<Label> txtQuantity, txtSale, txtLabel, txtPrice, txtAds, txtX2Bonus;
    Ref<Object> saleHolder, labelX2, iconInfo, pack_x3, header;
    Ref<Image> labelHolder, imgThumb, imgBg, imgLight;
    List<Ref<ChestAnimation>> m_Chests;
    Ref<ImageAnim> imgUnit, imgItemType;
    Ref<Button> btnAds;
    Color greenColor, g2Color;
    // Null until SetShopItem; UpdateUI draws nothing before that.
    Row<DBShopItem> dbShopItem;
};
