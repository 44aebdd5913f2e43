#pragma once
#include "engine/core/Object.h"

class Collider;
class ZombieController;
struct ZombieModel;

// Hurts the hero who touches it: a fist, jaws, a blade. The attack's animation shows it for as long as it is dangerous.
class ZombieDamBox : public Component {
    COMPONENT(ZombieDamBox)
public:
    Ref<ZombieController> m_ZombieController;  // its damage counts
    std::shared_ptr<ZombieModel> m_ZombieData; // without an owner, this one's
    Ref<Collider> m_Collider;
    int m_InstanceID = 0;      // of the current blow
    bool m_AutoDisable = true; // off after a hit

    void SetOwnDamage(float damage); // of a box without an owner
    void ResetData();                // a new blow
    void EnableDamBox();
    void DisableDamBox();
    void RefreshDamBox(); // a new blow, which also hits who stands in it already

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnTriggerEnter(Collider& other) override;
};
