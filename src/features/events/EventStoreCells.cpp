/*
 * Fills the store's cells from a good and the saved game. The base cell sets the name, picture and
 * token bar, and both derived cells call it first and then add their own buttons. The update is
 * virtual, so a panel can fill either kind through a base pointer. The cell keeps the row it was
 * filled with and its click handlers pass that row on, so it must be filled before it can be
 * tapped.
 */
#include "features/events/EventStoreCells.h"

#include "economy/tasks/EventUtils.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "shell/cards/ItemReward.h"
#include "shell/widgets/FillBar.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(EventStoreCell, Component, FIELDS(fillBar, iconStore, iconToken, txtName),
                  METHODS(OnClick, ClickInfo))
REFLECT_COMPONENT(EventStoreInfo, EventStoreCell, FIELDS(txtBuy, btnBuy), METHODS())
REFLECT_COMPONENT(EventStoreSpecial, EventStoreCell, FIELDS(txtDesc, btnInfo, btnBuy, itemReward), METHODS())

using LanguageUtils::GetLocalizeShort;

void EventStoreCell::UpdateStore(const Row<DBEventStore>& good, const DBGameData& gameData) {
    m_Good = good;
    txtName->SetText(GetLocalizeShort("event_store_" + good->name_code));
    GameUtils::LoadEventShopImage(iconStore->GetObject(), good->name_code);
    const auto price = EventUtils::PriceOf(*good);
    // Without a price the token icon and the bar keep what they showed before, while a derived
    // cell still goes on with its own part.
    if (!price) return;
    iconToken->SetPicture(GameUtils::LoadTokenSprite(price->token));
    fillBar->SetValue(gameData.GetTokenCount(price->token), price->amount);
}

void EventStoreInfo::UpdateStore(const Row<DBEventStore>& good, const DBGameData& gameData) {
    EventStoreCell::UpdateStore(good, gameData);
    const Text ownWords = "event_buy_name_" + good->name_code;
    // A good can have its own words for the button. Those that have none share the general
    // caption.
    const Text words =
        LanguageUtils::CheckExist(ownWords) ? GetLocalizeShort(ownWords) : LanguageUtils::Caption("open");
    const int count = EventUtils::AffordableCount(*good, gameData);
    // A count of 3 adds " x 3" to the words. At 0 the words stand alone and the button is
    // disabled.
    txtBuy->SetText(words + (count > 0 ? " x " + std::to_string(count) : ""));
    btnBuy->SetInteractable(count > 0);
}

void EventStoreSpecial::UpdateStore(const Row<DBEventStore>& good, const DBGameData& gameData) {
    EventStoreCell::UpdateStore(good, gameData);
    const bool canBuy = EventUtils::CanBuy(*good, gameData);
    txtDesc->SetText(GetLocalizeShort("event_store_subtitle_" + good->name_code));
    MyUtils::ShowNoticeOnObject(GetObject(), canBuy);
    btnInfo->SetActive(!canBuy);
    btnBuy->SetInteractable(canBuy);
    // Just the first reward is shown, and a good without rewards leaves the item as it is.
    if (!good->rewards.empty()) OfferMgr::ShowOneItem(good->rewards[0], itemReward.Get());
}
