#include "shop/ToCome.h"

#include "framework/dialogs/PopupMessage.h"
#include "framework/text/LanguageUtils.h"
#include "shop/chests/SceneChest.h"

void PopupStamina::Show(const Text& source) {
    if (source == "ui_header" || source == "money_panel") return Toast::getInstance()->ShowComingShoon();
    PopupMessage::Show(
        LanguageUtils::GetLocalizeString("stamina_short", "Not enough stamina. It comes back with time."),
        LanguageUtils::Caption("notice"), "OK");
}

void PopupChest::CheckShowPopup(int) { SceneChest::OpenScene(); }

static void TellShortage(int errorCode, int missing, std::function<void()> onOk) {
    Text message = ErrorMgr::getErrorCodeString(errorCode);
    if (missing > 0)
        message = message + "\n" + LanguageUtils::GetLocalizeString("amount_missing", "Missing:") + " " +
                  std::to_string(missing);
    PopupMessage::Show(message, LanguageUtils::Caption("notice"), "OK", std::move(onOk));
}

void PopupBuyGold::Show(int gold_need, std::function<void(BuyGoldResult)> callback, bool /*show_reward*/) {
    TellShortage(ErrorCode::EQUIPMENT_NOT_ENOUGH_GOLD, gold_need, [callback = std::move(callback)] {
        if (callback) callback(BuyGoldResult::Cancel);
    });
}

void PopupBuyRuby::Show(int ruby_need) { TellShortage(ErrorCode::RUBY_NOT_ENOUGH, ruby_need, nullptr); }
