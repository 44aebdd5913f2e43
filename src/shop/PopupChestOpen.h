#pragma once
#include "data/models/ChestResultData.h"
#include "engine/ui/UI.h"
#include "framework/SingletonPopup.h"

enum class OpenNextAction { None, GoToChest, ChangeItem };

// Reveals what the player got. Every use makes a new one, which ends when it closes.
class PopupChestOpen : public PopupBase {
    COMPONENT(PopupChestOpen)
public:
    using Next = std::function<void(OpenNextAction)>;

    Ref<Label> txtTitle;
    Ref<Object> listItems, btnHolder;
    Ref<Button> btnGotoChest;

    static PopupChestOpen* getInstance();
    void ShowAnimReveal(const Text& titleCode, const ChestResultData& result, Next onClose, int sortingOrder);

    void ClickClose() { CloseWith(OpenNextAction::None); }
    void GoToChestClick();

private:
    void ShowItems();
    void CloseWith(OpenNextAction choice);

    Next actionNext; // told once
};
