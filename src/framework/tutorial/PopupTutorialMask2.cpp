#include "framework/tutorial/PopupTutorialMask2.h"

#include "engine/figures/Skeleton.h"
#include "framework/dialogs/Toast.h"
#include "framework/scenes/RectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialMgr.h"
#include "framework/tutorial/TutorialShade.h"

REFLECT_COMPONENT(PopupTutorialMask2, PopupBase, FIELDS(btnSkip, backGroundImage, btnMask, m_AnimHighlight),
                  METHODS(OnButtonMaskClick, OnClickOutSide, Skip))

static constexpr double kSettles = 0.2; // seconds

void PopupTutorialMask2::ShowDelay(const Text& targetName, bool canSkip, const Text& msg) {
    Show();
    StopAllRoutines(); // of an earlier step
    targetTut = nullptr;
    button_reference = nullptr;
    btnMask->SetActive(false);
    btnSkip->SetActive(false);
    backGroundImage->SetColor(background_normal_color);
    backGroundImage->Cover();
    StartRoutine(IShow(targetName, canSkip, msg));
}

Routine PopupTutorialMask2::IShow(Text targetName, bool canSkip, Text msg) {
    co_await RealSeconds(kSettles);
    Object* target = Object::Find(targetName);
    if (target && target->GetComponent<UIRect>())
        PointAt(*target, msg);
    else
        TutorialMgr::TargetNull();
    const int seconds = TutorialMgr::SecondsUntilSkip(canSkip);
    if (seconds > 0) co_await RealSeconds(seconds);
    ShowSkipButton();
}

void PopupTutorialMask2::PointAt(Object& target, const Text& msg) {
    targetTut = &target;
    button_reference = target.GetComponent<Button>();
    m_ClickOutSideMsg =
        msg.empty() ? LanguageUtils::GetLocalizeString("follow_tut", "Please follow the tutorial.") : msg;
    btnMask->SetActive(true);
    m_AnimHighlight->ClearTracks();
    m_AnimHighlight->SetAnimation(0, "focus", false);
    m_AnimHighlight->AddAnimation(0, "idle", true);
    Follow();
}

void PopupTutorialMask2::Follow() { // it may sit in a list that moves
    if (!targetTut) return;
    const UIRect& target = UIRect::Of(*targetTut);
    MyUtils::FitTo(UIRect::Of(*btnMask->GetObject()), target);
    backGroundImage->Around(target);
}

void PopupTutorialMask2::ShowSkipButton() {
    backGroundImage->SetColor(background_skip_color);
    btnSkip->SetActive(true);
}

void PopupTutorialMask2::OnButtonMaskClick() {
    if (button_reference) button_reference->Click();
    TutorialMgr::NextAction();
}
void PopupTutorialMask2::OnClickOutSide() {
    if (!m_ClickOutSideMsg.empty()) Toast::getInstance()->showToast(m_ClickOutSideMsg, 1);
}
void PopupTutorialMask2::Skip() { TutorialMgr::Skip(); }
