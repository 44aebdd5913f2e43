/*
 * Takes damage for a breakable thing and announces its end once the hit points run out: first to
 * its own listeners, then to the hero's aim and the rest of the game.
 */
#include "weapons/damage/ShootableObjectController.h"

#include "engine/core/Notifications.h"
#include "framework/objects/Notices.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(ShootableObjectController, Component, FIELDS(m_HP), METHODS())

bool ShootableObjectController::DoHitted(float damage) {
    // Keeps a broken thing from breaking again: a hit of 350 on 300 points leaves -50, and the
    // next is refused here.
    if (m_HP <= 0) return false;
    m_HP -= damage;
    OnHitted(damage);
    if (m_HP <= 0) DoBreak();
    return true;
}

void ShootableObjectController::DoBreak() {
    OnBreak();
    SoundConfig::PlaySoundWoodBreak();
    // There may be no hero; one that exists must stop aiming at this.
    if (HeroController* hero = InGameManager::getInstance()->m_Hero.Get()) hero->Aim().RemoveShootableObject(this);
    Notifications::Post(NotificationKey::OnShootableObjBreak, Ref<ShootableObjectController>(this), this);
}
