/*
 * Takes the animation's name away from the skeleton on creation, then plays it in a loop after a
 * random wait of up to two seconds.
 */
#include "ingame/pieces/EvnAnim.h"

#include "engine/core/Random.h"

REFLECT_COMPONENT(EvnAnim, Component, FIELDS(m_Anim), METHODS())

namespace {
constexpr float kLatestStart = 2; // seconds
}

void EvnAnim::OnCreate() { m_AnimName = std::exchange(m_Anim->m_InitialAnimation, Text()); }
void EvnAnim::OnStart() { CallLater(&EvnAnim::Play, Random::Range(0.0f, kLatestStart)); }
void EvnAnim::Play() { m_Anim->PlayLoop(m_AnimName); }
