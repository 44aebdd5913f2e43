/*
 * Reveals the contents of a chest and reports how the player left. The caller takes a new popup
 * from getInstance and calls ShowAnimReveal, which builds the cells, shows the popup and lets the
 * cells grow one after another. Both ways out end in CloseWith, which hands the choice to the
 * caller's callback.
 */
#include "shop/PopupChestOpen.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "engine/tween/Tween.h"
#include "engine/values/Case.h"
#include "framework/LanguageUtils.h"
#include "framework/SoundConfig.h"
#include "services/HMGameLog.h"
#include "shop/OfferRewards.h"

REFLECT_COMPONENT(PopupChestOpen, PopupBase, FIELDS(txtTitle, listItems, btnHolder, btnGotoChest),
                  METHODS(ClickClose, GoToChestClick))

static constexpr float kBetweenItems = 0.05f, kGrowSeconds = 0.2f;

PopupChestOpen* PopupChestOpen::getInstance() {
    return Singletons::CopyTemplate("Prefabs/UI/Chest/PopupChestOpen", "PopupChestOpen")
        ->GetComponent<PopupChestOpen>();
}

void PopupChestOpen::ShowAnimReveal(const Text& titleCode, const ChestResultData& result, Next onClose,
                                    int sortingOrder) {
    txtTitle->SetText(titleCode.empty() ? Text("") : ToUpper(LanguageUtils::GetLocalizeString(titleCode, "OPEN")));
    const auto save = DBHelper::GetGameData();
    // Without a save the level counts as 0, which normally keeps the way to the chests hidden.
    const int level = save ? save->level : 0;
    btnGotoChest->SetActive(result.HasChest() && !result.disableGoToChest &&
                            level >= DBHelper::GetConfigInt("go_to_chest_level", 7));
    actionNext = std::move(onClose);
    // The cells have to exist before ShowItems goes through the children of the list.
    OfferMgr::ShowChestResult(*listItems, result);
    GetComponentInChildren<Canvas>()->SetSortingOrder(sortingOrder);
    Show();
    ShowItems();
}

// In real time: rewards are also shown while the game stands still.
void PopupChestOpen::ShowItems() {
    float delay = 0;
    listItems->EachChild([&](Object& cell) {
        // Cells of an earlier content may still hang here until they are destroyed; they must not
        // take up a delay.
        if (cell.IsDying()) return;
        cell.SetLocalScale(0);
        // The cells start at 0, 0.05, 0.1 seconds and so on. Each takes 0.4 seconds, so neighbours
        // overlap.
        Tween::On(&cell).Delay(delay).Scale(1.3f, kGrowSeconds).Scale(1, kGrowSeconds).RealTime();
        delay += kBetweenItems;
    });
    SoundConfig::PlaySoundOpenChest();
}

void PopupChestOpen::GoToChestClick() {
    HMGameLog::LogButton("PopupChest", "Bc");
    CloseWith(OpenNextAction::GoToChest);
}

void PopupChestOpen::CloseWith(OpenNextAction choice) {
    // Taken out before the popup goes, because the callback must outlive it. A second click finds
    // nothing left to call.
    const Next next = std::exchange(actionNext, nullptr);
    RemovePopup();
    if (next) next(choice);
}
