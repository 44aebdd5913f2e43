/*
 * Plays one tutorial at a time as a list of steps, each shown by a speech dialog or by a mask over
 * a button. A request takes the callbacks left in the module state, looks up the tutorial and its
 * steps, and keeps them in a shared Running record. The moves then shift the index and draw the
 * current step again. A tutorial ends in CloseTutorial, which marks it as seen for the player,
 * removes the popups and calls onFinish last.
 */
#include "framework/tutorial/TutorialMgr.h"

#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/facade/Texts.h"
#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/tutorial/PopupTutorialDialog.h"
#include "framework/tutorial/PopupTutorialMask.h"
#include "framework/tutorial/PopupTutorialMask2.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/MissionKeys.h"

namespace {

// Held by a shared pointer, so a function that copied the pointer can go on using the record after
// CloseTutorial has emptied the state. ShowTutorial refuses an empty list of steps, and Step()
// relies on that.
struct Running {
    Row<DBTutorial> tutorial;
    Rows<DBTutorialAction> steps;
    std::size_t index = 0;
    TutorialMgr::Action onFinish;

    const DBTutorialAction& Step() const { return *steps[index]; }
    // On the first step this gives that same step. TargetNull then compares a scene with itself
    // and takes the missing target as final.
    const DBTutorialAction& PreviousStep() const { return *steps[index > 0 ? index - 1 : 0]; }
    Text Id() const { return std::to_string(tutorial->tutorialId); }
};
struct Tutorials {
    std::shared_ptr<Running> running;
    TutorialMgr::Action onStart, onFinish; // of the next request
};
Tutorials& State() { return World::Get().Module<Tutorials>(); }

// Player 12 and "intro" give open_tutorial_12_intro, so players on one device don't share what was
// seen.
std::string Preference(int playerId, const Text& nameCode) {
    return "open_tutorial_" + std::to_string(playerId) + "_" + nameCode;
}
std::string Preference(const Text& nameCode) { return Preference(DBHelper::GetPlayerId(), nameCode); }

void ShowMask(const Running& now) {
    const DBTutorialAction& step = now.Step();
    // A step of this kind may be skipped even in a tutorial that otherwise can't be.
    const bool canSkip = now.tutorial->can_skip || step.action == "hightlight";
    PopupTutorialMask2::getInstance()->ShowDelay(step.target_name, canSkip, TutorialMgr::GetMessage(step));
    if (auto* dialog = PopupTutorialDialog::Existing()) dialog->Hide();
}
void ShowPopup(const Running& now) {
    const DBTutorialAction& step = now.Step();
    if (auto* mask = PopupTutorialMask2::Existing()) mask->Hide();
    PopupTutorialDialog::getInstance()->Show(TutorialMgr::GetMessage(step), now.tutorial->can_skip, step.character,
                                             step.character_name);
}

void ShowAction(const Running& now) {
    const Text& action = now.Step().action;
    if (action == "speak") return ShowPopup(now);
    if (action == "click" || action == "hightlight") return ShowMask(now);
    Log::Warning("The tutorial " + now.tutorial->name_code + " has an unknown step: " + action);
    // Not closed right here: ShowTutorial draws the first step before it calls onStart, and
    // onFinish would run ahead of it.
    TutorialMgr::SkipInNextFrame();
}

}

bool TutorialMgr::IsShowingTutorial() { return bool(State().running); }

void TutorialMgr::SetupCallback(Action onStart, Action onFinish) {
    State().onStart = std::move(onStart);
    State().onFinish = std::move(onFinish);
}

bool TutorialMgr::ShowTutorial(const Text& nameCode, Action onStart, Action onFinish, bool /*checkAction*/) {
    SetupCallback(std::move(onStart), std::move(onFinish));
    return ShowTutorial(nameCode);
}

bool TutorialMgr::ShowTutorial(const Text& nameCode) {
    // Both are taken before the checks, so a refused request drops them and they can't run for a
    // later tutorial.
    const Action onStart = std::exchange(State().onStart, nullptr);
    Action onFinish = std::exchange(State().onFinish, nullptr);
    if (IsShowingTutorial()) return false;
    const auto tutorial = DBHelper::GetTutorialByNameCode(nameCode);
    if (!tutorial) return false;
    const auto steps = DBHelper::GetTutorialActions(tutorial->tutorialId);
    if (steps.empty()) return false;

    const auto now = std::make_shared<Running>(Running{tutorial, steps, 0, std::move(onFinish)});
    // Must be set before the step is shown, since SkipInNextFrame remembers the tutorial it finds
    // in the state.
    State().running = now;
    ShowAction(*now);
    if (onStart) onStart();
    HMGameLog::LogTutorialStart(now->Id());
    Notifications::Post(GameConstants::GameEvent::EVENT_TURORIAL_START);
    return true;
}

