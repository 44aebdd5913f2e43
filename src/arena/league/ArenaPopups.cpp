#include "arena/league/ArenaPopups.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ArenaOperations.h"
#include "economy/arena/ArenaUtils.h"
#include "engine/values/Case.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/rewards/RewardShower.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(PopupArenaLeague, PopupBase, FIELDS(iconLeague, txtTitle, txtSubTitle, txtDesc), METHODS())
REFLECT_COMPONENT(PopupArenaTicket, PopupBase, FIELDS(txtPrice), METHODS(BuyTicket))

using LanguageUtils::GetLocalizeString;

Text League::Title(int board) {
    const std::string number = std::to_string(board);
    return ToUpper(GetLocalizeString("arena_league_title_" + number, "League " + number));
}

PictureRef League::Icon(int board) {
    return GameUtils::LoadImageAt("Images/Arena/arena_tab_" + std::to_string(AddHeld(board, 1)));
}

void PopupArenaLeague::Show(int board) {
    Show();
    const std::string number = std::to_string(board);
    txtTitle->SetText(League::Title(board));
    txtSubTitle->SetText(ToUpper(GetLocalizeString("league", "League")));
    txtDesc->SetText(GetLocalizeString("arena_league_desc_" + number, "Desc " + number));
    iconLeague->SetPicture(League::Icon(board));
}

void PopupArenaTicket::Show() {
    PopupBase::Show();
    SetPrice();
}

void PopupArenaTicket::SetPrice() { PriceLabel::Show(*txtPrice, ArenaUtils::PriceOfTicket()); }

void PopupArenaTicket::BuyTicket() {
    const auto explain = [popup = Ref(this)](const BaseResponse* refusal) {
        ErrorMgr::ShowError(refusal, [popup] {
            if (popup) popup->RemovePopup();
        });
    };
    APIHelper::BuyArenaTicket(WhenDone(this, [this](const auto&) { ShowBought(); }).OnRefused(explain));
}

void PopupArenaTicket::ShowBought() {
    RemovePopup();
    Notifications::Post(GameEvent::EVENT_UPDATE_ARENA_TICKET);
    UIHeader::getInstance()->ShowArenaInfo(true);
    BaseRewardData ticket;
    ticket.arena_ticket = 1;
    RewardShower(ticket).ShowReward([](bool /*gotoChest*/) {});
    HMGameLog::LogArenaBuyTicket(ArenaUtils::PriceOfTicket().Amount(Currency::Ruby));
}
