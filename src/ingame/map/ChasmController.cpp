/*
 * Turns a touch of the trigger into a catch. A hero is looked for first and pays a share of his
 * full health before he respawns; otherwise an object tagged as zombie is hit and is dead
 * afterwards in either case.
 */
#include "ingame/map/ChasmController.h"

#include "enemies/body/ZombieController.h"
#include "engine/physics/Collider.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(ChasmController, TrapController, FIELDS(m_PercentHP), METHODS())

constexpr float kHeroIsBackAfter = 1.5f; // seconds

void ChasmController::OnTriggerEnter(Collider& other) {
    if (HeroController* hero = HeroHitboxController::HeroOf(other)) return Catch(*hero);
    if (other.GetObject()->Tag() != GameTag::ZOMBIE) return;
    if (auto* enemy = other.GetComponentInParent<ZombieController>()) Catch(*enemy);
}

void ChasmController::Catch(HeroController& hero) const {
    const float full = hero.m_HeroData->m_HP;
    // The share is of full health, not of what is left: 25 percent of 200 costs 50. With a full
    // health of 2 it would be 0.5, so the floor raises it to 1.
    hero.DoHitted({.m_Dam = std::max(1.0f, m_PercentHP * full / 100),
                   .m_DamType = DamType::Chasm,
                   .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()});
    hero.Health().ShowHealth(/*isTrailing*/ true);
    hero.DoRespawn(kHeroIsBackAfter, /*isForced*/ false);
}

void ChasmController::Catch(ZombieController& enemy) {
    enemy.Expose(); // whatever it was doing
    // Twice the full health.
    enemy.DoHitted(
        {.m_Dam = 2 * enemy.m_ZombieData->m_HP, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()},
        enemy.Position(), /*isCorrected*/ false);
    if (!enemy.IsDead()) enemy.ForceDie(); // no hit counts while the hero is dead
}