Text TutorialMgr::GetMessage(const DBTutorialAction& step) {
    const Text language = GamePlayerPrefs::GetLocalize();
    // The player's language comes first, then English. An empty text counts as missing.
    for (const Text& code : {language, Text("en")})
        if (const Text* text = step.languages.Find(code); text && !text->empty()) return *text;
    return "";
}

int TutorialMgr::SecondsUntilSkip(bool canSkip) {
    return canSkip ? 0 : GetRemoteConfigInt(MyFirebase::TIME_TUTORIAL_SKIP);
}

// ---- moves

void TutorialMgr::NextAction() {
    const auto now = State().running;
    if (!now) return;
    // With three steps the index goes 0, 1, 2. At 2 the test 3 < 3 fails and the tutorial is
    // complete.
    if (now->index + 1 < now->steps.size()) {
        now->index++;
        return ShowAction(*now);
    }
    HMGameLog::LogTutorialComplete(now->Id());
    CloseTutorial();
}

bool TutorialMgr::CanBackText() {
    // Just the step directly before counts: after a click there is no way back, even if something
    // was said earlier.
    const auto now = State().running;
    return now && now->index > 0 && now->PreviousStep().action == "speak";
}
void TutorialMgr::BackAction() {
    if (!CanBackText()) return;
    const auto now = State().running;
    now->index--;
    ShowAction(*now);
}

void TutorialMgr::Skip() {
    if (const auto now = State().running) HMGameLog::LogTutorialSkip(now->Id());
    CloseTutorial();
}

void TutorialMgr::TargetNull() {
    const auto now = State().running;
    if (!now || now->PreviousStep().scene != now->Step().scene) return; // it is on a screen that is still to come
    Log::Warning("The tutorial " + now->tutorial->name_code + " can't point at " + now->Step().target_name);
    SkipInNextFrame();
}

// Whoever asked for the tutorial hears of its start first.
void TutorialMgr::SkipInNextFrame() {
    // If the tutorial has ended by then, or another has taken its place, the weak pointer is empty
    // or differs from the state and nothing is skipped.
    RunOnMainThread([skipped = std::weak_ptr(State().running)] {
        const auto now = skipped.lock();
        if (now && now == State().running) Skip();
    });
}

void TutorialMgr::CloseTutorial() {
    // The state is emptied first. A second call during the clean-up returns at once, and onFinish
    // can start another tutorial without being refused as one already showing.
    const auto done = std::exchange(State().running, nullptr);
    if (!done) return;
    // A skipped tutorial is marked as seen just like a completed one.
    SetTutorialOpened(done->tutorial->name_code);
    if (auto* dialog = PopupTutorialDialog::Existing()) dialog->RemovePopup();
    if (auto* mask = PopupTutorialMask2::Existing()) mask->RemovePopup();
    if (auto* mask = PopupTutorialMask::Existing()) mask->RemovePopup();
    Notifications::Post(GameConstants::GameEvent::EVENT_TURORIAL_END);
    if (done->onFinish) done->onFinish(); // the last thing: it may start the next tutorial
}

void TutorialMgr::UpdateScene() {
    if (const auto now = State().running) ShowAction(*now);
}

// ---- what was seen

bool TutorialMgr::IsTutorialOpened(const Text& nameCode) { return GamePlayerPrefs::GetInt(Preference(nameCode)) == 1; }
void TutorialMgr::SetTutorialOpened(const Text& nameCode) { GamePlayerPrefs::SetInt(Preference(nameCode), 1); }
// Copies the marks for the tutorials in the table. The former number keeps its own, and marks the
// new one already has are not cleared.
void TutorialMgr::KeepOpenedAs(int playerId, int formerId) {
    for (const auto& tutorial : DBHelper::GetList<DBTutorial>())
        if (GamePlayerPrefs::GetInt(Preference(formerId, tutorial->name_code)) == 1)
            GamePlayerPrefs::SetInt(Preference(playerId, tutorial->name_code), 1);
}
