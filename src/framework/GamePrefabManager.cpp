#include "framework/GamePrefabManager.h"

#include "data/models/WeaponModel.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "engine/values/EnumName.h"
#include "weapons/BulletController.h"
#include "weapons/GunEffect.h"

REFLECT_COMPONENT(GamePrefabManager, Component, FIELDS(), METHODS())

namespace {
const std::string kRoot = "Prefabs/GamePlay/Weapon/GunEffect/";

template <class T>
T* Find(const std::string& what, const WeaponModel& w, int count) {
    const std::string type(EnumName(w.m_BulletType)), size(EnumName(w.m_BulletSize)), own(EnumName(w.m_HeroClass));
    const std::string paths[] = {kRoot + own + "/" + w.m_NameCode + "/" + what + "_" + w.m_NameCode,
                                 kRoot + type + "/" + size + "/" + what + "_" + type + "_" + size,
                                 kRoot + "repeater/small/" + what + "_repeater_small"};
    for (const std::string& path : paths)
        if (T* found = Resources::LoadTemplate<T>(path)) {
            Pool::Prepare(*found->GetObject(), count);
            return found;
        }
    return nullptr;
}
}

BulletController* GamePrefabManager::GetPrefabBullet(const WeaponModel& w) {
    return Find<BulletController>("bullet", w, 20);
}
BulletController* GamePrefabManager::GetPrefabCritBullet(const WeaponModel& w) {
    return Resources::LoadTemplate<BulletController>(kRoot + std::string(EnumName(w.m_HeroClass)) + "/CritBullet");
}
GunFireEffect* GamePrefabManager::GetPrefabBulletFire(const WeaponModel& w) {
    return Find<GunFireEffect>("fire", w, 5);
}
GunImpactEffect* GamePrefabManager::GetPrefabBulletImpact(const WeaponModel& w) {
    return Find<GunImpactEffect>("impact", w, 10);
}
GunDamEffect* GamePrefabManager::GetPrefabBulletDam(const WeaponModel& w) { return Find<GunDamEffect>("dam", w, 10); }
