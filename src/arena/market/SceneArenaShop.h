#pragma once
#include "backend/records/ModeResponses.h"
#include "engine/ui/UI.h"

class ArenaShopItem;

// What the player has to pay with in a market.
class ArenaTokenInfo : public Component {
    COMPONENT(ArenaTokenInfo)
public:
    void UpdateUI();
    void ShowShopType(const Text& market);

private:
    void ClickRuby();
    void ClickGold();

    Ref<Label> txtArenaToken, txtRuby, txtGold;
    Ref<Object> goldHolder, arenaTokenHolder;
};

// The inside of PopupArenaShop: a market's stock and its renewal.
class SceneArenaShop : public Component {
    COMPONENT(SceneArenaShop)
public:
    void Open(const Text& market);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void LoadShop();
    void UpdateTimeReset();
    void OnUpdateMoney() { arenaTokenInfo->UpdateUI(); }
    void OnShopClose() { arenaTokenInfo->UpdateUI(); }
    void OnBuyMoreGold() { arenaTokenInfo->UpdateUI(); }
    void ClickBuy(const Row<DBArenaShopGenerateItem>& item);
    void ShowBought(const DBArenaShopGenerateItem& item, const BuyArenaShopData& bought);
    void ClickReset();

    Text MARKET_TYPE = "arena";
    Ref<Object> shopHolder;
    Ref<ArenaShopItem> m_PrefabArenaShopItem;
    Ref<Label> txtTimeReset, txtResetPrice;
    Ref<ArenaTokenInfo> arenaTokenInfo;
    Text m_ShownFrame;
};
