#pragma once
#include "backend/api/BaseResponse.h"
#include "data/records/FeatureConfig.h"
#include "engine/ui/UI.h"

class EventStoreInfo;
class EventStoreSpecial;

// Where event tokens are spent. One tap buys as many as they pay for.
class PanelEventStore : public Component {
    COMPONENT(PanelEventStore)
public:
    void Show(bool isVisible) { SetActive(isVisible); }
    void UpdateStore();

private:
    void OnBuyStore(const Row<DBEventStore>& good);
    void ShowBought(const DBEventStore& good, int purchases, const BaseRewardData& reward);

    Ref<Object> listStoreHolder;
    Ref<EventStoreInfo> m_PrefabStore;
    Ref<EventStoreSpecial> m_PrefabSpecial;
    int buyCount = 0; // of ordinary goods, during this visit
};
