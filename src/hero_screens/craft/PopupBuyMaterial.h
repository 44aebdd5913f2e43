#pragma once
#include "backend/api/BaseResponse.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

enum class BuyMaterialResult { Ruby, Ads, Inventory, Cancel };

// Sells exactly the material that is missing, for a video or for rubies; or it leads to the inventory.
class PopupBuyMaterial : public SingletonPopup<PopupBuyMaterial> {
    COMPONENT(PopupBuyMaterial)
public:
    using Callback = std::function<void(BuyMaterialResult)>;

    using PopupBase::Show;
    void Show(int materialNeed, Callback onChoice);

private:
    void ClickRuby();
    void ClickAd();
    void ClickInventory() { CloseWith(BuyMaterialResult::Inventory); }
    void ClickCancel() { CloseWith(BuyMaterialResult::Cancel); }
    void OnVideoWatched();
    void Finish(const BaseRewardData& bought, BuyMaterialResult paidWith);
    void CloseWith(BuyMaterialResult choice);

    Ref<Label> txtGold, txtRuby, txtDesc; // the first is the material
    Ref<Object> rubyHolder;
    Ref<Button> btnAds, btnRuby;
    int material_need = 0, ruby_need = 0;
    Callback callback;
};
