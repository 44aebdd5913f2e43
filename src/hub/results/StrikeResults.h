#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "hub/results/FinishHelpers.h"

class LogoAnim;

// After a won strike. It is reported and paid at once; the button shows the rewards.
class PopupStrikeComplete : public SingletonPopup<PopupStrikeComplete> {
    COMPONENT(PopupStrikeComplete)
public:
    using PopupBase::Show;
    void Show(int strikeId, int totalEnemies, int killedEnemies, int hero_class);
    void ClickFinish() { finishHelper.ClickReceive(); }

private:
    Ref<LogoAnim> logoAnim;
    Ref<Button> btnReceive;
    Ref<Label> txtStrikeComplete, txtCountKilled;
    StrikeFinishHelper finishHelper;
};

// After a lost strike: nothing is reported, and the mission stays open.
class PopupStrikeFail : public SingletonPopup<PopupStrikeFail> {
    COMPONENT(PopupStrikeFail)
public:
    using PopupBase::Show;
    void Show(int strikeId, int total_enemies, int killed_enemies, int hero_class);
    void ClickFinish();

private:
    Ref<Label> txtKilledEnemies;
    Ref<Button> btnReceive;
    int totalEnemies = 0;
};
