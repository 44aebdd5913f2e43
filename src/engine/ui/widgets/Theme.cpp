/*
 * Turns style and colour names into shapes drawn with a Brush. All looks live in constant tables
 * that are searched by name; boxes and buttons are rows of values for one shared routine each,
 * while special styles name a function of their own. Draw picks the table, settles how the alpha
 * is applied and hands over the box. The other functions answer questions about the same tables,
 * so a new row is known to both drawing and checks.
 */
#include "engine/ui/widgets/Theme.h"

#include <charconv>

#include "engine/ui/widgets/Brush.h"
#include "engine/values/Number.h"

namespace {

constexpr Color kWhite{1, 1, 1, 1}, kBlack{0, 0, 0, 1}, kNone{0, 0, 0, 0};
constexpr Color Hex(std::uint32_t rgb, float alpha = 1) { return Color::Hex(rgb, alpha); }

struct NamedColor {
    std::string_view name;
    Color color;
};
constexpr NamedColor kColors[] = {
    {"text", Hex(0xf3f6fc)},      {"dim", Hex(0x9fb0cf)},      {"gold", Hex(0xffcf4a)}, {"ruby", Hex(0xff5f87)},
    {"good", Hex(0x6fe08f)},      {"bad", Hex(0xff7b7b)},      {"blue", Hex(0x6fb0ff)}, {"dark", Hex(0x121a2b)},
    {"common", Hex(0x9fb0c4)},    {"uncommon", Hex(0x4fc878)}, {"rare", Hex(0x4a9dff)}, {"epic", Hex(0xb574ff)},
    {"legendary", Hex(0xffab2e)}, {"white", kWhite},           {"black", kBlack},       {"lime", Hex(0x8cf05a)},
};

// A table apart from kColors: "star" has a colour as an icon but isn't a colour name for ColorOf.
constexpr NamedColor kIconColors[] = {
    {"coin", Hex(0xffcf4a)},  {"gem", Hex(0xff5f87)},    {"bolt", Hex(0x7fd6ff)},  {"shard", Hex(0xb98cff)},
    {"star", Hex(0xffcf4a)},  {"shield", Hex(0x7fb2ff)}, {"heart", Hex(0xff6a6a)}, {"trophy", Hex(0xffcf4a)},
    {"crown", Hex(0xffcf4a)}, {"key", Hex(0xffcf4a)},    {"fire", Hex(0xff9a4a)},  {"chest", Hex(0xd9a066)},
};

constexpr float kPill = 1000; // as round as the height allows

struct BoxStyle {
    std::string_view name;
    float radius;
    float blur, drop, shadow;  // 0: none
    Color edgeTop, edgeBottom; // a line of two units around it; clear: none
    Color top, bottom;
};
// The columns follow BoxStyle: "panel" has a radius of 14 and a shadow with a blur of 12, a drop
// of 6 and an alpha of 0.47, then two edge colours and two fill colours, top before bottom.
constexpr BoxStyle kBoxes[] = {
    {"panel", 14, 12, 6, 0.47f, Hex(0x5a6f9f), Hex(0x3a4a70), Hex(0x34436a), Hex(0x222d49)},
    {"card", 10, 5, 3, 0.35f, Hex(0x46587f), Hex(0x2f3d5a), Hex(0x1c2640), Hex(0x1a2338)},
    {"strip", 8, 0, 0, 0, kNone, kNone, Hex(0x0e1526, 0.59f), Hex(0x0e1526, 0.59f)},
    {"tile", 8, 0, 0, 0, kNone, kNone, Hex(0x0e1526, 0.51f), Hex(0x0e1526, 0.51f)},
    {"pill", kPill, 0, 0, 0, kNone, kNone, Hex(0x0a1020, 0.75f), Hex(0x0a1020, 0.75f)},
    {"back", 8, 0, 0, 0, kNone, kNone, Hex(0x6fa0ff, 0.07f), Hex(0x6fa0ff, 0.02f)},
    {"veil", 10, 0, 0, 0, kNone, kNone, Hex(0x0a1020, 0.7f), Hex(0x0a1020, 0.7f)},
    {"input", 10, 0, 0, 0, Hex(0x5a6f9f), Hex(0x5a6f9f), Hex(0x111a2e), Hex(0x111a2e)},
    {"dot", kPill, 0, 0, 0, kWhite, kWhite, Hex(0xe5383f), Hex(0xe5383f)},
    {"sky", 0, 0, 0, 0, kNone, kNone, Hex(0x2a3c66), Hex(0x101828)},
    {"dim", 0, 0, 0, 0, kNone, kNone, Hex(0x060a14, 0.69f), Hex(0x060a14, 0.69f)},
};

struct ButtonStyle {
    std::string_view name;
    Color top, bottom, lip, text;
};
constexpr ButtonStyle kButtons[] = {
    {"primary", Hex(0xffc845), Hex(0xf59a1b), Hex(0xa85a08), Hex(0x3a2000)},
    {"secondary", Hex(0x4c8dff), Hex(0x2b66d9), Hex(0x17408f), kWhite},
    {"good", Hex(0x58d07a), Hex(0x2fa656), Hex(0x18703a), kWhite},
    {"danger", Hex(0xff6a6a), Hex(0xd93c46), Hex(0x8c1f2a), kWhite},
    {"plain", Hex(0x4a5b80), Hex(0x384767), Hex(0x222d47), Hex(0xe8eefb)},
};
// Kept out of kButtons, so it can't be asked for by name; Draw swaps it in for any button style
// when the box is disabled.
constexpr ButtonStyle kDisabled{"disabled", Hex(0x6b7690), Hex(0x525c74), Hex(0x333b4e), Hex(0xc3cad8)};

template <class Table>
auto Find(const Table& table, std::string_view name) {
    const auto found = std::find_if(std::begin(table), std::end(table), [&](auto& row) { return row.name == name; });
    return found == std::end(table) ? nullptr : &*found;
}

// Here y is the bottom edge, so the bottom inset raises y while the top inset only takes height.
Rect Inset(Rect r, float left, float bottom, float right, float top) {
    return {r.x + left, r.y + bottom, r.w - left - right, r.h - bottom - top};
}

void DrawButton(Brush& brush, const ButtonStyle& style, const Theme::Box& box) {
    constexpr float kLip = 4;
    const Rect r = box.rect;
    const float radius = std::min(box.radius < 0 ? 12 : box.radius, r.h / 2);
    const float sunk = box.isPressed ? kLip / 2 : 0;
    // Later shapes cover earlier ones: shadow, lip over the full rect, face, then shine. What the
    // face leaves free at the bottom is seen as the lip.
    brush.Shadow(r, radius, 4, 3, 0.43f);
    brush.Round(r, radius, style.lip, style.lip);
    // The face is always 4 lower than the rect. At rest it leaves 4 at the bottom; pressed, it
    // leaves 2 at the bottom and 2 at the top, so it moves down by 2 without changing size.
    const Rect face = Inset(r, 0, kLip - sunk, 0, sunk);
    brush.Round(face, radius, style.top, style.bottom);
    // At a height of 52 the shine is 44 * 0.42, about 18.5, and starts 3 below the top of the
    // face.
    const float shine = (r.h - 8) * 0.42f;
    brush.Round({face.x + 4, face.Top() - 3 - shine, face.w - 8, shine}, std::max(2.0f, radius - 4),
                kWhite.WithAlpha(0.18f), kWhite.WithAlpha(0.055f));
}

void DrawBox(Brush& brush, const BoxStyle& style, const Theme::Box& box) {
    constexpr float kEdge = 2;
    const Rect r = box.rect;
    // Half the height is the limit: in a box 20 high, both the panel's 14 and the pill's 1000
    // become 10. A radius of 0 in the box is a real value and overrides the style; only negative
    // ones fall back to it.
    const float radius = std::min(box.radius < 0 ? style.radius : box.radius, r.h / 2);
    Color edgeTop = style.edgeTop, edgeBottom = style.edgeBottom, top = style.top;
    // An accent also gives an edge to styles that have none, because the test below looks at the
    // replaced colour. The fill is tinted at the top only, so it fades into the style's own bottom
    // colour.
    if (box.accent) {
        edgeTop = *box.accent;
        edgeBottom = Color::Lerp(edgeTop, Hex(0x10182a), 0.35f);
        top = Color::Lerp(top, edgeTop, 0.38f);
    }
    // Square boxes end here, so they get neither shadow nor edge, even with an accent.
    if (radius <= 0) return brush.Fill(r, top, style.bottom);
    if (style.shadow > 0) brush.Shadow(r, radius, style.blur, style.drop, style.shadow);
    if (edgeTop.a <= 0) return brush.Round(r, radius, top, style.bottom);
    brush.Round(r, radius, edgeTop, edgeBottom);
    // The edge is the larger shape left showing around this one. Taking the edge's width off the
    // radius keeps the line equally wide around the corners.
    brush.Round(brush.Inside(r, kEdge), radius - kEdge, top, style.bottom);
}

// ---- boxes that are more than one

void DrawLevel(Brush& brush, const Theme::Box& box) {
    if (box.filled <= 0) return;
    const Rect room = brush.Inside(box.rect, 2);
    // Never narrower than it is high, so that both round ends fit: with a room of 96x10, a fill of
    // 0.05 would be 4.8 wide and becomes 10. An empty level has already returned, so it shows
    // nothing.
    const float width = std::max(room.h, room.w * Clamp01(box.filled));
    brush.Round({room.x, room.y, width, room.h}, room.h / 2, Color::Lerp(box.tint, kWhite, 0.25f), box.tint);
}
void DrawBar(Brush& brush, const Theme::Box& box) {
    const Rect r = box.rect;
    brush.Round(r, r.h / 2, Hex(0x0a1020, 0.86f), Hex(0x0a1020, 0.86f));
    DrawLevel(brush, box);
}
void DrawGauge(Brush& brush, const Theme::Box& box) {
    constexpr float kWidth = 7;
    brush.Ring(box.rect, kWidth, box.filled, box.tint);
}
void DrawEdges(Brush& brush, const Theme::Box& box) {
    constexpr float kWidth = 70;
    brush.Edges(box.rect, kWidth, box.tint);
}

void DrawKnob(Brush& brush, Rect r, Color tint = kWhite) {
    brush.Shadow(r, r.h / 2, 3, 1, 0.47f);
    brush.Round(r, r.h / 2, Color::Lerp(tint, kWhite, 0.2f), tint * Hex(0xd5ddec));
}
// Fits the signature that the table of special styles needs; a default argument doesn't change a
// function's type.
void DrawLooseKnob(Brush& brush, const Theme::Box& box) { DrawKnob(brush, box.rect, box.tint); }

void DrawSlider(Brush& brush, const Theme::Box& box) {
    constexpr float kTrack = 10, kKnob = 26;
    const Rect r = box.rect;
    // The copy keeps fill and tint, so DrawBar paints the level of the slider in a thinner rect.
    Theme::Box track = box;
    track.rect = {r.x, r.Center().y - kTrack / 2, r.w, kTrack};
    DrawBar(brush, track);
    // The knob travels the width less its own size and so stays within the ends: at 200 wide its
    // left side goes from 0 to 174, and half full puts it at 87, with its centre at 100.
    DrawKnob(brush, {r.x + (r.w - kKnob) * Clamp01(box.filled), r.Center().y - kKnob / 2, kKnob, kKnob});
}

void DrawToggle(Brush& brush, const Theme::Box& box) {
    const Rect r = box.rect;
    // The fill is read as a switch here; Toggle sets it to 0 or 1.
    const bool isOn = box.filled > 0.5f;
    const Color edge = isOn ? Hex(0x1f7a40) : Hex(0x1a2338);
    brush.Round(r, r.h / 2, edge, edge);
    brush.Round(brush.Inside(r, 2), r.h / 2 - 2, isOn ? Hex(0x3fbf68) : Hex(0x39476a),
                isOn ? Hex(0x5ad883) : Hex(0x465682));
    // Leaves 4 on each side: a toggle 30 high has a knob of 22.
    const float knob = r.h - 8;
    DrawKnob(brush, {isOn ? r.Right() - knob - 4 : r.x + 4, r.y + 4, knob, knob});
}

void DrawBadge(Brush& brush, const Theme::Box& box) {
    brush.Round(box.rect, box.radius < 0 ? 6 : box.radius, box.tint, Color::Lerp(box.tint, kBlack, 0.25f));
}

void DrawFill(Brush& brush, const Theme::Box& box) {
    // Unlike the other styles, a negative radius means square corners here, since there is no
    // radius of its own to fall back to.
    if (box.radius > 0)
        brush.Round(box.rect, box.radius, box.tint, box.tint);
    else
        brush.Fill(box.rect, box.tint, box.tint);
}

void DrawHeader(Brush& brush, const Theme::Box& box) {
    const Rect r = box.rect;
    brush.Fill(r, Hex(0x1b2540, 0.94f), Hex(0x141c32, 0.94f));
    brush.Fill({r.x, r.y, r.w, 2}, Hex(0x4a5d8c), Hex(0x4a5d8c));
    // This shadow lies below the header's rect and fades downwards over 8 units, so it covers what
    // is directly underneath.
    brush.Fill({r.x, r.y - 8, r.w, 8}, kBlack.WithAlpha(0.27f), kBlack.WithAlpha(0));
}

// Where a hero or a prize stands: light behind it, a shadow under its feet.
void DrawStage(Brush& brush, const Theme::Box& box) {
    const Rect r = box.rect;
    brush.Round(r, 12, Hex(0x3d5590, 0.55f), Hex(0x16203a, 0.55f));
    // The shadow starts at 22% and spans 56% of the width, which leaves 22% on the other side and
    // centres it.
    brush.Shadow({r.x + r.w * 0.22f, r.y + 24, r.w * 0.56f, 10}, 5, 10, 0, 0.63f);
}

// Around what is selected.
void DrawRing(Brush& brush, const Theme::Box& box) {
    constexpr float kWidth = 3;
    const Rect r = box.rect;
    const Color c = Theme::ColorOf("gold");
    brush.Fill({r.x, r.y, r.w, kWidth}, c, c);
    brush.Fill({r.x, r.Top() - kWidth, r.w, kWidth}, c, c);
    // The side strips are shorter by both horizontal ones, so no corner is painted twice; when
    // faded, an overlap would look denser.
    brush.Fill({r.x, r.y + kWidth, kWidth, r.h - 2 * kWidth}, c, c);
    brush.Fill({r.Right() - kWidth, r.y + kWidth, kWidth, r.h - 2 * kWidth}, c, c);
}

struct SpecialStyle {
    std::string_view name;
    void (*draw)(Brush&, const Theme::Box&);
};
// Draw searches this table first, so a name used here hides the same name among the buttons and
// boxes.
constexpr SpecialStyle kSpecial[] = {{"bar", DrawBar},       {"level", DrawLevel},    {"gauge", DrawGauge},
                                     {"edges", DrawEdges},   {"knob", DrawLooseKnob}, {"slider", DrawSlider},
                                     {"toggle", DrawToggle}, {"badge", DrawBadge},    {"fill", DrawFill},
                                     {"header", DrawHeader}, {"stage", DrawStage},    {"ring", DrawRing}};

std::optional<Color> HexColor(std::string_view digits) {
    if (digits.starts_with('#')) digits.remove_prefix(1);
    std::uint32_t value = 0;
    const char* end = digits.data() + digits.size();
    const auto [stop, error] = std::from_chars(digits.data(), end, value, 16);
    // The number has to use up all the digits, so "12g" fails, as does empty text. Values beyond
    // 32 bits end with an error too.
    if (error != std::errc() || stop != end) return std::nullopt;
    if (digits.size() == 6) return Hex(value);
    // With eight digits the last two are the alpha: "ff880080" gives ff8800 and 128 / 255, about
    // 0.5.
    if (digits.size() == 8) return Hex(value >> 8, static_cast<float>(value & 255) / 255);
    return std::nullopt;
}

}

