#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "hub/results/FinishHelpers.h"
#include "hub/results/MissionResultAnim.h"

Text WavesText(const char* label, int waves, int total);       // "WAVES: 5/9", in the player's language
Text GoalOfGroup(const DBSurvivalMission& mission, int group); // each group of waves earns a star

// After a won survival mission, with a star for each group of waves.
class PopupSurvivalComplete : public SingletonPopup<PopupSurvivalComplete> {
    COMPONENT(PopupSurvivalComplete)
public:
    using PopupBase::Show;
    void Show(int survivalId, int complete_waves, int hero_class);
    void ClickFinish() { finishHelper.ClickReceive(); }

private:
    void ShowGroups(const DBSurvivalMission& mission, int waves);
    void ShowBtnReceive() { btnReceive->SetActive(true); }

    List<Ref<MissionResultAnim>> requireList;
    Ref<LogoAnim> logoAnim;
    Ref<Object> panelListMisisonResult, starHolder;
    List<Ref<StarAnim>> startList;
    Ref<Button> btnReceive;
    Ref<Label> txtWaves;
    SurvivalFinishHelper finishHelper;
};

// After a lost one. It is reported, too, and pays for the waves that were passed.
class PopupSurvivalFail : public SingletonPopup<PopupSurvivalFail> {
    COMPONENT(PopupSurvivalFail)
public:
    using PopupBase::Show;
    void Show(int survivalId, int complete_waves, int hero_class);
    void ClickFinish();

private:
    Ref<Label> txtWaves;
    Ref<Button> btnReceive;
    int waves = 0;
    SurvivalFinishHelper finishHelper;
};
