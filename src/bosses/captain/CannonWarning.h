#pragma once
#include "engine/figures/Skeleton.h"

// Marks the stretch that a barrage comes down on.
class CannonWarning : public Component {
    COMPONENT(CannonWarning)
public:
    void StartWarning();
    void StopWarning();
    void Hide() { SetActive(false); }

private:
    Ref<Skeleton> m_AnimWarning;
    bool m_IsWarning = false;
};
