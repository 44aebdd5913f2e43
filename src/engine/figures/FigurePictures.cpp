#include "engine/figures/FigurePictures.h"

#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Painters.h"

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

const std::vector<PartPicture>* FigurePictures::Ready(const Figure& figure, Detail detail) {
    const std::vector<PartPicture>& parts = Of(figure, detail);
    Painters& painters = Painters::Get();
    if (!painters.AreAtWork()) return &parts;
    for (const PartPicture& part : parts)
        if (part.job) painters.Hurry(part.job);
    const auto isReady = [&](const PartPicture& part) {
        return !part.job || (detail == Detail::Fine ? part.job->IsDone() : painters.Await(part.job));
    };
    if (std::ranges::all_of(parts, isReady)) return &parts;
    return detail == Detail::Fine ? Ready(figure, Detail::Usual) : nullptr;
}

const PartPicture& FigurePictures::Paint(const Bone& bone, const Figure& figure, Detail detail) {
    const PaintStyle style{
        .pixelsPerUnit = static_cast<float>(detail), .outline = kOutline, .halo = figure.isHero ? kHeroHalo : 0};
    const auto [found, isNew] = m_Parts.try_emplace(Describe(bone.shapes, figure, style));
    PartPicture& part = found->second;
    if (!isNew) return part;
    try {
        const PaintingPlan plan = PlanPainting(bone.shapes, figure.palette, style);
        part.area = plan.area;
        part.job = Painters::Order([shapes = bone.shapes, palette = figure.palette, style] {
            Painting painting = ::Paint(shapes, palette, style);
            return std::vector{painting.fill, painting.outline, painting.halo};
        });
        part.fill = std::make_shared<AtlasPicture>(plan.pixels, part.job, 0);
        part.outline = std::make_shared<AtlasPicture>(plan.pixels, part.job, 1);
        if (figure.isHero) part.halo = std::make_shared<AtlasPicture>(plan.pixels, part.job, 2);
    } catch (const std::invalid_argument& mistake) {
        Log::Error(figure.name + ", " + bone.name + ": " + mistake.what());
    }
    return part;
}

}
