#pragma once
#include "engine/core/Object.h"

// A decoration that moves. It begins at a moment of its own, so that its copies don't move in step.
class EvnAnim : public Component {
    COMPONENT(EvnAnim)
public:
    Ref<Skeleton> m_Anim;

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void Play();

    Text m_AnimName;
};
