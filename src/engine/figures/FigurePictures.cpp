/*
 * Turns the shapes of a figure's bones into atlas pictures and tells which of them can be drawn
 * now. A figure's parts are looked up by its address and the detail, then by a text that describes
 * their looks, so equal parts of different figures are painted once. Planning the size happens at
 * once, while the painting itself is left to a recipe. Figures must therefore stay where they are
 * and keep their shapes and palette.
 */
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
        // Cuts the shade marks off to find the palette's name: "skin-2" is looked up as "skin".
        // The full text is in the key already, so shades of one colour stay apart.
        const std::string name = shape.color.substr(0, shape.color.find_first_of("!^-+"));
        if (const auto color = figure.palette.find(name); color != figure.palette.end())
            text << color->second.r << ',' << color->second.g << ',' << color->second.b;
        for (const float number : shape.numbers) text << ' ' << number;
    }
    // The line colour is no shape's own, but two palettes that differ only in it must not share
    // pictures.
    const auto line = figure.palette.find("line");
    if (line != figure.palette.end()) text << line->second.r << line->second.g << line->second.b;
    return text.str();
}

// A bone without shapes gets an empty part, so that the index of a part stays the index of its
// bone.
const std::vector<PartPicture>& FigurePictures::Of(const Figure& figure, Detail detail) {
    auto& parts = m_Figures[{&figure, detail}];
    if (parts.empty())
        for (std::size_t i = 0; i < figure.bones.size(); i++)
            parts.push_back(figure.bones[i].shapes.empty() ? PartPicture()
                                                           : Paint(figure, static_cast<int>(i), detail));
    return parts;
}

// The job that paints all its pictures; none for a bone that shows nothing.
static Painters::Job KeepPart(const PartPicture& part) {
    if (!part.fill) return nullptr;
    if (part.halo) AtlasPicture::Of(*part.halo).Keep();
    if (!part.isOutlined) AtlasPicture::Of(*part.outline).Keep(); // else only a silhouette needs it
    return AtlasPicture::Of(*part.fill).Keep();
}

void FigurePictures::Keep(const Figure& figure, Detail detail) {
    for (const PartPicture& part : Of(figure, detail)) KeepPart(part);
}

// Fine parts are only asked whether they are done, never waited for. If one isn't, the usual ones
// are tried, and these may be awaited.
const std::vector<PartPicture>* FigurePictures::Ready(const Figure& figure, Detail detail) {
    const std::vector<PartPicture>& parts = Of(figure, detail);
    Painters& painters = Painters::Get();
    if (!painters.AreAtWork()) return &parts;
    // Hurries all the jobs before the first wait, so that the later ones can get on in the
    // meantime.
    for (const PartPicture& part : parts)
        if (const Painters::Job job = KeepPart(part)) painters.Hurry(job);
    const auto isReady = [&](const PartPicture& part) {
        const Painters::Job job = KeepPart(part);
        return !job || (detail == Detail::Fine ? job->IsDone() : painters.Await(job));
    };
    if (std::ranges::all_of(parts, isReady)) return &parts;
    return detail == Detail::Fine ? Ready(figure, Detail::Usual) : nullptr;
}

const PartPicture& FigurePictures::Paint(const Figure& figure, int index, Detail detail) {
    const Bone& bone = figure.bones[index];
    const bool isAlone = std::ranges::find(figure.drawnBones, std::vector{index}) != figure.drawnBones.end();
    const PaintStyle style{
        .pixelsPerUnit = static_cast<float>(detail), .outline = kOutline, .halo = figure.isHero ? kHeroHalo : 0};
    // The mark is needed because a lone bone's fill has the outline joined in, so the same shapes
    // in a group need another picture.
    const auto [found, isNew] = m_Parts.try_emplace(Describe(bone.shapes, figure, style) + (isAlone ? " alone" : ""));
    PartPicture& part = found->second;
    if (!isNew) return part;
    try {
        const PaintingPlan plan = PlanPainting(bone.shapes, figure.palette, style);
        part.area = plan.area;
        part.isOutlined = isAlone;
        // Runs later, so the style and the flag are copied. If several figures share this part,
        // the recipe reads the one that asked first.
        const auto recipe = std::make_shared<Recipe>([&bone, &figure, style, isAlone] { // the library keeps its figures
            Painting painting = ::Paint(bone.shapes, figure.palette, style);
            if (isAlone) painting.JoinOutline(figure.palette);
            return PaintJob::Layers(std::move(painting.fill), std::move(painting.outline), std::move(painting.halo));
        });
        // The last number picks the layer, in the order in which the recipe returns them.
        part.fill = std::make_shared<AtlasPicture>(plan.pixels, recipe, 0);
        part.outline = std::make_shared<AtlasPicture>(plan.pixels, recipe, 1);
        if (figure.isHero) part.halo = std::make_shared<AtlasPicture>(plan.pixels, recipe, 2);
    } catch (const std::invalid_argument& mistake) {
        // The empty part stays in the map, so the same mistake isn't logged again for equal looks.
        Log::Error(figure.name + ", " + bone.name + ": " + mistake.what());
    }
    return part;
}

}
