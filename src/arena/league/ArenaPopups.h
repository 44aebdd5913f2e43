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
    using PopupBase::Show;
    void Show(int board);

private:
    Ref<Image> iconLeague;
    Ref<Label> txtTitle, txtSubTitle, txtDesc;
};

// Sells a ticket to a player who has none left.
class PopupArenaTicket : public SingletonPopup<PopupArenaTicket> {
    COMPONENT(PopupArenaTicket)
public:
    void Show() override;

private:
    void SetPrice();
    void BuyTicket();
    void ShowBought();

    Ref<Label> txtPrice;
};
