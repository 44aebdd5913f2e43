#include "shell/testers/MyMiniProfiler.h"

#include "engine/draw/Screen.h"
#include "engine/values/Number.h"
#include "framework/scenes/RectUtils.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"

REFLECT_COMPONENT(MyMiniProfiler, Component, FIELDS(lbFPS, colorGood, colorMedium, colorWarning, colorBad), METHODS())

static constexpr float kShareOfLatestFrame = 0.2f;

MyMiniProfiler* MyMiniProfiler::getInstance() {
    return SingletonObject::getInstance("Prefabs/Utils/MyMiniProfiler", "MyMiniProfiler");
}

void MyMiniProfiler::HideIfThere() {
    if (MyMiniProfiler* overlay = Existing()) overlay->Hide();
}

bool MyMiniProfiler::IsAllowed() {
    return Constants::TEST_MODE && GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_CONFIG_DISABLE_TEST_MODE) == 0;
}

void MyMiniProfiler::OnStart() {
    if (!IsAllowed()) return Object::Destroy(GetObject());
    screenSize = MyUtils::GetScreenSizeInInches();
}

void MyMiniProfiler::OnUpdate() {
    const float latest = Time::RealDelta();
    if (latest <= 0) return;
    m_FrameTime = m_FrameTime > 0 ? std::lerp(m_FrameTime, latest, kShareOfLatestFrame) : latest;
    const int fps = ToInt(1 / m_FrameTime);
    lbFPS->SetText(std::to_string(fps) + "/" + std::to_string(Screen::FrameRate()) + " " + Decimals(screenSize, 2, 2));
    lbFPS->SetColor(ColorOf(fps));
}

Color MyMiniProfiler::ColorOf(int fps) const {
    if (fps < 30) return colorBad;
    if (fps < 40) return colorWarning;
    return fps < 50 ? colorMedium : colorGood;
}
