#pragma once
#include "engine/draw/ScrollingSprite.h"

// Moves a picture through its sprite: sand or water that rushes by.
class ScrollingBG : public Component {
    COMPONENT(ScrollingBG)
public:
    float m_VelocityX = 0, m_VelocityY = 0; // pictures a second, to the left and down
    Ref<ScrollingSprite> m_MeshRender;

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    int m_Order = 0;
};
