/*
 * Wears down an object's hit points and, when they run out, breaks it with a sound and a
 * notification.
 */
#include "ingame/ShootableObjectController.h"

#include "engine/core/Notifications.h"
#include "framework/Notices.h"
#include "framework/SoundConfig.h"

REFLECT_COMPONENT(ShootableObjectController, Component, FIELDS(m_HP), METHODS())

bool ShootableObjectController::DoHitted(float damage) {
    // A broken object refuses further hits, and false tells the caller so.
    if (m_HP <= 0) return false;
    m_HP -= damage;
    OnHitted(damage);
    if (m_HP <= 0) DoBreak();
    return true;
}

void ShootableObjectController::DoBreak() {
    OnBreak();
    SoundConfig::PlaySoundWoodBreak();
    Notifications::Post(NotificationKey::OnShootableObjBreak, Ref<ShootableObjectController>(this), this);
}
