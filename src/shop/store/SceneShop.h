/*
 * Declares the shop's content, which the scene and the dialog share. An opener sets the static
 * fields and then starts a shop, which reads them in OnStart; later changes of tab come as events
 * or clicks. The state of a single shop is small: the tab on show and what the last purchase left
 * for the steps after its reveal.
 */
#pragma once
#include "backend/records/ShopResponses.h"
#include "data/records/ShopConfig.h"
#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"
#include "shop/store/ShopTab.h"

class ButtonTab;
class ButtonTabHolder;
class MoneyPanel;
class ShopItem;
class ShopOfferItem;
enum class OpenNextAction;

// The shop's tabs and what they sell: a scene of its own, or the inside of PopupShop.
class SceneShop : public MyScene {
    COMPONENT(SceneShop)
public:
    // Read when a shop starts.
    static inline ShopTab& OPEN_TAB = Resettable(ShopTab::Resource);
    // Keeps its value between shops, so the openers of the full shop set it to false each time.
    static inline bool& OPEN_ONLY_ONE_TAB = Resettable(false);
    // Set by OpenScene and cleared by the OnStart that reads it.
    static inline bool& UpdateUIHeader = Resettable(false);

    Ref<UIRect> rectRuby;

    static void OpenScene();
    void OnTabSelected(int tab);
    // Selecting the same tab again rebuilds its cells without moving the scroll.
    void ReloadShop() { OnTabSelected(currentTab); }

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void ShowHeader();
    void SetCountFxTargets();
    void SwitchTo(ShopTab tab);
    void OnEventBuyRuby() { SwitchTo(ShopTab::Ruby); }
    void OnEventBuyGold() { SwitchTo(ShopTab::Gold); }
    void LoadItemsType(const Text& type);
    void ShowItems(const Rows<DBShopItem>& items);
    static Rows<DBOffer> getListActiveOffers();
    void LoadOfferShop() { ShowOfferItems(getListActiveOffers()); }
    void ShowOfferItems(const Rows<DBOffer>& offers);
    void ReloadNotice();

    void BuyItem(const Row<DBShopItem>& item);
    void BuyBundle(const Row<DBShopItem>& item);
    void GetFreeItem(const Row<DBShopItem>& item);
    void GetAdsItem(const Row<DBShopItem>& item);
    ResponseCallback<BuyItemResponse> WhenBought(const Text& loadingMessage);
    void ShowSale(); // what it has changed here
    void ShowResult(const BuyItemData& bought);
    void ShowUnlockHeros(OpenNextAction choice);
    void CheckGotoChest();

    Ref<ButtonTabHolder> tabHolder;
    Ref<ButtonTab> btnResource, btnGolds, btnRubys;
    Ref<Object> gridItemList, m_EmptyHint;
    Ref<ShopItem> m_PrefabShopItem;
    Ref<ShopOfferItem> m_PrefabShopOfferItem;
    Ref<MoneyPanel> moneyPanel;
    Ref<UIRect> rectGold, rectEXP, rectStamina;
    // -1 matches no tab, so the first selection counts as a change.
    int currentTab = -1;
    Rows<DBPlayerHero> unlockHeros; // by the last purchase
    // Holds the player's choice until CheckGotoChest uses it up.
    bool gotoChest = false;
};
