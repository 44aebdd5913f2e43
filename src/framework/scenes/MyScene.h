#pragma once
#include "engine/core/World.h"

// The base of every screen. A screen that overrides OnStart calls MyScene::OnStart() first.
class MyScene : public Component {
    COMPONENT(MyScene)
public:
    void TrackView();

protected:
    void OnStart() override;
};
