#pragma once
#include "data/records/FeatureConfig.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class WeeklyGiftItem;
struct GiftRun;

// The calendar of the week's gifts. The home's other greetings wait for its OnCloseWeeklyGift.
class PopupWeeklyGift : public SingletonPopup<PopupWeeklyGift> {
    COMPONENT(PopupWeeklyGift)
public:
    static constexpr char WEEKLY_GIFT_TYPE[] = "week";

    static bool CanShowWeeklyGift();
    static bool ShouldNotice();           // today's gift isn't claimed yet
    static bool CheckAndShow(bool force); // whether today's gift waits; forced, it also opens when that is claimed
    static void ShowDetail() { CheckAndShow(/*force*/ true); }

protected:
    void OnUpdate() override;

private:
    void UpdateItem(const GiftRun& run);
    void SetImgReceive(bool isClaimable);
    void ClickReceive() { Receive(/*isDoubled*/ false, Time::LocalNow()); }
    void ClickWatchAdX2();
    void Receive(bool isDoubled, const DateTime& askedAt);
    void OnCloseReward(bool gotoChest);
    void ClickHidePopup();

    Ref<Object> weeklyGiftHolder, btnWatchAd, m_LookClaimable, m_LookClaimed;
    Ref<WeeklyGiftItem> m_PrefabDay, itemDay7;
    Ref<Label> receiveText;
    DateTime m_NextDay;
};
