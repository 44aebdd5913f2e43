#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// A league goes by the number of its board, from 0.
namespace League {
Text Title(int board); // in capitals
PictureRef Icon(int board);
}

// Tells of a league that isn't the player's.
class PopupArenaLeague : public SingletonPopup<PopupArenaLeague> {
    COMPONENT(PopupArenaLeague)
public:
    Ref<Image> iconLeague;
    Ref<Label> txtTitle, txtSubTitle, txtDesc;

    using PopupBase::Show;
    void Show(int board);
};

// Sells a ticket to a player who has none left.
class PopupArenaTicket : public SingletonPopup<PopupArenaTicket> {
    COMPONENT(PopupArenaTicket)
public:
    Ref<Label> txtPrice;

    void Show() override;

private:
    void SetPrice();
    void BuyTicket();
    void ShowBought();
};
