/*
 * Pays out mail, gift codes and ruby ads, and changes the player's name and medal. Each change
 * runs in a Transaction that tests its refusals first and ends in Commit. Gift codes and names
 * take two steps: a backend lookup, then, if it succeeds, a LocalOperation that makes the change
 * and reports to the same onFinish.
 */
#include "economy/profile/ProfileActions.h"

#include "backend/account/LookUps.h"
#include "backend/api/LocalOperation.h"
#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Currencies.h"
#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "data/state/Marks.h"
#include "data/state/PlayerToken.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/profile/NamePrice.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace OfflineLogic {

namespace {

// Gives a failed lookup the same form of answer as a refused local step. The refusal lives only
// during the call, so the callback mustn't keep its pointer.
template <class Response>
void Refuse(int errorCode, const ResponseCallback<Response>& onFinish) {
    const Response refusal = Refusal{errorCode};
    if (onFinish) onFinish(false, errorCode, &refusal);
}

RedeemGiftCodeResponse PayGiftCode(const Text& name_code, const OfferData& rewards) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    const auto code = DBHelper::GetPlayerGiftCode(name_code);
    // The lookup's approval isn't enough: the player's own row decides whether the code was used,
    // and it is marked in the same transaction as the reward.
    if (code->is_receive) return Refusal{ErrorCode::GIFT_CODE_ALREADY_RECEIVE};

    const BaseRewardData reward = GiveReward(rewards, save, "gift_code");
    code->is_receive = true;
    DBHelper::AddNewItem(code);
    TaskCreator::AddUpdatePlayerGiftCode(code);
    return all.Commit(Done<RedeemGiftCodeResponse>({reward}));
}

ChangeNameResponse Rename(const Text& name) {
    Transaction all;
    const auto player = DBHelper::GetPlayer();
    const auto save = DBHelper::GetGameData();
    if (!player || !save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    // Has to be read before name_change_count goes up, or the free first change would be charged.
    // The analytics get the raised count.
    const Price price = PriceOfNewName(*save);
    if (const auto lack = price.Check()) return *lack;

    player->username = name;
    DBHelper::SavePlayer(player);
    save->name_change_count++;
    if (!price.IsFree()) price.Pay("change_name", {{"name_change_count", std::to_string(save->name_change_count)}});
    KeepGameData(save);
    TaskCreator::AddTaskUpdatePlayerData({{"username", name}});
    return all.Commit(Done<ChangeNameResponse>({.player = player, .game_data = save}));
}

}

V2_MailReceiveRewardResponse ReceiveMailReward(const Row<DBMail>& mail) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    // Mail has no error codes of its own.
    if (!mail || !mail->rewards) return Refusal{ErrorCode::GIFT_CODE_INVALID};
    // The mark that a mail was paid is kept in GamePlayerPrefs under its id, not in the mail.
    if (GamePlayerPrefs::IsMailRewardReceive(mail->id)) return Refusal{ErrorCode::GIFT_CODE_ALREADY_RECEIVE};

    GamePlayerPrefs::SetMailRewardReceive(mail->id);
    return all.Commit(Done<V2_MailReceiveRewardResponse>({GiveReward(*mail->rewards, save, "mail")}));
}

WatchAdsRubyResponse WatchAdsRuby(int ruby) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    // With 0 or fewer rubies nothing is added, but the time of the ad is still noted.
    if (ruby > 0) DBHelper::IncreaseRuby(save, ruby, "home_ad_ruby");
    KeepGameData(save);
    Marks::Set(GamePlayerPrefs::PREF_LAST_SHOW_ADS_RUBY, GamePlayerPrefs::AsStored(Time::LocalNow()));
    return all.Commit(Done<WatchAdsRubyResponse>({BaseRewardData{.game_data = save, .ruby = ruby}}));
}

BaseResponse WearMedal(int medalId) {
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    save->medal = medalId;
    KeepGameData(save);
    return all.Commit(BaseResponse{.success = 1});
}

void RedeemGiftCode(const Text& name_code, const ResponseCallback<RedeemGiftCodeResponse>& onFinish) {
    // The answer may come after this function has returned, so the code and the callback are
    // captured by value. A positive answer without rewards is reported as kNoAnswer.
    const auto pay = [=](bool ok, int errorCode, const V2_GetGiftCodeResponse* known) {
        if (!ok) return Refuse(errorCode, onFinish);
        if (!known->data.rewards) return Refuse(ErrorCode::kNoAnswer, onFinish);
        const LocalOperation<decltype(PayGiftCode)> step(PayGiftCode);
        step(name_code, *known->data.rewards, onFinish);
    };
    LookUps::V2_GetGiftCode(APIHelper::GetPlayerToken(), name_code, pay);
}

void CheckName(const Text& token, const Text& name, const ResponseCallback<ChangeNameResponse>& onFinish) {
    LookUps::V2_CheckName(token, name, [=](bool ok, int errorCode, const V2_CheckNameResponse*) {
        if (!ok) return Refuse(errorCode, onFinish);
        // Rename looks up the player, the save and the price itself, so they are those of the
        // moment when the answer arrives.
        const LocalOperation<decltype(Rename)> step(Rename);
        step(name, onFinish);
    });
}

}
