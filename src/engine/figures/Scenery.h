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
    void Show(const figures::Level& look);    // its ground and props as new children
    std::vector<PictureRef> Pictures() const; // of the distance
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

protected:
    void OnCreate() override;

private:
    std::shared_ptr<const figures::Level> m_Look;
};
