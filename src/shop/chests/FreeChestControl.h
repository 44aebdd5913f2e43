#pragma once
#include "data/facade/Chests.h"
#include "engine/ui/UI.h"

// The ways of a box to get one more chest: free, for a video or for rubies. Its countdowns move only when it is drawn.
class FreeChestControl : public Component {
    COMPONENT(FreeChestControl)
public:
    Ref<Label> txtChestCount; // these two are the box's
    Ref<Object> txtLengendary;

    static bool canOpenFreeChest(const ChestBoxItem& box);
    static bool canOpenAdsChest(const ChestBoxItem& box);
    static std::optional<Text> haveCountDown(const ChestBoxItem& box); // none: nothing to wait for
    static std::optional<Text> haveCountDownAds(const ChestBoxItem& box);

    void SetChestTime(const ChestBoxItem& box);

private:
    void ShowAdButton(const ChestBoxItem& box);

    Ref<Button> btnOpenFree, btnWatchAds;
    Ref<Button> btnOpenOne, btnOpenTen; // for rubies
    Ref<Label> txtTimeCountDown, txtOpenAdsCount;
};
