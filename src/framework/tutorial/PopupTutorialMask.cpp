#include "framework/tutorial/PopupTutorialMask.h"

#include "framework/tutorial/TutorialMgr.h"
#include "framework/tutorial/TutorialShade.h"

namespace {
constexpr double kSettles = 0.2; // seconds

class TutorialPress : public Component { // tells of the press on somebody else's button
    COMPONENT(TutorialPress)
protected:
    void OnPointerClick(const PointerEvent&) override {
        const auto* button = GetComponent<Button>();
        if (!button || button->m_Interactable) PopupTutorialMask::getInstance()->Next();
    }
};
}

REFLECT_COMPONENT(PopupTutorialMask, PopupBase, FIELDS(unmask, btnSkip, showSkipDelay), METHODS(Skip))
REFLECT_COMPONENT(TutorialPress, Component, FIELDS(), METHODS())

void PopupTutorialMask::ShowDelay(const Text& targetName, bool canSkip) {
    Show();
    StopAllRoutines();
    ClearButtonListener();
    btnSkip->SetActive(false);
    unmask->Cover();
    StartRoutine(IShow(targetName, canSkip));
}

Routine PopupTutorialMask::IShow(Text targetName, bool canSkip) {
    co_await RealSeconds(kSettles);
    Object* target = Object::Find(targetName);
    if (target && target->GetComponent<UIRect>()) {
        m_Target = target;
        buttonClick = target->AddComponent<TutorialPress>();
    } else {
        TutorialMgr::TargetNull();
    }
    if (!canSkip) co_await RealSeconds(showSkipDelay);
    ShowSkipButton();
}

void PopupTutorialMask::OnLateUpdate() { // it may sit in a list that moves
    if (m_Target) unmask->Around(UIRect::Of(*m_Target));
}

void PopupTutorialMask::ClearButtonListener() {
    if (buttonClick) Object::DestroyComponent(buttonClick.Get());
    buttonClick = nullptr;
    m_Target = nullptr;
}

void PopupTutorialMask::Next() {
    ClearButtonListener();
    TutorialMgr::NextAction();
}
void PopupTutorialMask::Skip() {
    ClearButtonListener();
    TutorialMgr::Skip();
}
