#pragma once
#include "engine/core/Object.h"

class HeroController;
class Image;

// Points from the edge of the screen to a hero beyond it.
class HeroPos : public Component {
    COMPONENT(HeroPos)
public:
    void SetHero(HeroController* hero);

protected:
    void OnStart() override { UpdatePos(); }
    void OnFixedUpdate() override { UpdatePos(); }

private:
    void UpdatePos();

    Ref<HeroController> m_Hero;
    Ref<Image> m_HeroAva;
    float m_Delta = 1.5f; // from the edge, in the world
    Ref<Object> m_ArrowRoot;
};
