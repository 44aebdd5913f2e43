#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// Somebody tells the player something. It works in real time: the game may be paused.
class PopupTutorialDialog : public SingletonPopup<PopupTutorialDialog> {
    COMPONENT(PopupTutorialDialog)
public:
    Ref<Image> imgCharacter;

    using SingletonPopup::Show;
    void Show(const Text& msg, bool canSkip, const Text& character, const Text& characterName);
    void ShowCharacter(const Text& name);
    void ShowNextButton();
    void ShowSkipButton() { btnSkip->SetActive(true); }

    void Next();
    void Back();
    void Skip();

private:
    Routine IShowNext(int seconds);
    Routine IShowSkip(int seconds);

    Ref<Button> btnSkip, btnBack, btnNext;
    Ref<Label> txtDialog, txtName, txtNext;
};
