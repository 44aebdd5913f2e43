#pragma once
#include "framework/scenes/MyScene.h"

// Stands where a screen will be: says so and leads back.
class SceneNotBuilt : public MyScene {
    COMPONENT(SceneNotBuilt)
protected:
    void OnStart() override;
};
