/*
 * Two banners, shown by their owners and hidden by themselves. The first plays "fight", waits a
 * little in real time, runs the caller's callback and hides; the second plays its warning once and
 * hides after a timed call.
 */
#include "bosses/kit/BossBanners.h"

#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"

REFLECT_COMPONENT(UIFight, Component, FIELDS(m_Anim), METHODS())
REFLECT_COMPONENT(UIBossWarning, Component, FIELDS(m_AnimWarning), METHODS(HideWarning))

namespace {
constexpr float kBannerStays = 0.25f, kWarningStays = 3;
}

UIFight* UIFight::getInstance() { return SingletonObject::getInstance("Prefabs/UI/InGame/UIFight", "UIFight"); }

void UIFight::OnStart() {
    m_Anim->OnComplete(this, [this](const TrackEntry& entry) {
        if (entry.animation == "fight") OnFinish();
    });
}

void UIFight::Show(std::function<void()> onFinish) {
    SetActive(true);
    m_OnFinish = std::move(onFinish);
    m_Anim->ClearTracks();
    m_Anim->PlayOnce("fight").mixSeconds = 0;
}

void UIFight::OnFinish() { StartRoutine(IFinish()); }

Routine UIFight::IFinish() {
    co_await RealSeconds(kBannerStays);
    // Taken out before it is called: when OnFinish comes early and the animation then ends too,
    // the second routine finds nothing, so the callback runs once for each Show.
    const auto finish = std::exchange(m_OnFinish, nullptr);
    if (finish) finish();
    SetActive(false);
}

void UIBossWarning::ShowWarning() {
    SetActive(true);
    CallLater(&UIBossWarning::HideWarning, kWarningStays);
    m_AnimWarning->ClearTracks();
    m_AnimWarning->SetToSetupPose();
    m_AnimWarning->PlayOnce("warning_boss");
    SoundManager::getInstance()->PlaySound(SoundConfig::getInstance()->sfx_warning_boss, false, 1);
}
void UIBossWarning::HideWarning() { SetActive(false); }
