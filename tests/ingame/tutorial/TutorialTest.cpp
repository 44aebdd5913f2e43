/*
 * Writes small tutorials into the database and plays them on a screen with a single button. A
 * trigger or ShowTutorial starts one, its speak steps go through the dialog and its click steps
 * through the mask over the target, and the finger answers them. The tests run the world between
 * steps, because popups need time to appear. They check what ends a tutorial, what may start it
 * again, and when its callbacks are called.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "engine/resources/Resources.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/tutorial/PopupTutorialDialog.h"
#include "framework/tutorial/PopupTutorialMask.h"
#include "framework/tutorial/TutorialMgr.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "ingame/mission/GuideText.h"
#include "support/RemoteValues.h"
#include "support/TakePicture.h"

namespace {

// A screen with one button, and tutorials made for it.
class Tutorials : public testing::Test {
protected:
    Tutorials() {
        // The database member is open by the time this body runs. Both tables are emptied so that
        // no shipped tutorial answers a trigger of the tests.
        DBHelper::ReplaceItems<DBTutorial>({});
        DBHelper::ReplaceItems<DBTutorialAction>({});
        MakeScreen("First", "btnPlay");
    }
    // Builds the screen in the scene's load callback, then tells the manager about the new scene,
    // so that a tutorial waiting for it can go on. The callback holds the bare pointer to the
    // name, so pass a literal. Every button made here counts into the same presses.
    void MakeScreen(const char* scene, const char* buttonName) {
        World::Get().LoadScene(scene, [this, buttonName] {
            Object* canvas = Object::Create("canvas");
            canvas->AddComponent<Canvas>();
            Object* object = Object::Create(buttonName, canvas);
            object->AddComponent<Image>();
            auto* button = object->AddComponent<Button>();
            button->SetClick(button, [this] { presses++; });
        });
        Run(0.1);
        TutorialMgr::UpdateScene();
    }
    static void Run(double seconds) { World::Get().Run(seconds); }

    // A speak step uses the text and a click step the target; what a step doesn't need stays
    // empty.
    struct Step {
        const char *action, *target, *text, *scene;
    };
    static void Write(int id, const char* name, const char* trigger, bool repeat, const std::vector<Step>& steps) {
        const auto tutorial = std::make_shared<DBTutorial>();
        tutorial->id = tutorial->tutorialId = id;
        tutorial->name_code = name;
        tutorial->trigger = trigger;
        tutorial->repeat = repeat;
        DBHelper::AddNewItem<DBTutorial>(tutorial);
        // Steps are numbered from ten times the tutorial's id: tutorial 1 gets 11, 12, 13 and so
        // on. Ten steps fit; an eleventh would be 21, the first step of tutorial 2.
        for (int number = id * 10; const Step& step : steps) {
            const auto action = std::make_shared<DBTutorialAction>();
            action->id = ++number;
            action->tutorial_ref_id = id;
            action->action = step.action;
            action->target_name = step.target;
            action->scene = step.scene;
            action->character = "Hank";
            action->languages = Map<Text, Text>{{"en", step.text}};
            DBHelper::AddNewItem<DBTutorialAction>(action);
        }
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    int presses = 0;
};

TEST_F(Tutorials, LeadThroughTheirStepsOnceForEachPlayer) {
    Write(1, "hello", "open_unlock_room_3", false,
          {{"speak", "", "One", ""}, {"speak", "", "Two", ""}, {"click", "btnPlay", "", ""}});
    // Written in another case than in the table, since triggers match regardless of case.
    EXPECT_TRUE(TutorialTrigger::Trigger("Open_Unlock_Room_3"));
    Run(0.1);
    EXPECT_EQ(Finger::TextOf("txtDialog"), "One");
    // The first page has nothing to go back to. Next, back and next again must therefore end on
    // the second page.
    EXPECT_FALSE(Finger::IsShown("btnBack"));
    Finger::Click("btnNext");
    Finger::Click("btnBack");
    Finger::Click("btnNext");
    EXPECT_EQ(Finger::TextOf("txtDialog"), "Two");
    Finger::Click("btnNext");
    Run(0.5);
    EXPECT_FALSE(Finger::IsShown("txtDialog"));
    TakePicture("tutorial-mask");
    // A tap beside the target is answered with a reminder and doesn't end the step. A click on
    // btnMask, which lies over the target, is passed on to the button itself.
    Finger::Tap({50, 50});
    EXPECT_TRUE(Finger::IsShown("Please follow the tutorial."));
    Finger::Click("btnMask");
    EXPECT_EQ(presses, 1);
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
    // Refused because the tutorial was written with repeat off and has been seen to its end.
    EXPECT_FALSE(TutorialTrigger::Trigger("open_unlock_room_3"));
}

TEST_F(Tutorials, MayLetThePlayerPressTheButtonItself) {
    Write(1, "hello", "hello", true, {{"speak", "", "One", ""}});
    TutorialMgr::ShowTutorial("hello");
    PopupTutorialDialog::getInstance()->Hide();
    // Shown by hand with false, the mask lets the finger through to btnPlay, while the other tests
    // click btnMask. Pressing the real button has to end the tutorial as well.
    PopupTutorialMask::getInstance()->ShowDelay("btnPlay", false);
    Run(0.5);
    Finger::Tap({50, 50});
    EXPECT_TRUE(TutorialMgr::IsShowingTutorial());
    Finger::Click("btnPlay");
    EXPECT_EQ(presses, 1);
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
}

TEST_F(Tutorials, TheSkipButtonComesInAPauseToo) {
    Write(1, "hello", "hello", true, {{"click", "btnPlay", "", ""}});
    TutorialMgr::ShowTutorial("hello");
    Time::SetScale(0);
    // These frames make 6 seconds while game time stands still, so the skip button can't be
    // waiting on game time.
    for (int i = 0; i < 60; i++) World::Get().Frame(0.1);
    Finger::Click("btnSkip");
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
    Time::SetScale(1);
}

TEST_F(Tutorials, GoOnInAnotherScene) {
    Write(1, "hello", "hello", true, {{"click", "btnPlay", "", "First"}, {"click", "btnShop", "", "Second"}});
    TutorialMgr::ShowTutorial("hello");
    Run(0.3);
    Finger::Click("btnMask");
    Run(0.5);
    // The first step is done but the next belongs to another scene, so the tutorial stays open and
    // waits instead of ending.
    EXPECT_TRUE(TutorialMgr::IsShowingTutorial());
    MakeScreen("Second", "btnShop");
    Run(0.3);
    Finger::Click("btnMask");
    // One press in each scene, since both buttons share the counter.
    EXPECT_EQ(presses, 2);
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
}

TEST_F(Tutorials, ThatCannotBeShownEndInsteadOfBlockingOthers) {
    // Three dead ends: an unknown action, a target that doesn't exist, and one that exists but is
    // switched off just below.
    const Step cases[] = {{"dance", "", "", ""}, {"click", "btnNowhere", "", ""}, {"click", "btnPlay", "", ""}};
    Object::Find("btnPlay")->SetActive(false);
    for (int id = 1; const Step& step : cases) {
        bool isFinished = false;
        const Text name = "broken" + std::to_string(id);
        // The id goes up only here, after the name was made from it, so tutorial 1 is called
        // broken1.
        Write(id++, name.c_str(), "", true, {step});
        // Even a tutorial that can't be shown reports a start. Its end comes through the callback
        // in a later frame, never from within this call.
        EXPECT_TRUE(TutorialMgr::ShowTutorial(
            name, nullptr, [&] { isFinished = true; }, true));
        EXPECT_FALSE(isFinished) << "before its caller knows of it";
        Run(0.5);
        EXPECT_TRUE(isFinished) << step.action;
        EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
    }
}

TEST_F(Tutorials, TrustNeitherThePlayersNameNorAPortraitsCode) {
    const auto player = std::make_shared<DBPlayer>();
    player->id = 1;
    player->username = "<size=99>Al";
    DBHelper::ReplaceItems<DBPlayer>({player});
    auto* dialog = PopupTutorialDialog::getInstance();
    dialog->Show("@player_name@!", true, "Hank", "Hank");
    // The markup in the name must come out as plain letters instead of changing the size of the
    // text.
    EXPECT_EQ(Finger::TextOf("txtDialog"), "<size=99>Al!");
    const auto portrait = dialog->imgCharacter->GetPicture();
    EXPECT_TRUE(portrait);
    dialog->ShowCharacter("../Character/Hank");
    // Hank's picture was there before, so this shows that a code leading out of the portrait
    // folder finds nothing and that the old portrait doesn't stay.
    EXPECT_FALSE(dialog->imgCharacter->GetPicture());
}

TEST_F(Tutorials, TheNextButtonMayTakeItsTimeInAPauseToo) {
    UseRemoteValues(R"({"time_tutorial_next": 3})");
    Time::SetScale(0);
    PopupTutorialDialog::getInstance()->Show("One", false, "Hank", "Hank");
    // 2.8 seconds are short of the 3 that are set and 3.2 are past them, although the time scale
    // is 0 throughout.
    Run(2.8);
    EXPECT_FALSE(Finger::IsShown("btnNext"));
    Run(0.4);
    EXPECT_TRUE(Finger::IsShown("btnNext"));
    Time::SetScale(1);
}

TEST_F(Tutorials, KeepTheirOwnCallbacks) {
    Write(1, "first", "", true, {{"speak", "", "One", ""}});
    Write(2, "second", "", true, {{"speak", "", "Two", ""}});
    std::string log;
    // Makes a callback that adds one letter, so that the log shows which callbacks ran and in
    // which order.
    const auto say = [&](const char* what) { return [&log, what] { log += what; }; };
    // The end of the first tutorial starts the second. As only one may show at a time, the manager
    // must have let go of the first, callbacks included, before it calls this.
    TutorialMgr::ShowTutorial(
        "first", say("a"), [&] { TutorialMgr::ShowTutorial("second", say("c"), say("d"), true); }, true);
    EXPECT_FALSE(TutorialMgr::ShowTutorial("second", say("x"), say("y"), true)) << "one at a time";
    EXPECT_EQ(log, "a");
    Run(0.1);
    Finger::Click("btnNext");
    // The c follows at once from the end of the first. The refused call has added neither x nor y.
    EXPECT_EQ(log, "ac");
    EXPECT_EQ(Finger::TextOf("txtDialog"), "Two");
    Run(0.5);
    Finger::Click("btnNext");
    EXPECT_EQ(log, "acd");
}

TEST_F(Tutorials, ANewGuideTextOutlivesTheOldOne) {
    // The old text would end at 0.5. The new one starts at 0.3 for 2 seconds, so it must still be
    // there at 1.8 and be gone at 3.8; the old one's end may not hide it.
    GuideText::getInstance()->showGuideText("old", 0.5f);
    Run(0.3);
    GuideText::getInstance()->showGuideText("new", 2);
    Run(1.5);
    EXPECT_TRUE(Finger::IsShown("new"));
    Run(2);
    EXPECT_FALSE(Finger::IsShown("new"));
}

TEST_F(Tutorials, TriggersOfMissionsNameTheirDifficulty) {
    Write(1, "hard", "start_mission_2_4_hard", true, {{"speak", "", "One", ""}});
    const auto mission = std::make_shared<MissionStoryModeModel>(2, 4);
    mission->m_ActId = 2;
    // At its first difficulty the mission's trigger lacks the ending _hard, so nothing matches.
    EXPECT_FALSE(TutorialTrigger::TriggerStartMission(mission));
    mission->m_Difficulty = MissionDifficulty::Hard;
    EXPECT_TRUE(TutorialTrigger::TriggerStartMission(mission));
}

TEST_F(Tutorials, AScreenExplainsItselfFromItsLevelOn) {
    using namespace TutorialTrigger;
    // The three screens differ only in the function and the start of the trigger's name, so one
    // loop covers them.
    const struct {
        const char* trigger;
        bool (*fire)(int);
    } cases[] = {{"survival_load_7", TriggerSurvivalLoadDone},
                 {"strike_load_7", TriggerStrikeLoadDone},
                 {"assignment_load_7", TriggerAssignmentLoadDone}};
    for (int id = 0; const auto& c : cases) {
        Write(++id, c.trigger, c.trigger, false, {{"speak", "", "One", ""}});
        // Level 6 is below the 7 in the trigger, and being refused must not mark the tutorial as
        // opened. Level 9 starts it, so the number is a lower limit and not an exact match.
        EXPECT_FALSE(c.fire(6) || IsTutorialOpened(c.trigger)) << c.trigger;
        EXPECT_TRUE(c.fire(9)) << c.trigger;
        TutorialMgr::Skip();
        // Skipping counts as having seen it, as repeat is off.
        EXPECT_FALSE(c.fire(9)) << c.trigger;
    }
}

TEST_F(Tutorials, EveryRoomThatWasBuiltHereGreetsItsFirstVisit) {
    // Room 6 gets a tutorial too, so that its refusal below can only come from its not having been
    // saved as unlocked here.
    for (const int room : {4, 5, 6})
        Write(room, std::to_string(room).c_str(), ("open_unlock_room_" + std::to_string(room)).c_str(), false,
              {{"speak", "", "One", ""}});
    for (const int room : {4, 5}) TutorialTrigger::SaveUnlockedRoom(room);
    for (const int room : {4, 5}) {
        EXPECT_TRUE(TutorialTrigger::TriggerUnlockRoom(room));
        TutorialMgr::Skip();
        EXPECT_FALSE(TutorialTrigger::TriggerUnlockRoom(room));
    }
    EXPECT_FALSE(TutorialTrigger::TriggerUnlockRoom(6)) << "built on another device";
}

}
