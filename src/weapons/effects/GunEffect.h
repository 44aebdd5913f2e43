#pragma once
#include "data/models/WeaponModel.h"
#include "engine/core/Object.h"

class Particles;
class Skeleton;

// Where a shot starts, and a point that it flies towards.
struct FireDirect {
    Vec2 m_FirePoint;
    Vec2 m_GunDirect;
};

// What a weapon's colour looks like; the colours' names also name animations.
Color ColorOf(BulletColor color);

// A flash that is over soon: taken from the pool, started, then placed.
class GunEffect : public Component {
    COMPONENT(GunEffect)
public:
    Ref<Skeleton> m_SkeletonAnim;

    virtual void StartEffect(Vec2 direct, BulletColor color, bool isLoop);
    virtual void UpdateRenderOrder();
    void ForceDestroy();

protected:
    void OnCreate() override;
    void OnLateUpdate() override;

    Ref<Particles> m_FXParticles; // takes the colour, unlike others below it
    bool m_IsCustomFX = false;    // its own animation rather than the weapon's colour

private:
    void PlayAnimation(BulletColor color, bool isLoop);

    Text m_CurAnimName;
    bool m_IsWaitingForPlace = false;
};

class GunFireEffect : public GunEffect { // at the muzzle
    COMPONENT(GunFireEffect)
};
class GunImpactEffect : public GunEffect { // on the ground, or where nothing was hurt
    COMPONENT(GunImpactEffect)
};
class GunDamEffect : public GunEffect { // on whoever was hurt
    COMPONENT(GunDamEffect)
};
