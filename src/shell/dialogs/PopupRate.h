#pragma once
#include "framework/dialogs/SingletonPopup.h"
#include "shell/cards/Star.h"

// Asks for a rating after chosen missions: five stars lead to the store, fewer to a mail to the makers.
class PopupRate : public SingletonPopup<PopupRate> {
    COMPONENT(PopupRate)
public:
    static bool CheckShowRate(const Text& trigger); // "mission_1_6_normal"
    static Text GetStoreURL();                      // empty when this build is in no store
    static Text MyEscapeURL(const Text& text);
    static void SendEmail();

    void ShowRate(std::function<void()> onClose);
    void ClickRate();
    void HideRate() { RemovePopup(); }
    void RemovePopup() override;

private:
    void RequestReview();
    void LaunchReview(const Text& ticket);
    void OpenStore();
    Routine RemoveSoon();

    Ref<Star> star;
    std::function<void()> OnCloseAction;
};
