#pragma once
#include "data/records/FeatureConfig.h"
#include "engine/ui/UI.h"

class ItemReward;
struct GiftRun;

// A day of the gift's calendar. Tomorrow's counts down once today's is claimed.
class WeeklyGiftItem : public Component {
    COMPONENT(WeeklyGiftItem)
public:
    void SetUp(const DBDailyGift& gift, const GiftRun& run, const DateTime& nextDay);

private:
    void CountDown();

    Ref<ItemReward> itemReward;
    Ref<Object> bg_selected, check_received, bgTime, bg_lock;
    Ref<Label> txtDayIndex, txtCountDown;
    DateTime m_NextDay;
};
