#pragma once
#include "data/models/ChestResultData.h"
#include "engine/core/Async.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class ChestAnimation;
class ItemMaterial;

enum class OpenNextAction { None, GoToChest, ChangeItem };

// Reveals what the player got: a chest opens, and its contents pop in. Every use makes a new one, which ends when it
// closes. All of it runs in real time, for rewards are also shown while the game stands still.
class PopupChestOpen : public PopupBase {
    COMPONENT(PopupChestOpen)
public:
    using Next = std::function<void(OpenNextAction)>;
    using Again = std::function<void(const Text& chestType)>;
    static constexpr int kAmongDialogs = 100; // the sorting order at which what opens later lies on top

    Ref<ChestAnimation> chestAnimation;
    Ref<ItemMaterial> openAgainMaterial;

    static PopupChestOpen* getInstance();
    void ShowWithChestAnim(const Text& chestType, const Text& titleCode, const ChestResultData& result, Next onClose,
                           int sortingOrder);
    void ShowWithAgain(const Text& titleCode, const Text& chestType, int rubyPrice, Again onAgain,
                       const ChestResultData& result, Next onClose, int sortingOrder);
    // What came in no chest.
    void ShowAnimReveal(const Text& titleCode, const ChestResultData& result, Next onClose, int sortingOrder);
    static Completion<OpenNextAction> ShowAnimRevealAsync(const Text& titleCode, const ChestResultData& result,
                                                          int sortingOrder);

    void ClickClose();
    void OpenAgainClick();
    void GoToChestClick();
    void ClickChange() { CloseWith(OpenNextAction::ChangeItem); }

private:
    void ShowListItems(const Text& titleCode, const ChestResultData& result);
    void ShowItemAfterAnim();
    Routine DoClose();
    void CloseWith(OpenNextAction choice);

    Ref<Label> txtTitle, txtRewards;
    Ref<Object> listItems, btnHolder;
    Ref<Button> btnAgain, btnGotoChest, btnChange;
    Again ActionOpenAgain;
    Text chest_type;
    Next actionNext; // told once
    bool m_IsClosing = false;
};
