#include "heroes/controls/HeroControlBtn.h"

#include "engine/figures/Skeleton.h"

REFLECT_COMPONENT(ButtonFXController, Component, FIELDS(m_Anim), METHODS())
REFLECT_COMPONENT(HeroControlBtn, Component, FIELDS(m_BtnFX, m_BtnTut, m_AnimTutName), METHODS())

void ButtonFXController::OnCreate() {
    if (!m_Anim) return;
    m_Anim->ClearTracks();
    m_Anim->SetActive(false);
}

void ButtonFXController::Play(const Text& animation, bool isLooping, bool isShown) {
    if (!m_Anim) return;
    m_Anim->SetActive(isShown);
    m_Anim->ClearTracks();
    m_Anim->SetAnimation(0, animation, isLooping);
}

void HeroControlBtn::OnCreate() {
    if (!m_BtnFX) m_BtnFX = GetObject()->GetComponentInChildren<ButtonFXController>(/*withInactive*/ true);
    if (!m_BtnTut) return;
    m_AnimTutName = m_BtnTut->m_InitialAnimation;
    m_BtnTut->SetActive(false);
}

void HeroControlBtn::ShowTut() {
    if (!m_BtnTut) return;
    m_BtnTut->SetActive(true);
    m_BtnTut->ClearTracks();
    m_BtnTut->SetAnimation(0, m_AnimTutName, true);
    m_BtnTut->SetAnimation(1, "focus", true);
}

void HeroControlBtn::HideTut() {
    if (m_BtnFX) m_BtnFX->DoAnimEnd();
    if (!m_BtnTut) return;
    m_BtnTut->ClearTracks();
    m_BtnTut->SetActive(false);
}
