#pragma once
#include "data/models/HeroModel.h"
#include "framework/dialogs/SingletonPopup.h"

// A dialog on the way from a slot to an item in it. Each use makes a new one.
class PopupItemOption : public PopupBase {
    COMPONENT(PopupItemOption)
public:
    using Choice = std::function<void(const Shared<HeroModel>&, GearType, const Text& worn, const Text& chosen)>;

    std::function<void()> OnClosed;

    void Hide() override { RemovePopup(); }
    void RemovePopup() override;
};
