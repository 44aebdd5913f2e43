/*
 * Paints small pictures of a figure's head or of a weapon, and keeps each under the names it was
 * asked for. A failed drawing is kept as well, as an empty picture, so the same names aren't tried
 * again.
 */
#include "engine/figures/Portrait.h"

#include "engine/figures/FigureLibrary.h"

// The names are parted by white space and tried from left to right.
static const figures::Figure* FindFirst(const Text& names) {
    std::istringstream all(names);
    for (std::string name; all >> name;)
        if (const figures::Figure* figure = figures::FigureLibrary::Get().FindFigure(name)) return figure;
    return nullptr;
}

static PictureRef Draw(const Text& names) {
    const figures::Figure* figure = FindFirst(names);
    // A missing figure and a figure without a head bone both end as -1.
    const int head = figure ? figure->FindBone("head") : -1;
    if (head < 0) return nullptr;
    return PaintOutlined(figure->bones[head].shapes, figure->palette, {.pixelsPerUnit = 6, .outline = 1.5f});
}

PictureRef Portrait(const Text& figures) {
    // The key is the list as written: the same names in another order are drawn again.
    static std::map<Text, PictureRef> drawn;
    const auto known = drawn.find(figures);
    return known != drawn.end() ? known->second : drawn.emplace(figures, Draw(figures)).first->second;
}

static PictureRef DrawWeapon(const Text& name, const Text& holder) {
    const figures::Item* weapon = figures::FigureLibrary::Get().FindItem(name);
    const figures::Figure* figure = FindFirst(holder);
    if (!weapon || !figure) return nullptr;
    return PaintOutlined(weapon->shapes, figure->palette, {.pixelsPerUnit = 8, .outline = 1});
}

PictureRef WeaponPortrait(const Text& weapon, const Text& figure) {
    static std::map<std::pair<Text, Text>, PictureRef> drawn;
    // One search serves both cases: a new key gets an empty place, which is then filled.
    const auto [known, isNew] = drawn.try_emplace({weapon, figure});
    if (isNew) known->second = DrawWeapon(weapon, figure);
    return known->second;
}
