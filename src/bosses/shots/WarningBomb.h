#pragma once
#include "engine/figures/Skeleton.h"

// Marks for a given time where a boss's bomb will come down. It comes from the pool and goes back by itself.
class WarningBomb : public Component {
    COMPONENT(WarningBomb)
public:
    void ShowWarning(float x, float y, float timeShow, bool loop);
    void HideWarning();

protected:
    void OnCreate() override { m_AnimName = m_AnimWarning->m_InitialAnimation; }

private:
    Ref<Skeleton> m_AnimWarning;
    Text m_AnimName;
};