// Tells an unknown name from a known one, which the fallback of ColorOf can't.
bool Theme::IsColor(std::string_view name) { return Find(kColors, name) || HexColor(name); }
// Names are tried before digits, and the fallback is used only when both fail.
Color Theme::ColorOf(std::string_view name, Color otherwise) {
    const NamedColor* known = Find(kColors, name);
    return known ? known->color : HexColor(name).value_or(otherwise);
}

Color Theme::IconColor(std::string_view icon) {
    const NamedColor* known = Find(kIconColors, icon);
    return known ? known->color : Hex(0xe8eefb);
}

float Theme::FontSize(std::string_view name) {
    if (name == "title") return kTitleFont;
    if (name == "text") return kTextFont;
    if (name == "small") return kSmallFont;
    // Text that is neither a name nor a number gives 0, so callers can take 0 as unknown.
    return ParseNumber<float>(name).value_or(0);
}

bool Theme::IsButtonStyle(std::string_view style) { return Find(kButtons, style); }
bool Theme::IsStyle(std::string_view style) {
    return IsButtonStyle(style) || Find(kBoxes, style) || Find(kSpecial, style);
}
std::vector<std::string_view> Theme::Styles() {
    std::vector<std::string_view> names;
    for (auto& s : kButtons) names.push_back(s.name);
    for (auto& s : kBoxes) names.push_back(s.name);
    for (auto& s : kSpecial) names.push_back(s.name);
    return names;
}
Color Theme::UsualColor(std::string_view style) {
    if (style == "bar" || style == "slider") return ColorOf("uncommon");
    return style == "badge" ? Hex(0xd93c46) : kWhite;
}
Color Theme::ButtonText(std::string_view style) {
    const ButtonStyle* known = Find(kButtons, style);
    // Styles that aren't buttons get the usual text colour, so the result can be used for any
    // style.
    return known ? known->text : ColorOf("text");
}

void Theme::Draw(Batch& batch, const Affine& place, const Box& box, float alpha) {
    const Color tint = box.tint.WithAlpha(box.tint.a * alpha);
    if (const SpecialStyle* special = Find(kSpecial, box.style)) {
        // The whole alpha goes into the brush and the tint becomes opaque. Fixed colours such as a
        // bar's track then fade along with the tint, and the alpha isn't applied twice: a tint of
        // 0.5 in a group of 0.5 draws at 0.25.
        Brush brush(batch, place, kWhite.WithAlpha(tint.a));
        Box opaque = box;
        opaque.tint.a = 1;
        return special->draw(brush, opaque);
    }
    // Buttons and boxes take their colours from the table, so the tint reaches them through the
    // brush. A style found in no table draws nothing.
    Brush brush(batch, place, tint);
    if (const ButtonStyle* button = Find(kButtons, box.style))
        DrawButton(brush, box.isDisabled ? kDisabled : *button, box);
    else if (const BoxStyle* known = Find(kBoxes, box.style))
        DrawBox(brush, *known, box);
}
