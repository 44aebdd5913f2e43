/*
 * Gives a thrown grenade the look of the rolled colour and reports what it hits to the hero who
 * threw it. SetDice must come before the flight, since the colour also decides the effect that the
 * hero applies.
 */
#include "heroes/roster/rediro/RollTheDiceGrenade.h"

#include "engine/core/Make.h"
#include "engine/draw/Renderers.h"

REFLECT_COMPONENT(RollTheDiceGrenade, SkillGrenade,
                  FIELDS(m_GrenadeHolder, m_BoomParticle, m_DiceSprite, m_Trail, m_ListBoomParticle), METHODS())

namespace {
struct Look {
    const char* picture;
    Color color;
};
// Indexed by DiceType, so the rows must keep the order red, white, black.
constexpr Look kLooks[] = {
    {"prop/die_red", Color::Hex(0xff3b30)},
    {"prop/die_white", Color::Hex(0xffffff)},
    {"prop/die_black", Color::Hex(0x26202e)},
};
}

void RollTheDiceGrenade::SetDice(DiceType dice) {
    m_Dicetype = dice;
    const Look& look = kLooks[static_cast<int>(dice)];
    m_DiceSprite->m_Picture = look.picture;
    m_Trail->m_Color = look.color;
    // The burst is coloured now, ahead of time, while it is still hidden.
    for (const Ref<Particles>& particles : m_ListBoomParticle) particles->m_Color = look.color;
}

void RollTheDiceGrenade::ShowFlying(bool on) {
    // The die and its burst take turns: one is shown exactly when the other isn't.
    m_GrenadeHolder->SetActive(on);
    m_BoomParticle->SetActive(!on);
}

void RollTheDiceGrenade::HandOver(const Target& target) {
    // The thrower has to be a HeroRediro, as the callbacks below are his own.
    HeroRediro& rediro = Need<HeroRediro>(*m_Hero);
    target.Thing() ? rediro.OnExploseObj(target, m_Dicetype) : rediro.OnExplosionEnemy(target, m_Dicetype);
}
