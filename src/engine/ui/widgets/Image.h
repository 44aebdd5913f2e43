#pragma once
#include "engine/ui/widgets/Graphic.h"

// A picture, on a box of the theme where it has a style; either may be missing.
class Image : public Graphic {
    COMPONENT(Image)
public:
    Text m_Picture;      // a resource path, "icon/coin"
    Text m_Style;        // "panel", "card", "bar"...; the theme knows them
    Text m_Accent;       // a colour's name for the edge of a card, "rare"
    float m_Radius = -1; // of the box; below 0: the style's own
    float m_Padding = 0; // around the picture
    bool m_PreservesAspect = true;
    float m_FillAmount = 1;
    bool m_FillsUpwards = false;

    void SetPicture(PictureRef picture); // none shows nothing
    void SetPicture(const Text& path);
    void SetStyle(const Text& style) { m_Style = style; }
    void SetFill(float amount) { m_FillAmount = amount; }
    const PictureRef& GetPicture() const;

    void Draw(Batch& batch, const Affine& toCanvas, float groupAlpha) const override;

private:
    void DrawBox(Batch& batch, const Affine& toCanvas, Rect rect, float groupAlpha) const;

    PictureRef m_Set;
};
