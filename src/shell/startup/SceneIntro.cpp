/*
 * Types the steps of a tutorial one after another and then starts the first mission.
 * OnParagrahFinish drives the loop: it is called once by hand and then by the type writer after
 * each text.
 */
#include "shell/startup/SceneIntro.h"

#include "data/facade/Texts.h"
#include "engine/values/Case.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/tutorial/TutorialMgr.h"
#include "ingame/mission/FirstGame.h"
#include "shell/widgets/UITextTypeWriter.h"

REFLECT_COMPONENT(SceneIntro, MyScene, FIELDS(textTypeWriter, tutorial_name), METHODS())

static constexpr float kNextAfter = 0.1f, kTypingAfter = 1, kMissionAfter = 1;

void SceneIntro::OnStart() {
    MyScene::OnStart();
    // If no such tutorial is found the list stays empty, and the intro goes straight to the
    // mission.
    if (const auto story = DBHelper::GetTutorialByNameCode(tutorial_name))
        listActions = DBHelper::GetTutorialActions(story->tutorialId);
    textTypeWriter->OnFinishTextCallback = [this] { OnParagrahFinish(); };
    OnParagrahFinish();
}

void SceneIntro::OnParagrahFinish() {
    // The index starts at -1, so the first call gives 0; with three steps the fourth call ends the
    // intro.
    if (++currentIndex < listActions.Count())
        CallLater(&SceneIntro::PlayNewText, kNextAfter);
    else
        CallLater(&SceneIntro::OnIntroFinish, kMissionAfter);
}

void SceneIntro::PlayNewText() {
    textTypeWriter->ChangeText(ToUpper(TutorialMgr::GetMessage(*listActions[currentIndex])), kTypingAfter);
}

void SceneIntro::OnIntroFinish() {
    GamePlayerPrefs::SetWatchedIntro();
    MissionUtils::PlayFirstGame(1, 1);
}
