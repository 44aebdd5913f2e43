/*
 * Turns an answer's error code into what the player sees: an offer to buy gold or rubies, or a box
 * with the localized text. Three lists of codes steer this, and a null response is treated as
 * kNoAnswer. ShowError picks the dialog; ShowWithRetry offers exit and retry but leaves logout
 * codes to ShowError. Texts come from the error table, except that of kLocalFailure.
 */
#include "backend/api/ErrorMgr.h"

#include "data/store/DBService.h"
#include "framework/dialogs/PopupError.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "shop/shortages/PopupBuyGold.h"
#include "shop/shortages/PopupBuyRuby.h"

using namespace ErrorCode;

namespace {

constexpr int kLogoutCodes[] = {AUTHENTICATION_ERROR, ALREADY_LOGIN_ANOTHER_DEVICE, TOKEN_INVALID, PLAYER_NOT_FOUND};
// An answer with one of these codes needs gold_need and ruby_price filled in, as ShowError passes
// both to the purchase dialog.
constexpr int kGoldCodes[] = {EQUIPMENT_NOT_ENOUGH_GOLD, COMPOSE_GOLD_NOT_ENOUGH, ROOM_NOT_ENOUGH_GOLD,
                              ARENA_NOT_ENOUGH_GOLD, BLACK_MARKET_NOT_ENOUGH_GOLD};
constexpr int kRubyCodes[] = {RUBY_NOT_ENOUGH,
                              CHEST_NOT_ENOUGH_RUBY,
                              SHOP_NOT_ENOUGH_RUBY,
                              COMPOSE_RUBY_NOT_ENOUGH,
                              ROOM_RUBY_NOT_ENABLE,
                              ROOM_NOT_ENOUGH_RUBY,
                              DAILY_MISSION_NOT_ENOUGH_RUBY,
                              ASSIGNMENT_RUBY_NOT_ENOUGH,
                              SURVIVAL_BOOST_NOT_ENOUGH_RUBY,
                              EVENT_NOT_ENOUGH_RUBY,
                              STRIKE_BOOST_NOT_ENOUGH_RUBY,
                              ARENA_NOT_ENOUGH_RUBY,
                              BLACK_MARKET_NOT_ENOUGH_RUBY};

template <std::size_t N>
bool IsIn(const int (&codes)[N], int code) {
    return std::ranges::find(codes, code) != std::end(codes);
}

// ShowError reads the missing amounts straight from the response, which holds only while kNoAnswer
// is in neither the gold nor the ruby list.
int CodeOf(const BaseResponse* response) { return response ? response->error_code : kNoAnswer; }

}

namespace ErrorMgr {

bool ShouldLogout(int code) { return IsIn(kLogoutCodes, code); }
bool ShouldBuyGold(int code) { return IsIn(kGoldCodes, code); }
bool ShouldBuyRuby(int code) { return IsIn(kRubyCodes, code); }

Text getErrorCodeString(int code) {
    // No backend knows this code, and its table of errors replaces ours.
    if (code == kLocalFailure) return LanguageUtils::GetLocalizeString("disk_trouble", kDiskTrouble);
    const auto row = DBService::GetError(code);
    if (!row) return nullptr;
    // English stands in where the player's language has no text. If that is missing too, the
    // result is empty, which ShowError replaces with the code's number.
    const Text local = row->languages.Get(GamePlayerPrefs::GetLocalize());
    return local.empty() ? row->languages.Get("en") : local;
}

void ShowError(const BaseResponse* response, Action onOk, std::function<void(BuyGoldResult)> onBuyGold,
               bool showReward) {
    const int code = CodeOf(response);
    SimpleLog::Log("error", code);
    // The caller's step isn't run for a logout code.
    if (ShouldLogout(code)) onOk = nullptr;
    Text message = getErrorCodeString(code);
    // Tested first, so a code without a text shows as its number, such as "Error 57", even if it
    // is in the gold or ruby list. When a purchase dialog opens instead, onOk isn't called.
    if (message.empty())
        message = "Error " + std::to_string(code);
    else if (ShouldBuyGold(code))
        return PopupBuyGold::getInstance()->Show(response->gold_need, std::move(onBuyGold), showReward,
                                                 response->ruby_price);
    else if (ShouldBuyRuby(code))
        return PopupBuyRuby::getInstance()->Show(response->ruby_need);
    PopupError::Show(message, LanguageUtils::Caption("notice"), std::move(onOk));
}

void ShowWithRetry(const BaseResponse* response, Action onRetry, Action onExit) {
    const int code = CodeOf(response);
    if (ShouldLogout(code)) return ShowError(response, std::move(onExit));
    PopupError::Show2Btns(getErrorCodeString(code), LanguageUtils::GetLocalizeShort("notice"),
                          LanguageUtils::GetLocalizeShort("exit"), std::move(onExit),
                          LanguageUtils::GetLocalizeShort("retry"), std::move(onRetry));
    PopupError* box = PopupError::getInstance();
    box->Recommend(*box->m_BtnRight); // leaving gives up what was won
}

}
