/*
 * Draws one shop item and reports the clicks on it. SetShopItem stores the row and starts a
 * repeating call; UpdateUI then draws the cell part by part, from name and amount to price and
 * claim button. The repeating call redraws the claim button alone, as its waiting time is what
 * changes while the cell is on show. Clicks go to the callbacks the shop has set, together with
 * the row.
 */
#include "shop/store/ShopItem.h"

#include "data/records/Kinds.h"
#include "economy/shop/ShopUtils.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/TextUtils.h"
#include "services/ads/ButtonAds.h"
#include "shell/dialogs/InfoPopups.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/widgets/AnimWidgets.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(ShopItem, Component,
                  FIELDS(txtQuantity, txtSale, txtLabel, txtName, txtPrice, txtFree, txtAds, txtX2Bonus, saleHolder,
                         labelX2, iconInfo, pack_x3, header, m_Chests, labelHolder, imgThumb, imgBg, imgLight, imgUnit,
                         imgItemType, buttonBuy, buttonFree, btnAds, greenColor, g2Color),
                  METHODS(UpdateTime, OnClickBuy, OnClickFree, OnClickAds, ClickInfo))

namespace {

constexpr float kBetweenUpdates = 60;

// Whether a free item can be taken, and what its button says.
std::pair<bool, Text> freeNowOrWait(const DBShopItem& item) {
    const int minutes = ShopUtils::MinutesUntilFree(item);
    if (minutes == 0) return {true, LanguageUtils::Caption("free")};
    // 135 minutes give "2h15m". Minutes aren't padded, so 65 give "1h5m".
    const Text wait = std::to_string(minutes / 60) + "h" + std::to_string(minutes % 60) + "m";
    return {false, LanguageUtils::Caption("shop_free_in") + " " + wait};
}

Text DescriptionOf(const DBShopItem& item) { return "shop_item_desc_" + std::to_string(item.itemId); }

// 2 and 5 give "2-5"; 3 and 3 give just "3".
Text RangeText(int least, int most) { return std::to_string(least) + (least < most ? "-" + std::to_string(most) : ""); }

void ShowIcon(ImageAnim& icon, const Text& name) { icon.LoadImages("icon_" + name, "Images/UI/icon_" + name); }

}

void ShopItem::SetShopItem(const Row<DBShopItem>& item) {
    dbShopItem = item;
    // A cell given a second item would otherwise run two chains of updates side by side.
    CancelCalls(&ShopItem::UpdateTime);
    CallLater(&ShopItem::UpdateTime, kBetweenUpdates);
}

void ShopItem::UpdateUI() {
    // The Show methods below read the row and its data unchecked and rely on this test.
    if (!dbShopItem || !dbShopItem->data) return;
    const bool isPack = dbShopItem->type == "pack";
    header->SetActive(!isPack);
    pack_x3->SetActive(isPack);
    iconInfo->SetActive(LanguageUtils::CheckExist(DescriptionOf(*dbShopItem)));
    txtName->SetText(LanguageUtils::Caption(dbShopItem->name));
    ShowSale();
    ShowAmount();
    ShowLabel();
    ShowPictures();
    ShowChests();
    ShowPrice();
    ShowClaimButton();
}

void ShopItem::ShowSale() {
    const ShopItemData& data = *dbShopItem->data;
    // The quantity includes the bonus. The upper bound keeps the divisor below from being zero or
    // negative.
    const bool isOnSale = data.bonus > 0 && data.bonus < data.quantity;
    saleHolder->SetActive(isOnSale);
    if (!isOnSale) return;
    // The bonus is measured against the amount without it: a quantity of 120 with a bonus of 20
    // gives 20 / 100 = 0.2.
    const float share = static_cast<float>(data.bonus) / static_cast<float>(data.quantity - data.bonus);
    txtSale->SetText("+" + DoubleValueRound::percentValue(FloatValueRound::roundValue(share, 2)));
}

void ShopItem::ShowAmount() {
    const bool isDoubled = ShopUtils::IsDoubled(*dbShopItem);
    const int plain = ShopUtils::QuantityOf(*dbShopItem);
    const List<int>& range = dbShopItem->data->quantity_range;
    // Shards with a range of two numbers show that range, so a doubled amount appears only in the
    // other case.
    if (range.size() == 2 && (dbShopItem->type == "shard" || dbShopItem->type == "shard_2"))
        txtQuantity->SetText(RangeText(range[0], range[1]));
    else
        txtQuantity->SetText(std::to_string(isDoubled ? AddHeld(plain, plain) : plain));
    // Names the plain amount, which is the part that doubling adds: with 50, the bracket starts
    // with 50.
    txtX2Bonus->SetText("(" + std::to_string(plain) + " " + LanguageUtils::GetLocalizeShort("X2 Bonus") + ")");
    txtX2Bonus->SetActive(isDoubled);
    labelX2->SetActive(isDoubled);
}

