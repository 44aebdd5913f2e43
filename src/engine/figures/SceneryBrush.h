#pragma once
#include "engine/draw/Batch.h"
#include "engine/draw/DrawnPictures.h"

namespace figures {

// The same number between 0 and 1 for the same place, so that scenery needs no memory.
float Chance(std::uint32_t seed, int index, std::uint32_t question);
const std::string& OneOf(const std::vector<std::string>& pictures, float chance);

// Draws pictures and areas given in world units.
class SceneryBrush {
public:
    SceneryBrush(Batch& batch, const Affine& toCanvas) : m_Batch(batch), m_ToCanvas(toCanvas) {}

    void Fill(Rect area, Color top, Color bottom) const;
    void Fill(Rect area, Color color) const { Fill(area, color, color); }
    void Prop(const std::string& name, Vec2 at, Vec2 scale, Color color) const;
    void Prop(const DrawnPictures::Drawn& prop, Vec2 at, Vec2 scale, Color color) const;
    // A part of a picture, given in its own units, stretched over an area: several make an endless row.
    void Tile(const std::string& name, Rect part, Rect area, Color top, Color bottom, bool isMirrored = false) const;
    // The middle of a picture in all its height, from one x to another.
    void Strip(const std::string& name, float left, float right, float y, Color color) const;

private:
    std::array<Vec2, 4> Corners(Rect area) const;

    Batch& m_Batch;
    Affine m_ToCanvas;
    PictureRef m_White = Picture::White();
};

}
