#pragma once
#include "engine/core/Object.h"

class HeroController;
class Target;
struct DamModel;

// The reach of the hero's fists and blades. Animations switch it on for a swing; it hurts with the swing's
// damage, else with the hero's.
class WeaponDamBox : public Component {
    COMPONENT(WeaponDamBox)
public:
    Ref<HeroController> m_HeroController;
    std::optional<float> m_SwingDam;
    bool m_IsCrit = false;

    void Refresh(); // a new swing: it can hurt everybody again, also those who are in it already

protected:
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

private:
    DamModel RecordFor(const Target& target) const;

    Ref<Collider> m_Collider;
    int m_InstanceID = 0;
};
