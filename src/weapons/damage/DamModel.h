#pragma once
#include <vector>

#include "engine/values/Vec2.h"

enum class DamType : std::int32_t { Bullet, Blade, Electric, Laser, Burn, Chasm };

// One hit, as its target learns of it. Who changes it works on a copy.
struct DamModel {
    float m_Dam = 0;
    DamType m_DamType = DamType::Bullet;
    int m_InstanceID = 0; // from InGameManager::GenDamInstanceID
    Vec2 m_ImpactDirect;
    float m_Knockback = 0;
    bool m_IsCrit = false;
    bool m_DamBySkill = false;
};

// The damage ids that a target took: each hurts it once.
class DamHistory {
public:
    bool ReceiveDam(int instanceID); // false when it was taken before
    bool CheckCanReceiveDam(int instanceID) const;
    void ResetData() { m_ListDam.clear(); }

private:
    std::vector<int> m_ListDam; // in order
};
