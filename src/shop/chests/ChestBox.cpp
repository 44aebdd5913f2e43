/*
 * Draws a box from chestBoxItem and turns its clicks into calls of the actions. The owner fills in
 * chestBoxItem and the callbacks and calls UpdateUI after a change of the item. Clicks reach the
 * callbacks through Tell, which adds the kind of chest; without an item or a callback they do
 * nothing.
 */
#include "shop/chests/ChestBox.h"

#include "economy/chests/ChestCosts.h"
#include "engine/values/Case.h"
#include "framework/text/LanguageUtils.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/widgets/PriceLabel.h"
#include "shop/chests/FreeChestControl.h"

REFLECT_COMPONENT(ChestBox, Component,
                  FIELDS(txtChestName, txtCount, txtDesc, m_TxtStock, txtPriceRuby1, txtPriceRuby10, chestAnimation,
                         chestHighlight, txtLengendary, layoutHaveChest, layoutFreeChest, btnOpenOne, btnOpenAll,
                         freeChestControl),
                  METHODS(OnClickOpenBoxDetail, ClickOpenOne, ClickOpenAll, ClickOpenOneRuby, ClickOpenTenRuby,
                          ClickOpenFree, ClickOpenAds))

Text ChestBox::NameOf(const Text& kind) {
    // The kind doubles as the fallback, so "wood" without a translation reads "WOOD".
    return ToUpper(LanguageUtils::GetLocalizeString("chest_name_" + kind, kind));
}

bool ChestBox::canOpenChest(const ChestBoxItem& box) {
    return FreeChestControl::canOpenFreeChest(box) ||
           (box.chestType == "wood" && FreeChestControl::canOpenAdsChest(box));
}

void ChestBox::UpdateUI() {
    if (!chestBoxItem) return;
    const ChestBoxItem& box = *chestBoxItem;
    txtChestName->SetText(NameOf(box.chestType));
    txtCount->SetText(std::to_string(box.ChestCount()));
    chestAnimation->ShowAnim(box.chestType);
    chestHighlight->SetActive(box.chestType == "shard");
    // Just one of the two layouts is visible: that of the owned chests from one chest on, the
    // other at none.
    layoutHaveChest->SetActive(box.ChestCount() > 0);
    layoutFreeChest->SetActive(box.ChestCount() == 0);
    m_TxtStock->SetText(LanguageUtils::GetLocalizeShort(FreeChestControl::canOpenFreeChest(box) ? "A free one waits"
                                                                                                : "None in stock"));
    // The control is given its labels before SetChestTime, so that it has them when it works on
    // the box.
    freeChestControl->txtChestCount = txtCount;
    freeChestControl->txtLengendary = txtLengendary;
    freeChestControl->SetChestTime(box);
    btnOpenOne->GetObject()->SetName("btnOpenOne" + box.chestType); // tutorials point at them by name
    btnOpenAll->GetObject()->SetName("btnOpenAll" + box.chestType);
    // Without a configuration the description and the prices stay as they were drawn before.
    if (!box.chestConfig) return;
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(box.chestConfig->desc));
    PriceLabel::Show(*txtPriceRuby1, PriceOfChests(*box.chestConfig, 1));
    PriceLabel::Show(*txtPriceRuby10, PriceOfChests(*box.chestConfig, 10));
}

// An action draws the box anew, so it is handed copies.
void ChestBox::Tell(const ChestBoxActions::OfKind& action) const {
    // If the callback replaces chestBoxItem or actions, references into them would dangle in the
    // middle of the call. Hence the copy of the function and the temporary Text.
    if (const auto call = action; call && chestBoxItem) call(Text(chestBoxItem->chestType));
}

void ChestBox::ClickOpenOne() {
    // The callback is checked here because Tell would only see the lambda below, which is never
    // empty. The count protects the access to the first chest.
    if (!chestBoxItem || chestBoxItem->ChestCount() == 0 || !actions.ActionOpenOne) return;
    Tell([open = actions.ActionOpenOne, uid = chestBoxItem->listChest[0]->uid](const Text& kind) { open(kind, uid); });
}

void ChestBox::ClickOpenAll() {
    if (!chestBoxItem || chestBoxItem->ChestCount() == 0 || !actions.ActionOpenAll) return;
    // The ids are gathered before the call, so the callback doesn't depend on the item still being
    // there.
    auto uids = List<Text>::Empty();
    for (const auto& chest : chestBoxItem->listChest) uids.Add(chest->uid);
    Tell([open = actions.ActionOpenAll, uids](const Text& kind) { open(kind, uids); });
}
