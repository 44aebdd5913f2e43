/*
 * Opens the game's dialogs, toasts and loading overlays in a World, presses them through Finger or
 * the Escape key and lets time pass with world.Run. What was pressed is collected in the fixture's
 * text, so one comparison shows which actions ran, how often and in which order. Many tests set
 * the time scale to 0 first, to prove that a dialog also works while the game is paused. The
 * lengths passed to Run matter: they are chosen to fall before or after a dialog's own delays.
 */
#include <gtest/gtest.h>

#include "engine/core/Hooks.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/MyPopup.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/dialogs/PopupUpdate.h"
#include "framework/dialogs/Toast.h"
#include "framework/scenes/BackButton.h"
#include "framework/scenes/UITools.h"

namespace {

struct MessageDialogs : testing::Test {
    World world;
    std::string pressed;
    // The action keeps the pointer and not a copy of the text, so the text must outlive it, as
    // string literals do.
    PopupMessage::Action Press(const char* what) {
        return [this, what] { pressed += what; };
    }
};

TEST(Dialogs, HaveTheirTemplateWhereTheTableSays) {
    World world;
    for (const auto& dialog : Dialogs::All()) {
        if (dialog.name == std::string_view("PopupPurchaseBP")) continue; // nothing opens it
        const Object* original = Resources::LoadTemplate(dialog.TemplatePath());
        EXPECT_TRUE(original && original->Name() == dialog.name) << dialog.TemplatePath();
    }
    EXPECT_THROW(Dialogs::TemplatePath("PopupShopp"), std::logic_error);
}

TEST_F(MessageDialogs, AMessageAsksAndGoesAlsoInAPause) {
    Time::SetScale(0);
    PopupMessage::Show("All is lost.", "Error", "OK", Press("ok "));
    world.Run(0.5);
    // The title was given as "Error" and is shown in capitals.
    EXPECT_EQ(Finger::TextOf("m_LbTitle"), "ERROR");
    Finger::Click("OK");
    EXPECT_EQ(pressed, "ok ");
    world.Run(0.5);
    EXPECT_FALSE(PopupMessage::Existing());

    PopupMessage::Show2Btns("Stay?", "no", Press("no "), "yes", Press("yes "), /*disableHide*/ true);
    world.Run(0.5);
    EXPECT_FALSE(Finger::IsShown("m_LbTitle"));
    Finger::Click("yes");
    // With disableHide the first press leaves the dialog open, so the second button can still be
    // pressed and both words arrive.
    Finger::Click("no");
    world.Run(0.5);
    EXPECT_EQ(pressed, "ok yes no ");
    EXPECT_TRUE(Finger::IsShown("Stay?"));
}

TEST_F(MessageDialogs, AnAnswerMayAskTheNextQuestion) {
    // The second Show runs inside the first one's button action. The close that follows the press
    // must not take the new question away.
    PopupMessage::Show("One", "", "go on", [&] { PopupMessage::Show("Two", "", "done", Press("done ")); });
    world.Run(0.5);
    EXPECT_FALSE(Finger::IsShown("m_LbTitle"));
    Finger::Click("go on");
    world.Run(0.5);
    EXPECT_TRUE(Finger::IsShown("Two"));
    Finger::Click("done");
    world.Run(0.05); // it is closing
    // A second press during the closing must not run the action again: pressed holds "done " once
    // at the end.
    PopupMessage::getInstance()->OnClickMiddle();
    PopupMessage::Show("Three", "", "ok", nullptr);
    // One second is long enough for the interrupted close to finish, which would hide "Three" if
    // it were still going on.
    world.Run(1);
    EXPECT_TRUE(Finger::IsShown("Three"));
    EXPECT_EQ(pressed, "done ");
}

TEST_F(MessageDialogs, ANoticeStaysUntilItIsHidden) {
    PopupUpdate::Show("A new version is out.", "Update", "get it", Press("get "));
    world.Run(0.1);
    Finger::Click("get it");
    Finger::Click("get it");
    EXPECT_EQ(pressed, "get get ");
    const PopupUpdate* notice = PopupUpdate::getInstance();
    PopupUpdate::HidePopup();
    EXPECT_FALSE(Finger::IsShown("A new version is out."));
    // Hiding keeps the instance for the next use; only RemovePopup makes getInstance create
    // another.
    EXPECT_EQ(PopupUpdate::getInstance(), notice);
    PopupUpdate::getInstance()->RemovePopup();
    EXPECT_NE(PopupUpdate::getInstance(), notice);
}

TEST_F(MessageDialogs, TheLoadingPanelNeverStaysForEver) {
    MyPopup* popup = MyPopup::getInstance();
    popup->ShowPopupLoading("Fetching", false, 0);
    world.Run(9.8);
    EXPECT_TRUE(Finger::IsShown("Fetching"));
    popup->ShowPopupMsg("Title", "Fetched", Press("ok "));
    // The panel and the message share one MyPopup. This run ends 14.8 seconds after the panel was
    // opened.
    world.Run(5);
    EXPECT_TRUE(Finger::IsShown("Fetched")); // not closed on behalf of the panel before
    Finger::Click("m_BtnCenter");
    world.Run(0.1);
    EXPECT_FALSE(Finger::IsShown("Fetched"));
    popup->ShowFakeProgress("Faking", 1, true, Press("end "));
    world.Run(1.2);
    EXPECT_FALSE(Finger::IsShown("Faking"));
    EXPECT_EQ(pressed, "ok end ");
}

TEST_F(MessageDialogs, TheProgressRingFillsInsteadOfTurning) {
    MyPopup* popup = MyPopup::getInstance();
    popup->ShowPopupProgress("Fetching", /*autoHide*/ true, 2);
    popup->SetProgress(0.25f);
    world.Run(1);
    EXPECT_EQ(popup->m_ImgLoading->m_FillAmount, 0.25f);
    EXPECT_EQ(popup->m_ImgLoading->GetObject()->LocalRotation(), 0);
    // Together with the second before, this makes 2.2 seconds, just past the 2 after which the
    // panel hides itself.
    world.Run(1.2);
    EXPECT_FALSE(Finger::IsShown("Fetching"));
}

TEST_F(MessageDialogs, AToastInGameTimeWaitsOutAPause) {
    const Ref<Toast> toast = Toast::getInstance();
    Time::SetScale(0);
    // The routine is started directly because it counts game time: 3 seconds at scale 0 don't use
    // up its one second. showToast, in contrast, runs out during a pause as well.
    toast->StartRoutine(toast->showToastCOR("patient", 1));
    world.Run(3);
    EXPECT_TRUE(Finger::IsShown("patient"));
    Time::SetScale(1);
    world.Run(1.4);
    // The Ref turns empty once the toast is destroyed, so this checks that it is gone and not just
    // hidden.
    EXPECT_FALSE(toast);
}

TEST_F(MessageDialogs, TheLoadingOverlayBlocksAtOnceAndSpinsOnlyWhenItLasts) {
    Time::SetScale(0);
    const PopupLoading* overlay = PopupLoading::getInstance();
    PopupMessage::Show("Below the overlay", "", "OK");
    world.Run(1);
    // Whatever covers the message has to belong to the overlay; being covered by something else
    // doesn't count.
    const auto blocks = [&] {
        const Object* top = Finger::WhatCovers(*PopupMessage::getInstance()->GetObject());
        return top && top->IsBelow(*overlay->GetObject());
    };
    const auto spins = [&] { return overlay->m_Root->IsActiveInTree(); };

    PopupLoading::Show("one");
    world.Run(0.25);
    PopupLoading::Hide();
    world.Run(0.1);
    // Hide takes effect with a delay: after 0.1 seconds the overlay still blocks, after the 0.25
    // further down it doesn't.
    EXPECT_TRUE(blocks());
    PopupLoading::Show("two"); // in time: it never went
    world.Run(0.6);
    EXPECT_TRUE(blocks() && spins());
    EXPECT_EQ(overlay->m_LbMsg->GetText(), "two");
    PopupLoading::Hide();
    world.Run(0.25);
    EXPECT_FALSE(blocks() || spins());
}

TEST_F(MessageDialogs, ToastsShowEachForItsTime) {
    Time::SetScale(0);
    Toast::getInstance()->showToast("first", 1);
    world.Run(0.9);
    Toast::getInstance()->showToast("second", 1); // on the same one
    Toast::newInstance()->showToast("third", 0.5f);
    // The time is now 1.5. "second" began at 0.9 and lasts until 1.9, so the end of "first" at 1.0
    // must not close it. "third" was due at 1.4 and is still on its way out; it is gone at 1.8.
    world.Run(0.6);
    EXPECT_TRUE(Finger::IsShown("second"));
    EXPECT_TRUE(Finger::IsShown("third"));
    world.Run(0.3);
    EXPECT_TRUE(Finger::IsShown("second"));
    EXPECT_FALSE(Finger::IsShown("third"));
    world.Run(0.5);
    EXPECT_FALSE(Object::FindOfType<Toast>());
}

TEST_F(MessageDialogs, TheBackKeyPressesItsButtons) {
    PopupUpdate::Show("Leave?", "", "leave", Press("left "));
    PopupUpdate::getInstance()->m_BtnMiddle->GetObject()->AddComponent<Utils::BackButton>();
    world.Run(0.1);
    Input::FeedKey(Key::Escape, true);
    world.Run(0.1);
    EXPECT_EQ(pressed, "left ");
}

TEST_F(MessageDialogs, TheBackKeyWaitsWhileSomethingIsLoading) {
    UI::PushBackHandler(UI::CreateCanvas("screen", 0)->GetComponent<Canvas>(), Press("back "));
    const auto pressBack = [&] {
        // The key is also released, so that the next call counts as a new press.
        for (const bool isDown : {true, false}) {
            Input::FeedKey(Key::Escape, isDown);
            world.Run(0.1);
        }
    };
    PopupLoading::Show("Loading");
    pressBack();
    EXPECT_EQ(pressed, "");
    PopupLoading::Hide();
    // The overlay goes a moment after Hide, and until then the back key would still be held off.
    world.Run(0.3);
    pressBack();
    EXPECT_EQ(pressed, "back ");
}

TEST_F(MessageDialogs, AButtonGivesWayUnderTheFingerAlsoInAPause) {
    Time::SetScale(0);
    PopupUpdate::Show("Press it.", "", "press", nullptr);
    Object* button = PopupUpdate::getInstance()->m_BtnMiddle->GetObject();
    Component* tween = button->AddComponent<Utils::TweenButton>();
    // The hooks are called directly, so that the button can be looked at while it is held down.
    Hooks::PointerDown(*tween, {});
    world.Run(0.2);
    EXPECT_FLOAT_EQ(button->LocalScale().x, 0.9f);
    Hooks::PointerUp(*tween, {});
    world.Run(0.2);
    EXPECT_FLOAT_EQ(button->LocalScale().x, 1);
}

TEST(UITools, InsetsCountFromTheSafeArea) {
    World world;
    Object* panel = Object::Create("panel", UI::CreateCanvas("screen", 0));
    UIRect& rect = *panel->AddComponent<UIRect>();
    panel->AddComponent<MySafeAreaDetector>();
    RectTransformExtensions::SetLeft(rect, 10);
    RectTransformExtensions::SetRight(rect, 20);
    RectTransformExtensions::SetTop(rect, 30);
    RectTransformExtensions::SetBottom(rect, 40);
    world.Run(0.1);
    const Rect place = rect.CanvasRect();
    // The rectangle's y counts upwards from the bottom, so the inset of 40 at the bottom is its y
    // and the 30 at the top is taken off the canvas height.
    EXPECT_EQ(Vec2(place.x, place.y), Vec2(10, 40));
    EXPECT_EQ(Vec2(place.Right(), place.Top()), Screen::Canvas() - Vec2(20, 30));
}

TEST(UITools, CaptureTheWholeScreen) {
    World world;
    Vec2 size;
    ScreenCapture::getInstance()->CaptureScreen([&](const PictureRef& picture) { size = picture->Size(); });
    world.Run(0.1);
    // The picture is measured in the screen's pixels, not in canvas units. Without an answer, size
    // would keep its initial value.
    EXPECT_EQ(size, Screen::Pixels());
}

} // namespace
