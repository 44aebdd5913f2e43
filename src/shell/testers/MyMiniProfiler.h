#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// The frame rate in a corner; only in a test build.
class MyMiniProfiler : public SingletonObject<MyMiniProfiler> {
    COMPONENT(MyMiniProfiler)
public:
    Ref<Label> lbFPS;
    Color colorBad;

    static MyMiniProfiler* getInstance();
    static void HideIfThere();
    void Show() { SetActive(IsAllowed()); }
    void Hide() { SetActive(false); }

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    static bool IsAllowed();
    Color ColorOf(int fps) const;

    Color colorGood, colorMedium, colorWarning;
    float screenSize = 0;  // the diagonal, in inches
    float m_FrameTime = 0; // smoothed
};
