/*
 * Fills the shop's tabs and runs purchases from the click to the reveal of what was bought.
 * OnStart selects the tab left in OPEN_TAB, and each selection goes through OnTabSelected, which
 * empties the grid and refills it. Item cells hand their clicks back to BuyItem, GetFreeItem or
 * GetAdsItem, which ask the backend. A successful answer refreshes money, grid and notices before
 * the reward is shown; unlocked heroes follow for single items, and the chests come last if the
 * player chose them. The shop may be closed while such a step is pending, so the later steps check
 * that it still exists.
 */
#include "shop/store/SceneShop.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ShopOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Shop.h"
#include "economy/shop/ShopUtils.h"
#include "engine/core/Make.h"
#include "engine/core/UnlessGone.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/PopupUnlockHero2.h"
#include "services/ads/AdMediationMgr.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/CountFXManager.h"
#include "shell/header/MoneyPanel.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shell/rewards/RewardShower.h"
#include "shell/widgets/ButtonTabHolder.h"
#include "shop/chests/PopupChest.h"
#include "shop/offers/OfferMgr.h"
#include "shop/offers/OfferView.h"
#include "shop/reveal/PopupChestOpen.h"
#include "shop/store/PopupShop.h"
#include "shop/store/ShopItem.h"

REFLECT_COMPONENT(SceneShop, MyScene,
                  FIELDS(tabHolder, btnResource, btnGolds, btnRubys, gridItemList, m_EmptyHint, m_PrefabShopItem,
                         m_PrefabShopOfferItem, moneyPanel, rectGold, rectRuby, rectEXP, rectStamina),
                  METHODS(OnEventBuyRuby, OnEventBuyGold))

namespace {

// Links a tab to the item type in the config and to its name in analytics. The type is not the
// tab's name: Resource lists "shard", while Gold lists "resource".
constexpr struct ItemTab {
    ShopTab tab;
    const char *itemType, *analyticsName;
} kItemTabs[] = {
    {ShopTab::Resource, "shard", "shard"}, {ShopTab::Gold, "resource", "resource"},
    {ShopTab::Ruby, "ruby", "ruby"},       {ShopTab::Royal_Boosters, "shard_2", "royal_boosters"},
    {ShopTab::Pack, "pack", "pack"},
};

// Gives null for a tab without an item type, such as Offer or the initial -1. The pointer leads
// into the static table, so nobody has to free it.
const ItemTab* FindItemTab(int tab) {
    const auto found = std::ranges::find(kItemTabs, static_cast<ShopTab>(tab), &ItemTab::tab);
    return found == std::end(kItemTabs) ? nullptr : found;
}

// Dialogs outlive their scene: the one whose price sent the player to the shop would lie over the next.
void CloseDialogs() {
    for (PopupBase* dialog : Object::FindAllOfType<PopupBase>()) dialog->RemovePopup();
}

void OnBackPress() {
    HMGameLog::LogScreen("Home", "SceneShop");
    SceneHome::ReturnFrom("shop");
}

ChestResultData ResultOf(const BuyItemData& bought) {
    BaseRewardData reward;
    reward.gold = bought.gold;
    reward.exp = bought.exp;
    reward.ruby = bought.ruby;
    reward.shop_token = bought.shop_token;
    reward.shard_inc = bought.shard_inc;
    for (const auto& shards : bought.shards)
        if (shards->count > 0) reward.shards.Add(shards);
    return RewardShower::GetChestResultData(reward);
}

}

// ---- opening

void SceneShop::OpenScene() {
    CloseDialogs();
    // Only the scene asks for the header. OnStart takes the flag and clears it, so a later shop
    // inside the dialog leaves the header of the screen below alone.
    UpdateUIHeader = true;
    SceneConfig::LoadScene(SceneConfig::SCENE_SHOP);
}

void SceneShop::OnEnable() {
    // Observed only while enabled; OnDisable leaves again, so a hidden shop doesn't switch tabs.
    Notifications::Observe(this, GameEvent::EVENT_BUY_RUBY);
    Notifications::Observe(this, GameEvent::EVENT_BUY_GOLD);
}
void SceneShop::OnDisable() { Notifications::Leave(this); }

void SceneShop::OnStart() {
    MyScene::OnStart();
    if (std::exchange(UpdateUIHeader, false)) ShowHeader();
    moneyPanel->ShowShopToken(true);
    moneyPanel->UpdateUI();
    // The handler has to be in place before the first click below, or the opening tab would stay
    // unfilled.
    tabHolder->OnTabSelected = [this](int tab) { OnTabSelected(tab); };
    tabHolder->OnClickTab(static_cast<int>(OPEN_TAB));
    if (OPEN_ONLY_ONE_TAB) tabHolder->HideOtherTab(static_cast<int>(OPEN_TAB));
    AdMediationMgr::CheckReloadRewardVideo();
    ReloadNotice();
    HMGameLog::LogShowShop();
    SetCountFxTargets();
}

