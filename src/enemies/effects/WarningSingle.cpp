/*
 * Shows the marker and books its return to the pool after the given time. Scaling starts from the
 * size stored at creation, so reuse never compounds it.
 */
#include "enemies/effects/WarningSingle.h"

#include "engine/pool/Pool.h"

REFLECT_COMPONENT(WarningSingle, Component, FIELDS(m_Anim), METHODS())

void WarningSingle::OnCreate() { m_FirstScale = GetObject()->LocalScale(); }

void WarningSingle::Show(float scale, bool loop, float timeShow) {
    SetActive(true);
    GetObject()->SetLocalScale(m_FirstScale * scale);
    m_Anim->ClearTracks();
    m_Anim->SetAnimation(0, m_Anim->m_InitialAnimation, loop).mixSeconds = 0;
    Pool::Return(GetObject(), timeShow);
}
