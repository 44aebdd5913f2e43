#pragma once
#include "engine/draw/Renderers.h"
#include "engine/figures/Level.h"

// The pieces that a Scenery makes of its level. They only show; colliders are the game's.

// Ground, a platform or a wall in the background, around its object's place.
class GroundBlock : public Renderer {
    COMPONENT(GroundBlock)
public:
    struct Side { // the heights between which it ends there
        float from = 0, to = 0;
    };
    void Show(const figures::Level& level, const figures::Level::Block& block);
    const figures::Level::Block& Block() const { return m_Block; }
    std::vector<std::string> Props() const; // all that it may draw
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

private:
    figures::Level::Block m_Block; // where it was written: its pattern stays the same when it moves
    Color m_Top, m_Body;
    Side m_Left, m_Right;
    Side m_LeftFlank, m_RightFlank; // of a wall or a roof, not of a step in the road
    float m_Floor = 0;              // where its posts end
};

// The dark between two brinks, which breaks into the ground on both sides.
class ChasmView : public Renderer {
    COMPONENT(ChasmView)
public:
    static constexpr const char* kProp = "brink";

    void Show(const figures::Level& level, const figures::Level::Chasm& chasm);
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;

private:
    figures::Level::Chasm m_Chasm;
    figures::Level::Depth m_Depth;
};

// A picture whose own 0 0 lies at its object's place.
class SceneryProp : public SpriteRenderer {
    COMPONENT(SceneryProp)
public:
    void Show(const figures::Level::Prop& prop);
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;
};
