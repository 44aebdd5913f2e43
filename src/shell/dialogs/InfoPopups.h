#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

struct PlayerMedalModel;

// A text alone.
class PopupSmallInfo : public SingletonPopup<PopupSmallInfo> {
    COMPONENT(PopupSmallInfo)
public:
    using PopupBase::Show;
    void Show(const Text& text);

private:
    Ref<Label> txtDesc;
};

// A text under a title.
class PopupLevelInfo : public SingletonPopup<PopupLevelInfo> {
    COMPONENT(PopupLevelInfo)
public:
    using PopupBase::Show;
    void Show(const Text& title, const Text& description);

private:
    Ref<Label> txtTitle, txtDesc;
};

// What earns a medal that is still locked.
class PopupMedalInfo : public SingletonPopup<PopupMedalInfo> {
    COMPONENT(PopupMedalInfo)
public:
    Ref<Image> imgMedal;

    using PopupBase::Show;
    void Show(const PlayerMedalModel& medal);

private:
    Ref<Label> txtName, txtDesc;
};
