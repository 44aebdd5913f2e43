#pragma once
#include "backend/api/ErrorMgr.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Sells exactly the gold that is missing, for a video or for rubies; else it leads to the shop.
class PopupBuyGold : public SingletonPopup<PopupBuyGold> {
    COMPONENT(PopupBuyGold)
public:
    using Callback = std::function<void(BuyGoldResult)>;

    using PopupBase::Show;
    // Its X tells nobody. The rubies that the player also needs for what he is buying don't pay for the gold.
    void Show(int goldNeed, Callback onChoice, bool showReward, int rubyPrice = 0);

private:
    bool ShowBtnAds(int gold); // false when no video pays that much
    void ShowBtnRuby(int gold, int rubyPrice);

    void ClickRuby();
    void ClickAd();
    void ClickShop();
    void WatchAdResult(bool isWatched);
    void Finish(const BaseRewardData& bought, BuyGoldResult paidWith);
    void CloseWith(BuyGoldResult choice);

    Ref<Label> txtGold, txtRuby, txtDesc;
    Ref<Object> rubyHolder;
    Ref<Button> btnRuby, btnAds, btnShop;
    int gold_need = 0, ruby_need = 0;
    bool show_reward = false;
    Callback callback;
};
