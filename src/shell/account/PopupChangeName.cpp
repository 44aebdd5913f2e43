/*
 * Asks for a new name and sends it to the backend. Show fills in the present name and the price,
 * the button or a submit of the field leads to OnClickUpdate, and OnAnswer refreshes the header,
 * tells the caller and closes the popup.
 */
#include "shell/account/PopupChangeName.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/GiftOperations.h"
#include "data/facade/Account.h"
#include "data/state/PlayerToken.h"
#include "economy/profile/NamePrice.h"
#include "shell/header/UIHeader.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(PopupChangeName, PopupBase, FIELDS(txtName, txtRuby), METHODS(OnClickUpdate))

void PopupChangeName::Show(std::function<void()> onNameChange) {
    const auto player = DBHelper::GetPlayer();
    txtName->SetText(player ? player->username : Text(""));
    // Needs a save to work out the price, whereas a missing player just gives an empty name.
    PriceLabel::Show(*txtRuby, PriceOfNewName(*DBHelper::GetGameData()));
    _onNameChange = std::move(onNameChange);
    Show();
    txtName->SetSubmit(this, [this](const Text&) { OnClickUpdate(); });
    txtName->Focus();
}

void PopupChangeName::OnClickUpdate() {
    // An empty field sends nothing and leaves the popup open.
    if (txtName->GetText().empty()) return;
    if (APIHelper::GetPlayerToken().empty()) { // the operation would never answer
        OnAnswer();
        return ErrorMgr::ShowError(nullptr);
    }
    APIHelper::ChangeName(txtName->GetText(),
                          WhenDone(this, [](const auto&) {}).Behind("Saving...").First(&PopupChangeName::OnAnswer));
}

void PopupChangeName::OnAnswer() {
    UIHeader::getInstance()->UpdateUI();
    if (_onNameChange) _onNameChange();
    Hide();
}