void ShopItem::ShowLabel() {
    const Text& label = dbShopItem->label;
    // The X2 label takes precedence, so an item's own label stays hidden while it is doubled.
    labelHolder->SetActive(!label.empty() && !ShopUtils::IsDoubled(*dbShopItem));
    if (label.empty()) return;
    // Other labels keep the colour the holder already has.
    if (label == "top_choice") labelHolder->SetColor(g2Color);
    if (label == "best_deal") labelHolder->SetColor(greenColor);
    txtLabel->SetText(LanguageUtils::Caption(label));
}

void ShopItem::ShowPictures() {
    const Text& sold = dbShopItem->data->item;
    if (sold == "gold" || sold == "ruby")
        imgItemType->ShowAnim(sold);
    else if (sold == "offer")
        ShowIcon(*imgItemType, ToLower(Text(EnumName(static_cast<HeroClass>(dbShopItem->data->offer_class)))));
    else
        ShowIcon(*imgItemType, sold);
    GameUtils::LoadShopItemBg(imgBg->GetObject(), *dbShopItem);
    GameUtils::LoadShopItemThumb(imgThumb->GetObject(), *dbShopItem);
    imgLight->SetColor(imgLight->m_Color.WithAlpha(dbShopItem->img_code == "bg_pack_yellow" ? 1 : 0.5f));
}

void ShopItem::ShowChests() {
    for (std::size_t i = 0; i < m_Chests.size(); i++) {
        const auto& packs = dbShopItem->data->offer_list;
        // Only the first pack of the offer is shown. With three chests in it, slots 0 to 2 are
        // filled and later ones hidden; an item without an offer hides them all.
        const bool isThere = !packs.empty() && i < packs[0].chests.size();
        m_Chests[i]->SetActive(isThere);
        if (isThere) m_Chests[i]->ShowAnim(packs[0].chests[i].chest_type);
    }
}

void ShopItem::ShowPrice() {
    // Hidden for free items, whose button comes from ShowClaimButton.
    buttonBuy->SetActive(!ShopUtils::IsFree(*dbShopItem));
    PriceLabel::Show(*txtPrice, ShopUtils::PriceOf(*dbShopItem));
    if (dbShopItem->data->price_unit == "token")
        imgUnit->LoadImages("shop_token", "Images/Shop/shop_token");
    else
        imgUnit->ShowAnim(dbShopItem->data->price_unit);
}

void ShopItem::ShowClaimButton() {
    const bool isFree = ShopUtils::IsFree(*dbShopItem), isForVideo = dbShopItem->data->watch_ads;
    // A free item shows one of the two buttons, a priced one neither.
    btnAds->SetActive(isFree && isForVideo);
    buttonFree->SetActive(isFree && !isForVideo);
    if (!isFree) return;
    const auto [isReady, caption] = freeNowOrWait(*dbShopItem);
    Button& claim = isForVideo ? *btnAds : *buttonFree;
    (isForVideo ? txtAds : txtFree)->SetText(caption);
    // An item that still has to wait keeps its button, with the remaining time on it, but can't be
    // pressed.
    claim.SetInteractable(isReady);
    MyUtils::ShowNoticeOnObject(claim.GetObject(), isReady);
    // ButtonAds has a say only once the wait is over.
    if (auto* video = claim.GetComponent<ButtonAds>(); video && isReady) video->UpdateUI();
}

void ShopItem::UpdateTime() {
    // Each call arranges the next, so the countdown goes on as long as the cell exists.
    CallLater(&ShopItem::UpdateTime, kBetweenUpdates);
    if (dbShopItem->data) ShowClaimButton();
}

void ShopItem::Tell(const Action& action) const {
    // A callback that was never set is simply skipped.
    if (action) action(dbShopItem);
}

void ShopItem::ClickInfo() {
    PopupLevelInfo::getInstance()->Show(LanguageUtils::Caption(dbShopItem->name),
                                        LanguageUtils::GetLocalizeShort(DescriptionOf(*dbShopItem)));
}
