#include "framework/scenes/ScreenLoading.h"

#include "data/facade/Account.h"
#include "engine/core/UnlessGone.h"
#include "engine/templates/Templates.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/Constants.h"
#include "services/ads/AdMediationMgr.h"
#include "services/remote/AdKeys.h"
#include "services/remote/UserSegmentUtils.h"

REFLECT_COMPONENT(ScreenLoading, Component, FIELDS(m_LbMsg, m_PrgBar, m_Root), METHODS(StartLoad))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<ScreenLoading>, Templates::Frame::Overlay, 1000);

namespace {
constexpr float kBeforeLoading = 0.2f;
constexpr double kAfterLoading = 0.5; // the new scene settles behind it

// A banner may be seen for a while, but not by beginners.
bool ShowsBanner() {
    constexpr int kLastLevelWithout = 3;
    const bool isWanted =
        Constants::TEST_BANNER || UserSegmentUtils::GetAdSegmentInterValue(SegmentConfigType::show_banner) == 1;
    if (!isWanted) return false;
    const auto save = DBHelper::GetGameData();
    return save && save->level > kLastLevelWithout;
}
float SecondsForBanner() { return static_cast<float>(GetRemoteConfigInt(MyFirebase::TIME_SHOW_BANNER)) + 0.5f; }
}

ScreenLoading* ScreenLoading::getInstance() {
    return SingletonObject::getInstance("Prefabs/Manager/ScreenLoading", "ScreenLoading");
}

void ScreenLoading::LoadScene(const Text& sceneName, bool disableAds) {
    Time::SetScale(1); // the waits below run in game time
    m_SceneName = sceneName;
    StopRoutine(m_Hiding);
    UpdateProgress(0);
    m_Root->SetActive(true);
    CancelCalls(&ScreenLoading::StartLoad);
    const bool showBanner = !disableAds && ShowsBanner();
    if (showBanner) AdMediationMgr::ShowBanner();
    CallLater(&ScreenLoading::StartLoad, showBanner ? SecondsForBanner() : kBeforeLoading);
    AdMediationMgr::CheckReloadRewardVideo();
    AdMediationMgr::CheckReloadInterstitial();
}

void ScreenLoading::UpdateProgress(float prg) { m_PrgBar->SetFill(prg); }

// A log-out may take the screen away while the load goes on.
void ScreenLoading::StartLoad() {
    SceneConfig::getInstance()->LoadSceneAsync(m_SceneName, UnlessGone(this, &ScreenLoading::UpdateProgress),
                                               [self = Ref(this)] {
                                                   if (self) self->m_Hiding = self->StartRoutine(self->AnimHide());
                                               });
}

// In real time: the new scene may begin with a pause.
Routine ScreenLoading::AnimHide() {
    co_await RealSeconds(kAfterLoading);
    m_Root->SetActive(false);
    AdMediationMgr::HideBannerAll();
}
