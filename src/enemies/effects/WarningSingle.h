#pragma once
#include "engine/figures/Skeleton.h"

// Marks where something is going to land.
class WarningSingle : public Component {
    COMPONENT(WarningSingle)
public:
    Ref<Skeleton> m_Anim;

    void Show(float scale, bool loop, float timeShow);

protected:
    void OnCreate() override;

private:
    Vec2 m_FirstScale{1, 1};
};
