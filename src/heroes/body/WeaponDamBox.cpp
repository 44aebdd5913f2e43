/*
 * A collider that enters the box is turned into a target, and that target is hit with a record
 * built on the spot from the swing's settings and the hero's data. Refresh begins a swing by
 * drawing a new number, which the records carry until the next Refresh.
 */
#include "heroes/body/WeaponDamBox.h"

#include "engine/physics/Collider.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(WeaponDamBox, Component, FIELDS(m_Collider), METHODS())

void WeaponDamBox::OnStart() {
    if (!m_Collider) m_Collider = GetComponent<Collider>();
}

void WeaponDamBox::Refresh() {
    m_InstanceID = InGameManager::getInstance()->GenDamInstanceID();
    // Looked up here too, so that Refresh doesn't depend on OnStart.
    if (!m_Collider) m_Collider = GetComponent<Collider>();
    if (!m_Collider || !m_Collider->IsLive()) return;
    m_Collider->SetEnabled(false); // that ends its contacts, and the next step begins them anew
    m_Collider->SetEnabled(true);
}

void WeaponDamBox::OnTriggerEnter(Collider& other) {
    const HeroController* hero = m_HeroController.Get();
    const Target target = Targets::FoeOrThingOf(hero, other);
    if (hero && target) target.HitBy(hero, RecordFor(target));
}

DamModel WeaponDamBox::RecordFor(const Target& target) const {
    // The argument of value_or is evaluated even when the swing has its own damage, so the hero
    // and his current data must exist here; OnTriggerEnter checks the hero first.
    return {.m_Dam = m_SwingDam.value_or(m_HeroController->m_HeroDataCurrent->m_Dmg),
            .m_DamType = DamType::Blade,
            .m_InstanceID = m_InstanceID,
            .m_ImpactDirect = (Position() - target.Middle()).Normalized(),
            .m_IsCrit = m_IsCrit,
            .m_DamBySkill = true};
}
