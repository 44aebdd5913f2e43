/*
 * Shifts the sprite's picture every frame by velocity times frame time, whatever the frame rate.
 */
#include "ingame/race/ScrollingBG.h"

REFLECT_COMPONENT(ScrollingBG, Component, FIELDS(m_VelocityX, m_VelocityY, m_Order, m_MeshRender), METHODS())

void ScrollingBG::OnCreate() { m_MeshRender->m_SortingOrder = m_Order; }
void ScrollingBG::OnUpdate() { m_MeshRender->Scroll(Vec2{m_VelocityX, m_VelocityY} * Time::Delta()); }
