#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

struct BaseRewardData;

namespace HomeUtils {
bool CanShowBtnRuby(); // the free rubies are due
}

// Rubies for a video, once in a while.
class PopupHomeAdsRuby : public SingletonPopup<PopupHomeAdsRuby> {
    COMPONENT(PopupHomeAdsRuby)
public:
    void Show() override;

private:
    void ClickWatch();
    static void WatchAdResult(bool isEarned, int ruby);
    static void ShowClaimed(const BaseRewardData& reward);

    Ref<Label> txtRuby;
    int rubyCanClaim = 0;
};
