/*
 * Shows one kind of chest together with what it can drop. Show stores the kind and the actions,
 * then ShowChest fills every part from the tables and the save. EVENT_UPDATE_CHEST repeats that
 * same drawing for the stored kind, so the dialog follows openings made while it is up.
 */
#include "shop/chests/PopupChestDetail.h"

#include "data/facade/Items.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"
#include "shell/dialogs/PopupImageInfo.h"
#include "shell/header/MoneyPanel.h"
#include "shop/chests/BasicSlotAdapter.h"
#include "shop/chests/ChestHeroShardDetail.h"
#include "shop/chests/ChestPremium.h"

REFLECT_COMPONENT(PopupChestDetail, PopupBase,
                  FIELDS(txtName, normalChest, premiumChest, heroShardDetail, slotItemAdapter, moneyPanel),
                  METHODS(ShowDetail, OnUpdateChest))

static bool CanDrop(const List<float>& rates, int index) {
    // An index outside the table counts as a rate of 0. With rates {0, 5}, index 1 can drop, while
    // 0, 2 and -1 can't.
    return index >= 0 && index < rates.Count() && rates[index] > 0;
}

void PopupChestDetail::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_UPDATE_CHEST); }
void PopupChestDetail::OnDisable() { Notifications::Leave(this); }

void PopupChestDetail::Show(const Text& kind, ChestBoxActions actions) {
    // An empty chestType marks a dialog that hasn't been shown yet, so this test must come before
    // the kind is stored.
    if (chestType.empty()) Show(); // an open one stays below what was opened since
    chestType = kind;
    normalChest->actions = std::move(actions);
    // Inside the details, the detail button opens the description of the chest instead of this
    // dialog again.
    normalChest->ClickOpenDetail = premiumChest->ClickOpenDetail = [this](const Text&) { ShowDetail(); };
    ShowChest();
}

void PopupChestDetail::ShowChest() {
    const bool isPremium = chestType == ChestPremium::kKind, isShard = chestType == "shard";
    chestConfig = DBHelper::GetChestConfigByType(chestType);
    txtName->SetText(ChestBox::NameOf(chestType));
    moneyPanel->UpdateUI();
    normalChest->SetActive(!isPremium);
    premiumChest->SetActive(isPremium);
    if (isPremium)
        premiumChest->ShowChestPremium();
    else
        ShowBox();
    heroShardDetail->SetActive(isShard);
    slotItemAdapter->SetActive(!isShard);
    if (!isShard) ShowListItems();
}

void PopupChestDetail::ShowBox() {
    // The box is found by its kind; if none matches, it keeps the item it had.
    for (const ChestBoxItem& box : DBHelper::GetListChestBox())
        if (box.chestType == chestType) normalChest->chestBoxItem = box;
    normalChest->UpdateUI();
    normalChest->chestHighlight->SetActive(false);
}

// Also what the player's level still keeps out of the chest.
void PopupChestDetail::ShowListItems() {
    constexpr int kWeaponSlot = 0;
    const ChestConfigData rates = chestConfig && chestConfig->data ? *chestConfig->data : ChestConfigData();
    std::vector<BasicSlotItemModel> rows;
    // Weapons all share slot 0 of gear_rate, so a rate of 0 there drops every weapon from the
    // list. The gear loop leaves that slot out.
    for (const auto& weapon : DBHelper::GetWeaponConfigs())
        if (weapon->special_type == 0 && CanDrop(rates.gear_rate, kWeaponSlot) &&
            CanDrop(rates.rarity_rate, weapon->rarity))
            rows.push_back({"weapon", weapon->weaponId, weapon->rarity});
    for (const auto& gear : DBHelper::GetGearConfigs())
        if (gear->slot != kWeaponSlot && CanDrop(rates.gear_rate, gear->slot) &&
            CanDrop(rates.rarity_rate, gear->rarity))
            rows.push_back({"gear", gear->gearId, gear->rarity});
    // Highest rarity first. The stable sort keeps weapons before gear of equal rarity, each in the
    // order of its table.
    std::ranges::stable_sort(rows, std::greater(), &BasicSlotItemModel::rarity);
    slotItemAdapter->SetItems(std::move(rows));
}

void PopupChestDetail::ShowDetail() {
    const Text description = chestConfig ? LanguageUtils::GetLocalizeShort(chestConfig->desc) : Text("");
    PopupImageInfo::getInstance()->ShowChest(chestType, ChestBox::NameOf(chestType), description);
}
