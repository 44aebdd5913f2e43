/*
 * Turns a trigger contact into one hit on the hero. Enabling the component switches the collider
 * on, a contact reads the damage and passes it to the hero with the current blow's ID, and with
 * m_AutoDisable the collider then goes off. Whoever starts a blow calls ResetData first, or the
 * hit carries the old ID.
 */
#include "enemies/body/ZombieDamBox.h"

#include "enemies/body/ZombieController.h"
#include "engine/physics/Collider.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(ZombieDamBox, Component, FIELDS(m_ZombieController, m_ZombieData, m_Collider, m_AutoDisable),
                  METHODS())

void ZombieDamBox::OnCreate() {
    if (!m_Collider) m_Collider = GetComponent<Collider>();
}

// The next attack's animation shows it again, also after it had hit.
void ZombieDamBox::OnEnable() { EnableDamBox(); }

void ZombieDamBox::SetOwnDamage(float damage) {
    m_ZombieData = std::make_shared<ZombieModel>(); // the template's is shared by its copies
    m_ZombieData->m_Dmg = damage;
}

void ZombieDamBox::ResetData() { m_InstanceID = InGameManager::getInstance()->GenDamInstanceID(); }
void ZombieDamBox::EnableDamBox() {
    if (m_Collider) m_Collider->SetEnabled(true);
}
void ZombieDamBox::DisableDamBox() {
    if (m_Collider) m_Collider->SetEnabled(false);
}
void ZombieDamBox::RefreshDamBox() {
    // The new ID comes first, so a contact raised by switching the collider on again already
    // carries it.
    ResetData();
    DisableDamBox();
    EnableDamBox();
}

void ZombieDamBox::OnTriggerEnter(Collider& other) {
    HeroController* hero = HeroHitboxController::HeroOf(other);
    // An owner's current model is read at contact; m_ZombieData counts only without an owner.
    const ZombieModel* model = m_ZombieController ? m_ZombieController->m_ZombieDataCurrent.get() : m_ZombieData.get();
    if (!hero || !model) return;
    hero->DoHitted({.m_Dam = model->m_Dmg,
                    .m_DamType = DamType::Blade,
                    .m_InstanceID = m_InstanceID,
                    .m_ImpactDirect = (Position() - other.Position()).Normalized()});
    if (m_AutoDisable) DisableDamBox();
}
