#pragma once
#include "data/records/Rewards.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Asks whether the player would watch a video for a bonus. For its first moment it can't be closed.
class PopupWatchAdReward : public SingletonPopup<PopupWatchAdReward> {
    COMPONENT(PopupWatchAdReward)
public:
    using Next = std::function<void(bool isWatched)>;

    using PopupBase::Show;
    void Show(const Text& place, const OfferData& bonus, Next next);
    void Hide() override { RemovePopup(); }

protected:
    void OnPointerClick(const PointerEvent& e) override;

private:
    Routine EnableClose();
    void ClickAd();
    void ClickHide() { Answer(false); }
    void ClickOutside();
    void Answer(bool isWatched);

    Ref<Object> listRewardHolder, buttonX;
    Ref<UIRect> m_Panel;
    Text location;
    Next m_Next; // told once
};
