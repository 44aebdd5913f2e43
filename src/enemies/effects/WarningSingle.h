#pragma once
#include "engine/figures/Skeleton.h"

// Marks where something is going to land.
class WarningSingle : public Component {
    COMPONENT(WarningSingle)
public:
    void Show(float scale, bool loop, float timeShow);

protected:
    void OnCreate() override;

private:
    Ref<Skeleton> m_Anim;
    Vec2 m_FirstScale{1, 1};
};
