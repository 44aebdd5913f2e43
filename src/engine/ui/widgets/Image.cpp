/*
 * Draws a themed box and, inside its padding, a picture on top; either is skipped when its source
 * is missing. The picture comes from m_Set or else from the path in m_Picture, and each setter
 * clears the other source, so the latest call decides. A Button on the same object lends the box
 * its pressed and disabled look.
 */
#include "engine/ui/widgets/Image.h"

#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Theme.h"

REFLECT_COMPONENT(Image, Graphic,
                  FIELDS(m_Picture, m_Style, m_Accent, m_Radius, m_Padding, m_PreservesAspect, m_FillAmount,
                         m_FillsUpwards),
                  METHODS())

namespace {
Rect FitInto(Rect room, Vec2 picture) {
    // The smaller ratio keeps the whole picture inside: 100x50 in a room of 200x200 gets min(2, 4)
    // = 2, so 200x100, centred. A picture without a size would divide by zero, so it takes the
    // whole room.
    if (picture.x <= 0 || picture.y <= 0) return room;
    const Vec2 size = picture * std::min(room.w / picture.x, room.h / picture.y);
    return {room.Center().x - size.x / 2, room.Center().y - size.y / 2, size.x, size.y};
}
}

void Image::SetPicture(PictureRef picture) {
    m_Set = std::move(picture);
    m_Picture = nullptr;
}
void Image::SetPicture(const Text& path) {
    m_Set = nullptr;
    m_Picture = path;
}

const PictureRef& Image::GetPicture() const { return m_Set || m_Picture.empty() ? m_Set : Picture::Load(m_Picture); }

void Image::DrawBox(Batch& batch, const Affine& toCanvas, Rect rect, float groupAlpha) const {
    const Button* button = GetComponent<Button>();
    Theme::Box box{.style = m_Style, .rect = rect, .tint = m_Color, .radius = m_Radius, .filled = m_FillAmount};
    if (!m_Accent.empty()) box.accent = Theme::ColorOf(m_Accent);
    box.isDisabled = button && !button->m_Interactable;
    box.isPressed = button && button->IsPressed();
    Theme::Draw(batch, toCanvas, box, groupAlpha);
}

void Image::Draw(Batch& batch, const Affine& toCanvas, float groupAlpha) const {
    const Rect rect = UIRect::Of(*GetObject()).GetRect();
    if (!m_Style.empty()) DrawBox(batch, toCanvas, rect, groupAlpha);
    Rect room{rect.x + m_Padding, rect.y + m_Padding, rect.w - 2 * m_Padding, rect.h - 2 * m_Padding};
    const PictureRef& picture = GetPicture();
    if (!picture) return;
    if (m_PreservesAspect) room = FitInto(room, picture->Size());
    // The same fraction sizes the quad and picks the part of the picture, so a partial fill crops
    // it instead of squeezing it.
    Rect part{0, 0, 1, 1};
    (m_FillsUpwards ? part.h : part.w) = Clamp01(m_FillAmount);
    const Color tint = m_Color.WithAlpha(m_Color.a * groupAlpha);
    batch.Quad(*picture, toCanvas, {room.x, room.y, room.w * part.w, room.h * part.h}, tint, part);
}
