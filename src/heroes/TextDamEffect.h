#pragma once
#include "engine/core/Object.h"

class Label;

// A number that floats away from whoever was hurt or healed.
class TextDamEffect : public Component {
    COMPONENT(TextDamEffect)
public:
    Ref<Label> m_LbDam;

    // Damage is below 0, healing above.
    static TextDamEffect* Spawn(Vec2 position, int amount, bool isCrit, bool isBySkill);
};
