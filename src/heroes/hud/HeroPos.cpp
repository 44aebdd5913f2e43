/*
 * Shows a marker at the upper or lower edge of the camera's view while its hero is outside that
 * view, and scales it to zero otherwise. Without a hero or a camera it stays hidden.
 */
#include "heroes/hud/HeroPos.h"

#include "engine/draw/Camera.h"
#include "engine/ui/widgets/Image.h"
#include "framework/assets/AssetLoaders.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(HeroPos, Component, FIELDS(m_HeroAva, m_Delta, m_ArrowRoot), METHODS())

void HeroPos::SetHero(HeroController* hero) {
    m_Hero = hero;
    const PictureRef avatar = hero && hero->m_HeroData ? GameUtils::LoadHeroAva(*hero->m_HeroData) : nullptr;
    if (m_HeroAva && avatar) m_HeroAva->SetPicture(avatar);
    UpdatePos();
}

void HeroPos::UpdatePos() {
    const Camera* camera = Camera::Main();
    const Rect view = camera ? camera->View() : Rect();
    const bool isBeyond = m_Hero && camera && !view.Contains(m_Hero->Position());
    GetObject()->SetLocalScale(isBeyond ? 1 : 0);
    if (!isBeyond) return;
    const Vec2 hero = m_Hero->Position();
    const bool isAbove = hero.y > view.Center().y;
    if (m_ArrowRoot) m_ArrowRoot->SetLocalRotation(isAbove ? 90 : -90);
    // With a view from 0 to 10 and a delta of 1.5, the marker sits at 8.5 or 1.5.
    SetPosition({hero.x, isAbove ? view.Top() - m_Delta : view.y + m_Delta});
}
