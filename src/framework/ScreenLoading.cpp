#include "framework/ScreenLoading.h"

#include "engine/resources/Templates.h"
#include "framework/SceneConfig.h"

REFLECT_COMPONENT(ScreenLoading, Component, FIELDS(m_LbMsg, m_PrgBar, m_Root), METHODS(StartLoad))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<ScreenLoading>, Templates::Frame::Overlay, 1000);

namespace {
constexpr float kBeforeLoading = 0.2f;
constexpr double kAfterLoading = 0.5; // the new scene settles behind it
}

ScreenLoading* ScreenLoading::getInstance() {
    return SingletonObject::getInstance("Prefabs/Manager/ScreenLoading", "ScreenLoading");
}

void ScreenLoading::LoadScene(const Text& sceneName, bool /*disableAds*/) {
    Time::SetScale(1); // the waits below run in game time
    m_SceneName = sceneName;
    StopRoutine(m_Hiding);
    UpdateProgress(0);
    m_Root->SetActive(true);
    CallLater(&ScreenLoading::StartLoad, kBeforeLoading);
}

void ScreenLoading::UpdateProgress(float prg) { m_PrgBar->SetFill(prg); }

void ScreenLoading::StartLoad() {
    SceneConfig::getInstance()->LoadSceneAsync(
        m_SceneName, [this](float progress) { UpdateProgress(progress); },
        [this] { m_Hiding = StartRoutine(AnimHide()); });
}

// In real time: the new scene may begin with a pause.
Routine ScreenLoading::AnimHide() {
    co_await RealSeconds(kAfterLoading);
    m_Root->SetActive(false);
}
