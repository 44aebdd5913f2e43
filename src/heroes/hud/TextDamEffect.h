#pragma once
#include "engine/core/Object.h"

class Canvas;
class Label;

// A number that pops up beside whoever was hurt or healed, and drifts away.
class TextDamEffect : public Component {
    COMPONENT(TextDamEffect)
public:
    Ref<Label> m_LbDam;
    Color m_ColorCrit;
    Color m_ColorBuff{0, 1, 0, 1};

    // Damage is below 0, healing above.
    static TextDamEffect* Spawn(Vec2 position, int amount, bool isCrit, bool isBySkill);

private:
    void Reset();
    void Show(int amount, bool isCrit, bool isBySkill);

    Color m_ColorDam, m_ColorSkill;
    Ref<Canvas> m_Canvas;
    float m_Scale = 1;
};
