#pragma once
#include "engine/draw/Renderers.h"
#include "engine/figures/Level.h"

// A stretch of one distant layer of a look, from its object's place to the right. Copies of it fit end to end.
class LayerStrip : public Renderer {
    COMPONENT(LayerStrip)
public:
    Text m_Level;
    int m_Layer = 0;
    float m_Width = 0;

    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

protected:
    void OnStart() override;

private:
    const figures::Level::Layer* m_Look = nullptr;
};
