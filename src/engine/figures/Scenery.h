#pragma once
#include "engine/draw/Renderers.h"

namespace figures {
struct Level;
}

// Sky, sun, distant layers and haze of a level of assets/figures. They cover the whole view and move with the camera
// the less the farther they are. The level's ground and props come as children.
class Scenery : public Renderer {
    COMPONENT(Scenery)
public:
    Text m_Level;

    Scenery() { m_SortingOrder = -1000; }
    void SetLevel(const Text& name);
    void Show(const figures::Level& look); // its ground and props as new children
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

protected:
    void OnCreate() override;

private:
    std::shared_ptr<const figures::Level> m_Look;
};

// A block of earth with turf on top, around its object's place. It only shows; colliders are the game's.
class GroundBlock : public Renderer {
    COMPONENT(GroundBlock)
public:
    Vec2 m_Size{4, 1};
    Color m_Turf = Color::Hex(0x8aa04f), m_Soil = Color::Hex(0x6a4a58);

    GroundBlock() { m_SortingOrder = -100; }
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;
};
