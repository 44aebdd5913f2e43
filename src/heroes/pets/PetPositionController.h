#pragma once
#include "engine/core/Object.h"

// Keeps the point that a pet follows above and behind its hero, clear of ceilings and walls.
class PetPositionController : public Component {
    COMPONENT(PetPositionController)
protected:
    void OnFixedUpdate() override;

private:
    Ref<Object> m_Center; // on the hero, and mirrored with it
    Ref<Object> m_Target;
    float m_AreaHeight = 2, m_AreaWidth = 2;
};
