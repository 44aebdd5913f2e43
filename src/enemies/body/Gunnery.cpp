/*
 * Gives gunners their turning, aiming, pooled bullets and muzzle flashes.
 */
#include "enemies/body/Gunnery.h"

#include "enemies/body/ZombieController.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "enemies/effects/Z_GunFireEffect.h"
#include "enemies/shots/ZombieBulletController.h"
#include "engine/figures/Skeleton.h"
#include "engine/pool/Pool.h"

namespace Gunnery {

// A track of its own lets the aim play over the other animations.
constexpr int kAimTrack = 4;

// Needs a target; one straight above counts as right.
void FaceTarget(ZombieController& shooter) {
    const bool isRight = shooter.Target()->Position().x >= shooter.Position().x;
    shooter.SetDirectToward(isRight ? MoveDirect::Right : MoveDirect::Left, /*force*/ true);
}

void ShowAim(Skeleton& figure, bool isAiming) {
    figure.ClearTrack(kAimTrack);
    // Without mixing, the aim switches at once instead of blending in.
    figure.SetAnimation(kAimTrack, isAiming ? "aim_on" : "aim_off", false).mixSeconds = 0;
}

void AimAt(Skeleton& figure, Vec2 point) {
    if (figure.CurrentAnimation(kAimTrack) != "aim_on") ShowAim(figure, true); // idling clears all tracks
    figure.SetBonePosition(kAimBone, point);
}

void Shoot(const Ref<Z_GunnerBullet>& original, const ZombieController& shooter, const ZombieBulletModel& model,
           Vec2 from, Vec2 towards) {
    if (!original) return;
    Z_GunnerBullet* bullet = Pool::Spawn(original, from);
    // The data has to be set before the bullet moves, since a pooled one may still carry those of
    // its last shot.
    bullet->SetData(*shooter.m_ZombieDataCurrent, model);
    bullet->StartMove(towards);
}

void Flash(const Ref<Z_GunFireEffect>& original, Vec2 muzzle, Vec2 direction) {
    if (original) Pool::Spawn(original, muzzle)->StartEffect(direction, /*isLoop*/ false);
}

}
