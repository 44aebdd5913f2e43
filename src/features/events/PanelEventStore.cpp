/*
 * Lists the goods of the event's store and buys them with tokens. A tap works out how many
 * purchases the tokens allow and sends them as one request. The answer then shows the rewards,
 * refreshes the header and the cells, and posts the change of tokens. The cells are built anew
 * each time, so nothing should hold on to one across an update.
 */
#include "features/events/PanelEventStore.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/TaskOperations.h"
#include "data/facade/Account.h"
#include "economy/tasks/EventUtils.h"
#include "features/events/EventStoreCells.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/dialogs/PopupImageInfo.h"
#include "shell/header/UIHeader.h"
#include "shell/rewards/RewardShower.h"
#include "shop/chests/PopupChest.h"
#include "shop/offers/OfferMgr.h"

REFLECT_COMPONENT(PanelEventStore, Component, FIELDS(listStoreHolder, m_PrefabStore, m_PrefabSpecial), METHODS())

static void ShowInfo(const Row<DBEventStore>& good) {
    PopupImageInfo::getInstance()->ShowEventStore(good->name_code,
                                                  LanguageUtils::Caption("event_store_" + good->name_code),
                                                  LanguageUtils::GetLocalizeShort("store_desc_" + good->name_code));
}

static void OnReward(bool gotoChest) {
    if (gotoChest) PopupChest::CheckShowPopup();
}

void PanelEventStore::UpdateStore() {
    const auto save = DBHelper::GetGameData();
    // Tested before the old cells are removed, so without a saved game the list stays as it was.
    if (!save) return;
    MyUtils::RemoveAllChildrenObject(*listStoreHolder);
    for (const auto& good : EventUtils::ListedGoods()) {
        using Prefab = Ref<EventStoreCell>;
        // Both prefabs are converted to the base type because the two branches of the conditional
        // must agree. The virtual UpdateStore below then fills the cell in the way of its own
        // kind.
        EventStoreCell* cell = MyUtils::AddCell(
            EventUtils::IsFeatured(*good) ? Prefab(m_PrefabSpecial.Get()) : Prefab(m_PrefabStore.Get()),
            *listStoreHolder);
        cell->UpdateStore(good, *save);
        cell->OnClickStore = [this](const Row<DBEventStore>& chosen) { OnBuyStore(chosen); };
        cell->OnClickInfo = ShowInfo;
    }
}

void PanelEventStore::OnBuyStore(const Row<DBEventStore>& good) {
    // Counted again at the tap, since the number on the button dates from the last update.
    const int purchases = EventUtils::AffordableCount(*good, *DBHelper::GetGameData());
    if (purchases <= 0) return;
    // The row and the number are copied. The cell may be gone when the answer comes, and the
    // tokens left by then would give another count.
    const auto show = [this, good, purchases](const auto& answer) { ShowBought(*good, purchases, answer.data); };
    APIHelper::EventBuyStore(good->storeId, purchases, WhenDone(this, show).Behind("Loading..."));
}

void PanelEventStore::ShowBought(const DBEventStore& good, int purchases, const BaseRewardData& reward) {
    RewardShower(reward).ShowReward(OnReward);
    UIHeader::getInstance()->ShowTokenInfo();
    // The tokens are spent, so the bars, counts and buttons of all the goods have to be worked out
    // again.
    UpdateStore();
    HMGameLog::LogEventBuyStore(good.storeId, purchases);
    Notifications::Post(GameEvent::EVENT_UPDATE_EVENT_TOKEN);
    // Counts requests and not pieces: a first tap that buys 3 passes 1. Featured goods don't move
    // the counter.
    if (!EventUtils::IsFeatured(good)) OfferMgr::TriggerEventOffer(++buyCount);
}
