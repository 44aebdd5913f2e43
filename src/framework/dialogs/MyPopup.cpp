/*
 * Runs one overlay that serves as a message, a question, a spinner or a progress ring. Every
 * showing starts with Reset, which closes all the panels, drops old actions and timers and raises
 * m_Showing; then the wanted panel is opened and the dim layer fades in. Hiding ends in Reset as
 * well, one deferred call later. The order matters throughout: whatever is set before Reset is
 * lost, apart from m_OnProgressSuccess.
 */
#include "framework/dialogs/MyPopup.h"

#include "engine/templates/Templates.h"
#include "engine/tween/Tween.h"
#include "framework/sound/SoundConfig.h"

REFLECT_COMPONENT(MyPopup, Component,
                  FIELDS(m_BtnLeft, m_BtnRight, m_BtnCenter, m_LbTitle, m_LbMsg, m_LbMsgLoading, m_LbBtnLeft,
                         m_LbBtnRight, m_LbBtnCenter, m_PopupMessage, m_PopupLoading, m_PopupBG, m_ImgLoading,
                         m_RotateSpeed, m_RotateProgress),
                  METHODS(OnClickCenter, OnClickLeft, OnClickRight, HidePopup, AnimHideComplete))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<MyPopup>, Templates::Frame::Overlay, 800);

namespace {
constexpr float kDim = 200 / 255.0f;
constexpr float kDimSeconds = 0.5f;
constexpr float kLongestLoading = 10;
}

MyPopup* MyPopup::getInstance() { return SingletonObject::getInstance("Prefabs/UI/MyPopup", "MyPopup"); }

void MyPopup::OnStart() {
    // A showing may come before OnStart. The count is then above 0, and a Reset here would close
    // what was just opened.
    if (m_Showing == 0) Reset();
}
void MyPopup::OnUpdate() {
    if (!m_RotateProgress) return;
    Object* ring = m_ImgLoading->GetObject();
    // At the default 90 degrees a second, a frame of 1/60 s turns the ring by 1.5 degrees, and a
    // full turn takes 4 s.
    ring->SetLocalRotation(ring->LocalRotation() + Time::Delta() * m_RotateSpeed);
}

void MyPopup::Reset() {
    m_PopupBG->SetActive(false);
    m_PopupMessage->SetActive(false);
    m_PopupLoading->SetActive(false);
    m_OnClickBtnLeft = m_OnClickBtnRight = m_OnClickBtnCenter = nullptr;
    m_RotateProgress = true;
    m_ImgLoading->SetFill(1);
    m_ImgLoading->GetObject()->SetLocalRotation(0);
    CancelCalls(); // an older showing's end
    // Tells OnClickCenter whether its action has opened something new.
    m_Showing++;
}

void MyPopup::ShowDimLayer() {
    GetObject()->SetAsLastSibling();
    m_PopupBG->SetActive(true);
    m_PopupBG->SetAlpha(0);
    // A fade left over from the last showing would go on changing the alpha against the new one.
    Tween::KillOn(m_PopupBG->GetObject());
    Tween::On(m_PopupBG.Get()).Fade(kDim, kDimSeconds).RealTime();
}

void MyPopup::ShowButtons(bool isQuestion) {
    m_BtnLeft->SetActive(isQuestion);
    m_BtnRight->SetActive(isQuestion);
    m_BtnCenter->SetActive(!isQuestion);
}

void MyPopup::ShowPopupMsg(const Text& title, const Text& msg, Action onClickCenter) {
    Reset();
    m_PopupMessage->SetActive(true);
    m_LbTitle->SetText(title);
    m_LbMsg->SetText(msg);
    m_OnClickBtnCenter = std::move(onClickCenter);
    ShowButtons(false);
    ShowDimLayer();
}

void MyPopup::ShowPopupMsg(const Text& title, const Text& msg, const Text& left, Action onClickLeft, const Text& right,
                           Action onClickRight) {
    // Goes through the one-button form for the Reset and the panel, then turns it into a question.
    // The actions must be set after this call, because its Reset clears them.
    ShowPopupMsg(title, msg, nullptr);
    m_LbBtnLeft->SetText(left);
    m_LbBtnRight->SetText(right);
    m_OnClickBtnLeft = std::move(onClickLeft);
    m_OnClickBtnRight = std::move(onClickRight);
    ShowButtons(true);
}

void MyPopup::ShowPopupLoading(const Text& msg, bool autoHide, float timeShow) {
    Reset();
    m_PopupLoading->SetActive(true);
    m_LbMsgLoading->SetText(msg);
    ShowDimLayer();
    // Must follow Reset, which cancels pending calls. Without autoHide, timeShow is ignored:
    // (false, 3) closes after 10 s, (true, 3) after 3 s.
    CallLater(&MyPopup::HidePopup, autoHide ? timeShow : kLongestLoading);
}

void MyPopup::ShowPopupProgress(const Text& msg, bool autoHide, float timeShow) {
    ShowPopupLoading(msg, autoHide, timeShow);
    // Reset has just switched the turning on and filled the ring, so both are undone after the
    // call and not before. From here on the ring moves only by SetProgress.
    m_RotateProgress = false;
    SetProgress(0);
}
void MyPopup::SetProgress(float percent) { m_ImgLoading->SetFill(percent); }

void MyPopup::ShowFakeProgress(const Text& msg, float timeShow, bool autoHide, Action onEndProgress) {
    Log::Info("Show fake progress");
    // Can be stored ahead of the showing because Reset leaves this action alone.
    m_OnProgressSuccess = std::move(onEndProgress);
    // With false the loading panel gets the 10 s limit; the routine below does the hiding for
    // autoHide after timeShow.
    ShowPopupLoading(msg, false, timeShow);
    StartRoutine(FakeProgress(timeShow, autoHide));
}
Routine MyPopup::FakeProgress(float timeShow, bool autoHide) {
    co_await Seconds(timeShow);
    if (autoHide) HidePopup();
    Log::Info("Show fake progress end");
    // Emptied before the call, so that the action can start another fake progress and store its
    // own end without having it wiped afterwards.
    const Action onEnd = std::exchange(m_OnProgressSuccess, nullptr);
    if (onEnd) onEnd();
}

void MyPopup::HidePopup() {
    CancelCalls();
    Tween::KillOn(m_PopupBG->GetObject());
    m_PopupBG->SetAlpha(0);
    // The panels close in a deferred call. A showing that starts before it runs cancels it through
    // Reset and stays open.
    CallLater(&MyPopup::AnimHideComplete, 0);
}

void MyPopup::OnClickCenter() {
    SoundConfig::PlaySoundClick();
    const int showing = m_Showing;
    // A copy, since the action may show the next message, and Reset would then clear the field
    // while its function is still running.
    const Action action = m_OnClickBtnCenter;
    if (action) action();
    // If the count was 3 and the action showed another message, it is 4 now and the popup stays.
    // An action that only hides leaves it at 3, and the second HidePopup just replaces the pending
    // call of the first.
    if (showing == m_Showing) HidePopup(); // else the action shows the next thing
}
// Unlike the center button, left and right don't close the popup: their action has to hide it or
// show the next thing.
void MyPopup::OnClickLeft() {
    SoundConfig::PlaySoundClick();
    const Action action = m_OnClickBtnLeft;
    if (action) action();
}
void MyPopup::OnClickRight() {
    SoundConfig::PlaySoundClick();
    const Action action = m_OnClickBtnRight;
    if (action) action();
}