void SceneShop::ShowHeader() {
    UIHeader* header = UIHeader::getInstance();
    header->ShowTitle(LanguageUtils::GetLocalizeShort("SHOP"));
    header->ShowBtnBack(OnBackPress);
    header->ShowArenaInfo(false); // no counters: the shop has its own
    header->Show();
}

void SceneShop::SetCountFxTargets() {
    using enum CountFXManager::CountType;
    CountFXManager* flights = CountFXManager::getInstance();
    // The manager is shared, so the shop that started last is the one whose counters the flights
    // head for.
    flights->SetTargetTransform(rectGold.Get(), Gold);
    flights->SetTargetTransform(rectRuby.Get(), Ruby);
    flights->SetTargetTransform(rectEXP.Get(), EXP);
    flights->SetTargetTransform(rectStamina.Get(), Stamina);
}

// ---- tabs

void SceneShop::SwitchTo(ShopTab tab) { tabHolder->OnClickTab(static_cast<int>(tab)); }

void SceneShop::OnTabSelected(int tab) {
    // A reload passes the current tab again, so the scroll position survives a purchase. Going
    // from 0 to 2 differs and scrolls back to the start, as does the first selection, which
    // replaces -1.
    const bool isAnother = std::exchange(currentTab, tab) != tab;
    MyUtils::RemoveAllChildrenObject(*gridItemList);
    if (isAnother) Need<ScrollView>(*gridItemList).ScrollTo(0);
    if (static_cast<ShopTab>(tab) == ShopTab::Offer) {
        LoadOfferShop();
        HMGameLog::LogShopTab("offer");
    } else if (const ItemTab* items = FindItemTab(tab)) {
        LoadItemsType(items->itemType);
        HMGameLog::LogShopTab(items->analyticsName);
    }
}

// Leaves out items without data, which lets BuyItem read item->data unchecked. Free items are left
// out too until the player's level allows them.
void SceneShop::LoadItemsType(const Text& type) {
    const bool showsFreeItems = ShopUtils::HasLevelForFreeItems();
    auto items = Rows<DBShopItem>::Empty();
    for (const auto& item : DBHelper::GetShopItemsByType(type))
        if (item->data && (showsFreeItems || !ShopUtils::IsFree(*item))) items.Add(item);
    ShowItems(items);
}

void SceneShop::ShowItems(const Rows<DBShopItem>& items) {
    m_EmptyHint->SetActive(items.empty());
    for (const auto& item : items) {
        ShopItem* cell = MyUtils::AddCell(m_PrefabShopItem, *gridItemList);
        cell->SetShopItem(item);
        // The callbacks are bound to this shop, whose grid holds the cells. UpdateUI comes last,
        // as it draws the item set above.
        cell->ClickBuyItem = std::bind_front(&SceneShop::BuyItem, this);
        cell->ClickFreeItem = std::bind_front(&SceneShop::GetFreeItem, this);
        cell->ClickAdsItem = std::bind_front(&SceneShop::GetAdsItem, this);
        cell->UpdateUI();
    }
}

// Without a save no offer can be judged, so the list stays empty and the hint is shown. Social
// offers are never listed here.
Rows<DBOffer> SceneShop::getListActiveOffers() {
    const auto save = DBHelper::GetGameData();
    const auto player = DBHelper::GetPlayer();
    auto offers = Rows<DBOffer>::Empty();
    for (const auto& offer : DBHelper::GetActiveOffers())
        if (save && !OfferMgr::IsSocial(*offer) && OfferMgr::CanShowOffer(*offer, save->level, player.get(), *save))
            offers.Add(offer);
    return offers;
}

void SceneShop::ShowOfferItems(const Rows<DBOffer>& offers) {
    m_EmptyHint->SetActive(offers.empty());
    for (const auto& offer : offers) MyUtils::AddCell(m_PrefabShopOfferItem, *gridItemList)->Show(offer);
}

void SceneShop::ReloadNotice() {
    for (const auto& button : {btnResource, btnGolds, btnRubys}) {
        // The lookup is used unchecked: these three buttons must carry a tabId found in kItemTabs.
        const auto items = DBHelper::GetShopItemsByType(FindItemTab(button->tabId)->itemType);
        MyUtils::ShowNoticeOnObject(button->GetObject(), ShopUtils::ShouldNotiShop(items));
    }
}

// ---- buying

