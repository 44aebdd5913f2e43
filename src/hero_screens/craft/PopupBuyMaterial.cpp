#include "hero_screens/craft/PopupBuyMaterial.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/CraftOperations.h"
#include "economy/craft/CraftUtils.h"
#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/CraftKeys.h"
#include "shell/rewards/RewardShower.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(PopupBuyMaterial, PopupBase, FIELDS(txtGold, txtRuby, txtDesc, rubyHolder, btnAds, btnRuby),
                  METHODS(ClickRuby, ClickAd, ClickInventory, ClickCancel))

void PopupBuyMaterial::Show(int materialNeed, Callback onChoice) {
    const Price price = CraftUtils::PriceOfMaterial(materialNeed);
    material_need = materialNeed;
    ruby_need = price.Amount(Currency::Ruby);
    callback = std::move(onChoice);
    txtGold->SetText(std::to_string(materialNeed));
    PriceLabel::Show(*txtRuby, price);

    const bool isForVideo =
        GetRemoteConfigInt(MyFirebase::BUY_MATERIAL_AD) > 0 && materialNeed <= CraftUtils::MostMaterialForVideo();
    const char* rubyQuestion = price.CanPay() ? "do_you_want_buy" : "go_to_inventory";
    txtDesc->SetText(LanguageUtils::Caption(isForVideo ? "do_you_want_watch_ad" : rubyQuestion));
    btnAds->SetActive(isForVideo);
    rubyHolder->SetActive(!isForVideo);
    btnRuby->SetActive(!isForVideo && price.CanPay());
    HMGameLog::LogEvent(HMGameLogCode::show_buy_material);
    Show();
}

void PopupBuyMaterial::ClickRuby() {
    const auto finish = [this](const BuyMaterialPopupResponse& answer) {
        HMGameLog::LogEvent(HMGameLogCode::click_ruby_buy_material,
                            {{"ruby_need", ruby_need}, {"material_need", material_need}});
        Finish(answer.data, BuyMaterialResult::Ruby);
    };
    APIHelper::BuyMaterialRubyPopup(ruby_need, material_need, WhenDone(this, finish));
}

void PopupBuyMaterial::ClickAd() {
    HMGameLog::LogEvent(HMGameLogCode::click_ads_buy_material);
    AdUtils::AfterVideo(this, "more_material", [this] { OnVideoWatched(); });
}

void PopupBuyMaterial::OnVideoWatched() {
    const auto finish = [this](const BuyMaterialPopupResponse& answer) {
        HMGameLog::LogEvent(HMGameLogCode::click_ads_buy_material, {{"material_need", material_need}});
        Finish(answer.data, BuyMaterialResult::Ads);
    };
    APIHelper::BuyMaterialAdPopup(material_need, WhenDone(this, finish));
}

void PopupBuyMaterial::Finish(const BaseRewardData& bought, BuyMaterialResult paidWith) {
    Notifications::Post(GameEvent::UPDATE_MONEY);
    Notifications::Post(GameEvent::EVENT_BUY_MORE_GOLD);
    CloseWith(paidWith);
    RewardShower(bought).ShowReward(nullptr);
}

void PopupBuyMaterial::CloseWith(BuyMaterialResult choice) {
    const Callback tell = std::exchange(callback, nullptr);
    RemovePopup();
    if (tell) tell(choice);
}
