#pragma once
#include "engine/figures/Skeleton.h"

// Marks the ground under a falling bomb, for a while. It comes from the pool and goes back by itself.
class WarningBomb : public Component {
    COMPONENT(WarningBomb)
public:
    Ref<Skeleton> m_AnimWarning;

    void ShowWarning(float x, float y, float timeShow, bool loop);
    void HideWarning();

protected:
    void OnCreate() override { m_AnimName = m_AnimWarning->m_InitialAnimation; }

private:
    Text m_AnimName;
};
