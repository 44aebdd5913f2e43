#pragma once
#include "engine/figures/Skeleton.h"

// Marks the stretch that a barrage comes down on.
class CannonWarning : public Component {
    COMPONENT(CannonWarning)
public:
    Ref<Skeleton> m_AnimWarning;

    void StartWarning();
    void StopWarning();
    void Hide() { SetActive(false); }

private:
    bool m_IsWarning = false;
};
