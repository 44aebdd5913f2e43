/*
 * Sets off a row of explosions spread over a total time, and a last one after a delay of its own.
 * DoBoom plans them all at once; each then plays its animation through Explode, which can also
 * shake the camera.
 */
#include "enemies/effects/FXBoomSeri.h"

#include "engine/core/Random.h"
#include "engine/figures/Skeleton.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(FXBoomSeri, Component,
                  FIELDS(m_ListBoomFX, m_BoomFXParent, m_LastBoomFX, m_TotalTime, m_DelayLastBoom, NEED_SHAKE_CAM),
                  METHODS())

namespace {
constexpr int kOrder = 123;
constexpr float kUneven = 0.2f; // seconds
}

void FXBoomSeri::OnStart() {
    if (m_BoomFXParent) m_BoomFXParent->SetActive(false);
    if (m_LastBoomFX) m_LastBoomFX->SetActive(false);
}

void FXBoomSeri::DoBoom() {
    CallLater(&FXBoomSeri::DoLastBoom, m_DelayLastBoom);
    if (m_BoomFXParent) m_BoomFXParent->SetActive(true);
    // Five explosions in 2 seconds start about 0.4 apart; an empty list counts as one, to avoid
    // dividing by zero.
    const float gap = m_TotalTime / static_cast<float>(std::max<std::size_t>(m_ListBoomFX.size(), 1));
    float after = 0;
    for (const Ref<Skeleton>& explosion : m_ListBoomFX) {
        explosion->SetActive(false);
        StartRoutine(IBoom(explosion, after + Random::Range(-kUneven, kUneven)));
        after += gap;
    }
}

// Holds its own reference, because it runs on after the loop has ended.
Routine FXBoomSeri::IBoom(Ref<Skeleton> explosion, float after) {
    co_await Seconds(after);
    Explode(*explosion);
    SoundConfig::PlaySoundRocketBoom();
}

void FXBoomSeri::DoLastBoom() {
    // Called directly, it drops the planned call, so the last explosion doesn't come twice.
    CancelCalls(&FXBoomSeri::DoLastBoom);
    if (m_LastBoomFX) Explode(*m_LastBoomFX);
}

void FXBoomSeri::Explode(Skeleton& explosion) const {
    explosion.m_SortingOrder = kOrder;
    explosion.SetActive(true);
    explosion.ClearTracks();
    explosion.SetAnimation(0, explosion.m_InitialAnimation, false);
    if (NEED_SHAKE_CAM) InGameManager::ShakeCamBig();
}
