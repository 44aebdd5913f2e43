#pragma once
#include "engine/core/Object.h"

class Skeleton;
class Z_GunFireEffect;
class Z_GunnerBullet;
class ZombieController;
struct ZombieBulletModel;

// What gunners on the ground and in the air have in common.
namespace Gunnery {

constexpr char kAimBone[] = "Aim_target", kMuzzleBone[] = "fire_point", kBarrelBone[] = "gun_direct";

void FaceTarget(ZombieController& shooter);

void ShowAim(Skeleton& figure, bool isAiming);
void AimAt(Skeleton& figure, Vec2 point);

// Both do nothing without their template.
void Shoot(const Ref<Z_GunnerBullet>& original, const ZombieController& shooter, const ZombieBulletModel& model,
           Vec2 from, Vec2 towards);
void Flash(const Ref<Z_GunFireEffect>& original, Vec2 muzzle, Vec2 direction);

template <class T>
T* ComponentOf(const Ref<Object>& original) {
    return original ? original->GetComponent<T>() : nullptr;
}

}
