#include "shop/shortages/PopupBuyGold.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ShopOperations.h"
#include "data/facade/Account.h"
#include "data/tuning/ShopTuning.h"
#include "economy/shop/ShopUtils.h"
#include "engine/core/UnlessGone.h"
#include "framework/objects/Notices.h"
#include "framework/rules/Formulas.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/ShopKeys.h"
#include "shell/rewards/RewardShower.h"
#include "shell/widgets/PriceLabel.h"
#include "shop/store/PopupShop.h"

REFLECT_COMPONENT(PopupBuyGold, PopupBase, FIELDS(txtGold, txtRuby, txtDesc, rubyHolder, btnRuby, btnAds, btnShop),
                  METHODS(ClickRuby, ClickAd, ClickShop))

void PopupBuyGold::Show(int goldNeed, Callback onChoice, bool showReward, int rubyPrice) {
    gold_need = goldNeed;
    callback = std::move(onChoice);
    show_reward = showReward;
    txtGold->SetText(std::to_string(goldNeed));
    if (GetRemoteConfigInt(MyFirebase::BUY_GOLD_AD) <= 0 || !ShowBtnAds(goldNeed)) ShowBtnRuby(goldNeed, rubyPrice);
    HMGameLog::LogEvent(HMGameLogCode::show_buy_gold);
    Show();
}

bool PopupBuyGold::ShowBtnAds(int gold) {
    const auto save = DBHelper::GetGameData();
    if (!save || ToInt(MyUtils::ParseConfigFunc(Tuning::MAX_GOLD_ADS)({double(save->level)})) < gold) return false;
    rubyHolder->SetActive(false);
    btnRuby->SetActive(false);
    btnAds->SetActive(true);
    btnShop->SetActive(true);
    txtDesc->SetText(LanguageUtils::Caption("do_you_want_watch_ad"));
    return true;
}

void PopupBuyGold::ShowBtnRuby(int gold, int rubyPrice) {
    const auto price = ShopUtils::PriceOfGold(gold);
    const bool canPay = price && (*price + Price::Ruby(rubyPrice)).CanPay();
    rubyHolder->SetActive(price && canPay == price->CanPay()); // not where he could pay for the gold alone
    if (price) {
        ruby_need = price->Amount(Currency::Ruby);
        PriceLabel::Show(*txtRuby, *price);
    }
    btnAds->SetActive(false);
    btnRuby->SetActive(canPay);
    btnShop->SetActive(!canPay);
    txtDesc->SetText(LanguageUtils::Caption(canPay ? "do_you_want_buy" : "go_to_shop"));
}

void PopupBuyGold::ClickRuby() {
    APIHelper::BuyGoldRubyPopup(ruby_need, gold_need, WhenDone(this, [this](const BuyGoldPopupResponse& answer) {
                                    HMGameLog::LogEvent(HMGameLogCode::click_ruby_buy_gold,
                                                        {{"ruby_need", ruby_need}, {"gold_need", gold_need}});
                                    Finish(answer.data, BuyGoldResult::Ruby);
                                }));
}

void PopupBuyGold::ClickAd() {
    HMGameLog::LogEvent(HMGameLogCode::click_ads_buy_gold);
    AdUtils::ShowRewardedVideo("more_gold", UnlessGone(this, &PopupBuyGold::WatchAdResult));
}

void PopupBuyGold::WatchAdResult(bool isWatched) {
    if (!isWatched) return;
    APIHelper::BuyGoldAdPopup(gold_need, WhenDone(this, [this](const BuyGoldPopupResponse& answer) {
                                  HMGameLog::LogEvent(HMGameLogCode::click_ads_buy_gold, {{"gold_need", gold_need}});
                                  Finish(answer.data, BuyGoldResult::Ads);
                              }));
}

void PopupBuyGold::Finish(const BaseRewardData& bought, BuyGoldResult paidWith) {
    if (show_reward) RewardShower(bought).ShowReward(nullptr);
    Notifications::Post(GameEvent::UPDATE_MONEY);
    Notifications::Post(GameEvent::EVENT_BUY_MORE_GOLD);
    CloseWith(paidWith);
}

void PopupBuyGold::ClickShop() {
    PopupShop::CheckShowPopup(ShopTab::Gold);
    CloseWith(BuyGoldResult::Shop);
}

void PopupBuyGold::CloseWith(BuyGoldResult choice) {
    const Callback tell = std::exchange(callback, nullptr);
    RemovePopup();
    if (tell) tell(choice);
}
