#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

struct PlayerMedalModel;

// A text alone.
class PopupSmallInfo : public SingletonPopup<PopupSmallInfo> {
    COMPONENT(PopupSmallInfo)
public:
    Ref<Label> txtDesc;

    using PopupBase::Show;
    void Show(const Text& text);
};

// A text under a title.
class PopupLevelInfo : public SingletonPopup<PopupLevelInfo> {
    COMPONENT(PopupLevelInfo)
public:
    Ref<Label> txtTitle, txtDesc;

    using PopupBase::Show;
    void Show(const Text& title, const Text& description);
};

// What earns a medal that is still locked.
class PopupMedalInfo : public SingletonPopup<PopupMedalInfo> {
    COMPONENT(PopupMedalInfo)
public:
    Ref<Image> imgMedal;
    Ref<Label> txtName, txtDesc;

    using PopupBase::Show;
    void Show(const PlayerMedalModel& medal);
};
