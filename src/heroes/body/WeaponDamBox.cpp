#include "heroes/body/WeaponDamBox.h"

#include "enemies/body/ZombieController.h"
#include "engine/physics/Collider.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "ingame/traps/ShootableObjectController.h"
#include "weapons/damage/AreaDamage.h"

REFLECT_COMPONENT(WeaponDamBox, Component, FIELDS(m_Collider), METHODS())

void WeaponDamBox::OnStart() {
    if (!m_Collider) m_Collider = GetComponent<Collider>();
}

void WeaponDamBox::Refresh() {
    m_InstanceID = InGameManager::getInstance()->GenDamInstanceID();
    if (!m_Collider) m_Collider = GetComponent<Collider>();
}

DamModel WeaponDamBox::RecordFor(const Component& target) const {
    return {.m_Dam = m_HeroController->m_HeroDataCurrent->m_Dmg,
            .m_DamType = DamType::Blade,
            .m_InstanceID = m_InstanceID,
            .m_ImpactDirect = (Position() - target.Position()).Normalized(),
            .m_IsCrit = m_IsCrit,
            .m_DamBySkill = true};
}

void WeaponDamBox::OnTriggerEnter(Collider& other) {
    if (!m_HeroController) return;
    if (other.GetObject()->Tag() == GameTag::SHOOTABLE_OBJ) {
        if (auto* object = other.GetComponentInParent<ShootableObjectController>())
            object->DoHitted(m_HeroController->m_HeroDataCurrent->m_Dmg);
    } else if (ZombieController* enemy = Targets::EnemyOf(other)) {
        enemy->DoHitted(RecordFor(*enemy), {}, /*isCorrected*/ false);
    } else if (HeroController* rival = Targets::RivalOf(m_HeroController.Get(), other)) {
        Targets::HitRival(*m_HeroController, *rival, RecordFor(*rival));
    }
}
