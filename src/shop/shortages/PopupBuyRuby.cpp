/*
 * Shows a ruby shortage and, on a click, opens the shop at rubies and closes itself.
 */
#include "shop/shortages/PopupBuyRuby.h"

#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shop/store/PopupShop.h"

REFLECT_COMPONENT(PopupBuyRuby, PopupBase, FIELDS(txtRuby, txtDesc, btnShop), METHODS(ClickShop))

void PopupBuyRuby::Show(int ruby_need) {
    txtRuby->SetText(std::to_string(ruby_need));
    txtDesc->SetText(LanguageUtils::Caption("do_you_want_buy"));
    HMGameLog::LogEvent(HMGameLogCode::show_buy_ruby);
    Show();
}

void PopupBuyRuby::ClickShop() {
    PopupShop::CheckShowPopup(ShopTab::Ruby);
    // A running shop has already read its starting tab, so only this event moves it to rubies; it
    // must follow the opening call.
    Notifications::Post(GameEvent::EVENT_BUY_RUBY); // for a shop that is open already
    RemovePopup();
    HMGameLog::LogEvent(HMGameLogCode::click_shop_ruby);
}
