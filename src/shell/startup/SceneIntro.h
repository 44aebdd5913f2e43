#pragma once
#include "data/records/TextConfig.h"
#include "framework/scenes/MyScene.h"

class UITextTypeWriter;

// Types how it all began, then starts the first mission.
class SceneIntro : public MyScene {
    COMPONENT(SceneIntro)
protected:
    void OnStart() override;

private:
    void OnParagrahFinish();
    void PlayNewText();
    void OnIntroFinish();

    Ref<UITextTypeWriter> textTypeWriter;
    Text tutorial_name; // its steps are the paragraphs
    int currentIndex = -1;
    Rows<DBTutorialAction> listActions = Rows<DBTutorialAction>::Empty();
};
