#pragma once
#include <functional>

#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// One dialog with three faces: a message with buttons, a turning spinner, and a ring that fills with progress.
// Nothing uses it yet.
class MyPopup : public SingletonObject<MyPopup> {
    COMPONENT(MyPopup)
public:
    using Action = std::function<void()>;

    Ref<Label> m_LbMsg;
    Ref<Image> m_ImgLoading; // the spinner or ring

    static MyPopup* getInstance();

    void ShowPopupMsg(const Text& title, const Text& msg, Action onClickCenter);
    void ShowPopupMsg(const Text& title, const Text& msg, const Text& left, Action onClickLeft, const Text& right,
                      Action onClickRight);
    // It closes by itself after timeShow seconds with autoHide, else after 10.
    void ShowPopupLoading(const Text& msg, bool autoHide, float timeShow);
    void ShowPopupProgress(const Text& msg, bool autoHide, float timeShow);
    void SetProgress(float percent);
    void ShowFakeProgress(const Text& msg, float timeShow, bool autoHide, Action onEndProgress);
    void HidePopup();

    void OnClickCenter();
    void OnClickLeft();
    void OnClickRight();

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    void Reset();
    void ShowButtons(bool isQuestion);
    void ShowDimLayer();
    void AnimHideComplete() { Reset(); }
    Routine FakeProgress(float timeShow, bool autoHide);

    Ref<Button> m_BtnLeft, m_BtnRight, m_BtnCenter;
    Ref<Label> m_LbTitle, m_LbMsgLoading, m_LbBtnLeft, m_LbBtnRight, m_LbBtnCenter;
    Ref<Image> m_PopupMessage, m_PopupLoading; // the two panels
    Ref<Image> m_PopupBG;                      // the dim layer
    float m_RotateSpeed = 90;                  // degrees a second
    bool m_RotateProgress = true;
    Action m_OnClickBtnLeft, m_OnClickBtnRight, m_OnClickBtnCenter, m_OnProgressSuccess;
    int m_Showing = 0;
};
