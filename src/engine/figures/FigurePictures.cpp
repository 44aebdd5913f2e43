#include "engine/figures/FigurePictures.h"

namespace figures {

constexpr float kOutline = 1.7f, kHeroHalo = 4.2f;

static std::string Describe(const std::vector<Shape>& shapes, const Figure& figure, const PaintStyle& style) {
    std::ostringstream text;
    text << style.pixelsPerUnit << ' ' << style.halo;
    for (const Shape& shape : shapes) {
        text << ' ' << static_cast<int>(shape.kind) << shape.color << '=';
        const std::string name = shape.color.substr(0, shape.color.find_first_of("!^-+"));
        if (const auto color = figure.palette.find(name); color != figure.palette.end())
            text << color->second.r << ',' << color->second.g << ',' << color->second.b;
        for (const float number : shape.numbers) text << ' ' << number;
    }
    const auto line = figure.palette.find("line");
    if (line != figure.palette.end()) text << line->second.r << line->second.g << line->second.b;
    return text.str();
}

const std::vector<PartPicture>& FigurePictures::Of(const Figure& figure, Detail detail) {
    auto& parts = m_Figures[{&figure, detail}];
    if (parts.empty())
        for (const Bone& bone : figure.bones)
            parts.push_back(bone.shapes.empty() ? PartPicture() : Paint(bone, figure, detail));
    return parts;
}

const PartPicture& FigurePictures::Paint(const Bone& bone, const Figure& figure, Detail detail) {
    const PaintStyle style{
        .pixelsPerUnit = static_cast<float>(detail), .outline = kOutline, .halo = figure.isHero ? kHeroHalo : 0};
    const auto [found, isNew] = m_Parts.try_emplace(Describe(bone.shapes, figure, style));
    PartPicture& part = found->second;
    if (!isNew) return part;
    try {
        Painting painting = ::Paint(bone.shapes, figure.palette, style);
        part.area = painting.area;
        part.fill = Picture::FromPixels(std::move(painting.fill));
        part.outline = Picture::FromPixels(std::move(painting.outline));
        if (figure.isHero) part.halo = Picture::FromPixels(std::move(painting.halo));
    } catch (const std::invalid_argument& mistake) {
        Log::Error(figure.name + ", " + bone.name + ": " + mistake.what());
    }
    return part;
}

}
