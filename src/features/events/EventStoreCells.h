#pragma once
#include "data/records/FeatureConfig.h"
#include "data/records/PlayerAccount.h"
#include "engine/ui/UI.h"

class FillBar;
class ItemReward;

// What both kinds of goods in the event's store show: a name, a picture, and the tokens saved towards the price.
class EventStoreCell : public Component {
    COMPONENT(EventStoreCell)
public:
    Ref<Label> txtName;
    std::function<void(const Row<DBEventStore>&)> OnClickStore, OnClickInfo;

    virtual void UpdateStore(const Row<DBEventStore>& good, const DBGameData& gameData);

protected:
    Ref<FillBar> fillBar;
    Ref<Image> iconStore, iconToken;

private:
    void OnClick() { OnClickStore(m_Good); }
    void ClickInfo() { OnClickInfo(m_Good); }

    Row<DBEventStore> m_Good;
};

class EventStoreInfo : public EventStoreCell {
    COMPONENT(EventStoreInfo)
public:
    Ref<Label> txtBuy;
    Ref<Button> btnBuy;

    void UpdateStore(const Row<DBEventStore>& good, const DBGameData& gameData) override;
};

// A featured good, which shows what it gives.
class EventStoreSpecial : public EventStoreCell {
    COMPONENT(EventStoreSpecial)
public:
    Ref<Button> btnBuy;

    void UpdateStore(const Row<DBEventStore>& good, const DBGameData& gameData) override;

private:
    Ref<Label> txtDesc;
    Ref<Object> btnInfo;
    Ref<ItemReward> itemReward;
};
