#include "arena/market/SceneArenaShop.h"

#include "arena/market/ArenaShopItem.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/ArenaOperations.h"
#include "data/facade/Account.h"
#include "economy/arena/ArenaShopUtils.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/daily/DailyMissionUtils.h"
#include "engine/ui/pointer/QuickPresses.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/TextUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/rewards/RewardShower.h"
#include "shell/widgets/PriceLabel.h"
#include "shop/store/PopupShop.h"

REFLECT_COMPONENT(ArenaTokenInfo, Component, FIELDS(txtArenaToken, txtRuby, txtGold, goldHolder, arenaTokenHolder),
                  METHODS(ClickRuby, ClickGold))
REFLECT_COMPONENT(SceneArenaShop, Component,
                  FIELDS(shopHolder, m_PrefabArenaShopItem, txtTimeReset, txtResetPrice, arenaTokenInfo),
                  METHODS(OnUpdateMoney, OnShopClose, OnBuyMoreGold, ClickReset))

using ArenaShopUtils::MARKET_ARENA;
using ArenaShopUtils::MARKET_BLACK;

void ArenaTokenInfo::UpdateUI() {
    const auto save = DBHelper::GetGameData();
    if (!save) return;
    txtRuby->SetText(AbbrevationUtils::AbbreviateNumber(static_cast<float>(save->ruby)));
    txtGold->SetText(AbbrevationUtils::AbbreviateNumber(static_cast<float>(save->gold)));
    txtArenaToken->SetText(AbbrevationUtils::AbbreviateNumber(static_cast<float>(ArenaUtils::MyArena()->token)));
}

void ArenaTokenInfo::ShowShopType(const Text& market) {
    if (market != MARKET_ARENA && market != MARKET_BLACK) return;
    arenaTokenHolder->SetActive(market == MARKET_ARENA);
    goldHolder->SetActive(market == MARKET_BLACK);
}

void ArenaTokenInfo::ClickRuby() { PopupShop::Show(ShopTab::Ruby); }
void ArenaTokenInfo::ClickGold() { PopupShop::Show(ShopTab::Gold); }

void SceneArenaShop::OnEnable() {
    for (const char* notice : {GameEvent::EVENT_SHOP_CLOSE, GameEvent::EVENT_BUY_MORE_GOLD, GameEvent::UPDATE_MONEY})
        Notifications::Observe(this, notice);
}
void SceneArenaShop::OnDisable() { Notifications::Leave(this); }

void SceneArenaShop::Open(const Text& market) {
    MARKET_TYPE = market;
    LoadShop();
    CancelCalls();
    UpdateTimeReset();
    PriceLabel::Show(*txtResetPrice, ArenaShopUtils::PriceOfNewStock(market));
    arenaTokenInfo->UpdateUI();
    arenaTokenInfo->ShowShopType(market);
}

void SceneArenaShop::LoadShop() {
    m_ShownFrame = ArenaShopUtils::CurrentFrame(MARKET_TYPE).key;
    MyUtils::RemoveAllChildrenObject(*shopHolder);
    for (const auto& item : ArenaShopUtils::GetListShopItems(MARKET_TYPE)) {
        ArenaShopItem* cell = MyUtils::AddCell(m_PrefabArenaShopItem, *shopHolder);
        cell->SetItem(item);
        cell->ClickBuyAction = std::bind_front(&SceneArenaShop::ClickBuy, this);
    }
}

void SceneArenaShop::UpdateTimeReset() {
    const TimeFrame frame = ArenaShopUtils::CurrentFrame(MARKET_TYPE);
    if (frame.key != m_ShownFrame) LoadShop();
    txtTimeReset->SetText(MyUtils::FormatTimeMinutes(ToInt((frame.end - Time::UtcNow()) / 60)));
    CallLater(&SceneArenaShop::UpdateTimeReset, 1);
}

void SceneArenaShop::ClickBuy(const Row<DBArenaShopGenerateItem>& item) {
    HMGameLog::LogArenaShopClickItem(item->item_id, item->item_type, item->id);
    if (item->status > 0)
        return PopupMessage::Show(LanguageUtils::GetLocalizeString("arena_shop_buy_one", "You can only buy one time!"),
                                  LanguageUtils::Caption("notice"));
    const auto show = [this, item](const V2_ArenaShopResponse& answer) { ShowBought(*item, answer.data); };
    const auto explain = [](const BaseResponse* refusal) {
        ErrorMgr::ShowError(refusal, nullptr, nullptr, /*showReward*/ true);
    };
    APIHelper::BuyShopArena(item, WhenDone(this, show).OnRefused(explain));
}

void SceneArenaShop::ShowBought(const DBArenaShopGenerateItem& item, const BuyArenaShopData& bought) {
    HMGameLog::LogBuyShopArena(item.item_id, item.item_type, item.id, item.price, item.shop_id);
    Notifications::Post(GameEvent::UPDATE_MONEY);
    RewardShower(bought).ShowReward([](bool /*gotoChest*/) {});
    LoadShop();
    if (MARKET_TYPE == MARKET_BLACK) DailyMissionUtils::RecordPurchaseBlackMarket();
}

void SceneArenaShop::ClickReset() {
    const auto show = [this](const V2_ArenaShopResetResponse&) {
        HMGameLog::LogResetShop();
        Notifications::Post(GameEvent::UPDATE_MONEY);
        LoadShop();
        QuickPresses::Renew();
    };
    APIHelper::ResetArenaShop(MARKET_TYPE, WhenDone(this, show));
}
