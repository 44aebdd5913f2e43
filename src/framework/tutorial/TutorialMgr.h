#pragma once
#include <functional>

#include "data/records/MissionConfig.h"

// Plays the tutorials of the tables, one at a time: somebody speaks, or a button is pointed at. A tutorial goes on
// through changes of the scene, and its steps may belong to different ones.
namespace TutorialMgr {
using Action = std::function<void()>;

bool IsShowingTutorial();

// For the next request only, whether it shows something or not: `onStart` runs when the tutorial begins, `onFinish`
// when it is over.
void SetupCallback(Action onStart, Action onFinish);
bool ShowTutorial(const Text& nameCode); // whether it is shown now
bool ShowTutorial(const Text& nameCode, Action onStart, Action onFinish, bool checkAction);

bool IsTutorialOpened(const Text& nameCode); // this player has seen it
void SetTutorialOpened(const Text& nameCode);
void KeepOpenedAs(int playerId, int formerId); // the same player goes on under another number

// ---- for the dialogs that show a step
void NextAction();
void BackAction(); // only to what was said
bool CanBackText();
void Skip();
void TargetNull();      // nothing on this screen has the name of the step's target
void SkipInNextFrame(); // the step can't be shown
void CloseTutorial();
void UpdateScene(); // the scene has changed: the step is shown again
Text GetMessage(const DBTutorialAction& step);
int SecondsUntilSkip(bool canSkip); // until the player may skip the step
}
