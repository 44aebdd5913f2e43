/*
 * Makes two guns shoot by turns. GetAnimAttack switches the gun, the track and fire point follow
 * from that choice, and the animation's fire events release the volley.
 */
#include "heroes/roster/skar/HeroMercBase.h"

#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroTracks.h"
#include "weapons/effects/GunEffect.h"

REFLECT_COMPONENT(HeroMercBase, HeroController, FIELDS(), METHODS())

constexpr int kLeftGunTrack = 16, kRightGunTrack = 17;

void HeroMercBase::InitHeroAnim() {
    HeroController::InitHeroAnim();
    m_SkeletonAnim->OnEvent(this, [this](const TrackEntry&, const Text& event) {
        if (event == "fire_1" || event == "fire_2") Gun().FireVolley();
    });
}

int HeroMercBase::GetAttackTrack() const { return m_CurShootingGun == 1 ? kLeftGunTrack : kRightGunTrack; }

// Ask for this before the track or fire point of the same shot. The first call turns 1 into 2 and
// returns "attack_L"; GetAttackTrack then gives 17 and GetFireDirect uses "fire_point_2".
Text HeroMercBase::GetAnimAttack() {
    m_CurShootingGun = m_CurShootingGun == 1 ? 2 : 1;
    return GetAnimNameByWeaponPose(m_CurShootingGun == 2 ? "attack_L" : "attack_R");
}

FireDirect HeroMercBase::GetFireDirect() const {
    return {m_SkeletonAnim->BonePosition(m_CurShootingGun == 1 ? "fire_point_1" : "fire_point_2"),
            m_SkeletonAnim->BonePosition(kBoneGunDirect)};
}
