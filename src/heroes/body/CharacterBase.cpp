/*
 * Puts a character to sleep or blinds it for a time, with an effect to match. Each start sets a
 * flag and schedules its own end, which may also be called early. The two effects live
 * differently: sleep returns its effect to the pool, blindness keeps its own.
 */
#include "heroes/body/CharacterBase.h"

#include "engine/draw/Renderers.h"
#include "engine/pool/Pool.h"
#include "heroes/run/GamePrefabManager.h"

REFLECT_COMPONENT(CharacterBase, Component, FIELDS(m_PlayTeam, CAN_HITTED), METHODS(DoSleepEnd, DoBlindEnd))

namespace {
constexpr float kSleepFadesOut = 2; // seconds

Object* SpawnEffect(const Ref<Object>& original, const CharacterBase& on) {
    return original ? Pool::Spawn(*original, on.GetTextFXPosition(), on.GetObject()) : nullptr;
}
}

void CharacterBase::DoSleepStart(float timeSleep) {
    if (!IS_ALIVE) return;
    IS_SLEEPING = true;
    // Sleeping again before the end reuses the running effect instead of stacking a second.
    if (!m_FXSleep)
        if (Object* effect = SpawnEffect(GamePrefabManager::getInstance()->m_PrefSleepFX, *this))
            m_FXSleep = effect->GetComponent<Particles>();
    if (m_FXSleep) m_FXSleep->Play();
    CallLater(&CharacterBase::DoSleepEnd, timeSleep);
}

void CharacterBase::DoSleepEnd() {
    // After an early wake the scheduled end is still pending and would cut short the next sleep.
    CancelCalls(&CharacterBase::DoSleepEnd);
    IS_SLEEPING = false;
    if (!m_FXSleep) return;
    m_FXSleep->Stop();
    Pool::Return(m_FXSleep->GetObject(), kSleepFadesOut);
    // Forgotten at once, though it fades for two more seconds: a new sleep must not take an effect
    // already on its way to the pool.
    m_FXSleep = nullptr;
}

void CharacterBase::DoBlindStart(float timeBlind) {
    if (!IS_ALIVE) return;
    IS_BLINDING = true;
    if (!m_FXBlind) m_FXBlind = SpawnEffect(GamePrefabManager::getInstance()->m_PrefBlind, *this);
    if (m_FXBlind) m_FXBlind->SetActive(true);
    CallLater(&CharacterBase::DoBlindEnd, timeBlind);
}

void CharacterBase::DoBlindEnd() {
    CancelCalls(&CharacterBase::DoBlindEnd);
    IS_BLINDING = false;
    // Only switched off, so the next blindness finds it and spawns nothing.
    if (m_FXBlind) m_FXBlind->SetActive(false);
}
