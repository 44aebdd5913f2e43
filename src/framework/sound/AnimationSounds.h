#pragma once
#include "engine/core/Component.h"

// The voice of a figure: an event of its animations plays the sound of that name, if this folder has one.
class AnimationSounds : public Component {
    COMPONENT(AnimationSounds)
public:
    Text m_Folder; // below Audio

protected:
    void OnCreate() override;
};
