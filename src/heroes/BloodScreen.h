#pragma once
#include "engine/core/Object.h"

class Image;

// The red edge of the screen: it rests at an opacity that tells how little health is left.
class BloodScreen : public Component {
    COMPONENT(BloodScreen)
public:
    Ref<Image> m_ImgBloodScreen;
    float m_HPBase = 1, m_HP = 1, m_BaseOpacity = 0;

    void SetupHP(float health);
    void UpdateHP(float health);
    void ResetOpacity();
};
