#pragma once
#include "engine/core/Object.h"

class Image;

// The red edge of the screen. It flashes with each hit and stays after death. A hit makes what is left the new base.
class BloodScreen : public Component {
    COMPONENT(BloodScreen)
public:
    Ref<Image> m_ImgBloodScreen;
    float m_HPBase = 1, m_HP = 1;

    void SetupHP(float health);
    void UpdateHP(float health); // shows from the next ResetOpacity on
    void ResetOpacity();
    void DoHitted(float health);
    void DoDie();

protected:
    void OnCreate() override { SetupHP(1); }

private:
    void Flash();

    float m_BaseOpacity = 0; // where it rests
};
