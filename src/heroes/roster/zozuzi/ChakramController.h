#pragma once
#include "engine/sound/Sound.h"
#include "framework/objects/Event.h"
#include "weapons/damage/Target.h"

class GunDamEffect;

// Zozuzi's blade. It rises, flies to its target and bursts there, jumps on to the nearest other foe, and comes back
// after the third stop. It cuts whomever it passes.
class ChakramController : public Component {
    COMPONENT(ChakramController)
public:
    float m_SqrBouncingRange = 36;
    Event<ChakramController&> m_OnMoveBack; // of this throw: subscribe after StartMove

    void LoadPrefabs() const;
    // The target is somebody's hit box, or just a place.
    void StartMove(HeroController* hero, Object& root, float damage, const Object& target);
    void ForceDestroy();

protected:
    void OnCreate() override;
    void OnFixedUpdate() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Vec2 Goal() const;
    void Aim();
    void StartFollow();
    void Rest();
    void Arrive();
    void Burst();
    void NextTarget();
    void DoMoveBack();
    bool Strike(const Target& foe, float damage) const;
    void SpawnDamFX() const;

    Ref<GunDamEffect> m_DamPrefab;
    ClipRef m_SoundBoom;
    float m_SubDmgRatio = 0.25f; // for the others in a burst
    float m_AOERange = 2;
    float m_Speed = 18;
    float m_TimeStop = 0.25f; // seconds
    int m_MaxDmgCount = 3;    // stops

    // Of one throw.
    Ref<HeroController> m_HeroController;
    Ref<Object> m_ChakramRoot;
    Target m_Target;
    std::optional<Vec2> m_Place; // instead of a target
    float m_Dmg = 100;
    int m_DmgCount = 0;
    int m_DamInstanceID = 0; // of the leg: a cut on the way and the burst at its end hurt a foe once
    bool m_HasDam = false;   // a burst has hurt somebody
    bool m_IsFollowing = false, m_IsMoveBack = false;
    Vec2 m_MoveDirect;
    float m_SinceAim = 0; // seconds
};