void SceneShop::BuyItem(const Row<DBShopItem>& item) {
    SoundConfig::Buy();
    const ShopItemData& data = *item->data;
    // Only ruby and token prices are handled here; with another unit the click ends after the
    // sound, unlogged and without a request.
    if (data.price_unit != "ruby" && data.price_unit != "token") return;
    HMGameLog::LogShopRubyItem(item->itemId, item->type, data.price);
    // Tokens are tested first, so a bundle reaches BuyBundle only when its price is in rubies.
    if (data.price_unit == "token") return APIHelper::TokenBuyItem(item->itemId, WhenBought("Buy Item..."));
    if (data.item == "offer") return BuyBundle(item);
    APIHelper::RubyBuyItem(item->itemId, WhenBought("Buy Item..."));
}

// A bundle has its own request and answer type, so it goes through RewardShower and not through
// WhenBought. The choice of chests still ends in CheckGotoChest. Over a fight that choice is
// disabled, because it could lead to another scene.
void SceneShop::BuyBundle(const Row<DBShopItem>& item) {
    const auto present = [this, item](const V2_ShopOfferResponse& answer) {
        ShowSale();
        const RewardShower shower(answer.data, /*disableGoToChest*/ PopupShop::IsOverAFight());
        shower.ShowReward([shop = Ref(this)](bool wantsChests) {
            if (!shop) return;
            shop->gotoChest = wantsChests;
            shop->CheckGotoChest();
        });
    };
    APIHelper::BuyOffer(item->itemId, WhenDone(this, present).Behind("Buy Item..."));
}

void SceneShop::GetFreeItem(const Row<DBShopItem>& item) {
    // Asked again here because GetAdsItem also comes this way once the video is over.
    if (!ShopUtils::IsFree(*item)) return;
    SoundConfig::Buy();
    HMGameLog::LogShopFreeItem(item->itemId);
    APIHelper::GetFreeItem(item->itemId, WhenBought("Get Free Item..."));
}

void SceneShop::GetAdsItem(const Row<DBShopItem>& item) {
    SoundConfig::Buy();
    // Holds a checked reference and the row itself, because the shop can be closed during the
    // video. If it is still there, the usual free purchase runs; if not, the item is requested all
    // the same, so an earned reward isn't lost. That path only reveals the result: there is no
    // shop left to refresh or to go on to heroes and chests.
    const auto pay = [shop = Ref(this), item](bool isEarned) {
        if (!isEarned) return;
        if (shop) return shop->GetFreeItem(item);
        APIHelper::GetFreeItem(item->itemId, [](bool ok, int, const BuyItemResponse* answer) { // it was closed
            if (!ok) return ErrorMgr::ShowError(answer);
            PopupChestOpen::getInstance()->ShowAnimReveal("result", ResultOf(answer->data), nullptr,
                                                          PopupChestOpen::kAmongDialogs);
        });
    };
    AdUtils::ShowRewardedVideo("shop_item_ad", pay, {{"shop_item", json::Node(item->itemId)}});
}

// The common answer for ruby, token and free items: the sale is shown first, so that the shop
// under the reveal is already up to date.
ResponseCallback<BuyItemResponse> SceneShop::WhenBought(const Text& loadingMessage) {
    const auto present = [this](const BuyItemResponse& answer) {
        ShowSale();
        ShowResult(answer.data);
    };
    return WhenDone(this, present).Behind(loadingMessage);
}

void SceneShop::ShowSale() {
    Notifications::Post(GameEvent::UPDATE_MONEY);
    // Replaces the cells, including the one that was clicked, so no cell may be kept across this
    // call.
    ReloadShop();
    ReloadNotice();
}

void SceneShop::ShowResult(const BuyItemData& bought) {
    // Kept in a field because the reveal's callback brings only the player's choice, and the
    // heroes are needed after it.
    unlockHeros = bought.unlock_heros;
    const auto next = UnlessGone(this, &SceneShop::ShowUnlockHeros);
    PopupChestOpen::getInstance()->ShowAnimReveal("result", ResultOf(bought), next, PopupChestOpen::kAmongDialogs);
}

void SceneShop::ShowUnlockHeros(OpenNextAction choice) {
    // The choice is stored, since the hero dialog may come in between and its callback carries no
    // choice.
    gotoChest = choice == OpenNextAction::GoToChest;
    if (unlockHeros.empty()) return CheckGotoChest();
    const auto next = UnlessGone(this, &SceneShop::CheckGotoChest);
    PopupUnlockHero2::getInstance()->Show("unlock_hero", next, unlockHeros);
}

void SceneShop::CheckGotoChest() {
    // Taken and cleared at once, so one choice opens the chests one time and doesn't linger until
    // the next purchase.
    if (!std::exchange(gotoChest, false)) return;
    PopupShop::CloseIfOpen();
    // The shop dialog is closed in either case; the other dialogs go only when PopupChest isn't
    // wanted, as they would otherwise lie over what opens next.
    if (!PopupChest::IsWanted()) CloseDialogs();
    PopupChest::CheckShowPopup();
}
