/*
 * Draws a skeleton in layers: fading afterimages at the back, then the figure, then a white
 * silhouette while it is struck. Body works out the corners of each visible bone once, and all its
 * layers reuse them. Afterimages are left and aged while time advances, and drawn later from the
 * joints and place they copied. Until a figure's pictures are ready, its body draws nothing.
 */
#include "engine/figures/Animator.h"
#include "engine/figures/FigureLibrary.h"
#include "engine/figures/FigurePictures.h"
#include "engine/figures/Skeleton.h"
#include "engine/ui/layout/UIRect.h"

using figures::Figure;
using figures::Joint;
using figures::PartPicture;
using Detail = figures::FigurePictures::Detail;

namespace {

// An image lives for six gaps, so about six are visible at a time.
constexpr float kAfterimageGap = 0.04f, kAfterimageSeconds = 0.24f;
constexpr Color kAfterimage{0.75f, 0.9f, 1, 0.3f};

const std::vector<PartPicture>* PicturesOf(const Figure& figure, Detail detail) {
    return World::Get().Module<figures::FigurePictures>().Ready(figure, detail);
}

// On a menu's stage a figure stands twice as tall as in a fight. One that is large by itself is fine enough, and so
// is a faint glow.
Detail DetailOf(const Skeleton& skeleton, const Figure& figure) {
    constexpr float kStageHeight = 220, kLeastEnlarged = 1.5f, kFaint = 0.3f;
    if (skeleton.m_Color.a < kFaint) return Detail::Usual;
    const UIRect* element = skeleton.GetComponent<UIRect>();
    const float height = element ? element->GetRect().h : 0;
    // The limit is 220 for a figure of height 100 and 300 for one of height 200. Without a UIRect
    // the height is 0, which gives the usual detail.
    return height >= std::max(kStageHeight, figure.height * kLeastEnlarged) ? Detail::Fine : Detail::Usual;
}

// The quads of one figure: behind heroes a light edge around the whole, then each group of bones with its outline, so
// that a limb stands out from the body but not the forearm from the upper arm.
class Body {
public:
    Body(const Figure& figure, const std::vector<Joint>& joints, const std::set<std::string, std::less<>>& shown,
         const Affine& toCanvas, Detail detail = Detail::Usual)
        : m_Figure(figure), m_Pictures(PicturesOf(figure, detail)), m_Corners(joints.size()), m_IsDrawn(joints.size()) {
        // Joints, bones and pictures share one index. Without pictures the loop doesn't run and
        // m_IsDrawn stays false throughout, which keeps the drawing methods from touching the null
        // pointer.
        for (std::size_t i = 0; m_Pictures && i < joints.size(); i++) {
            const figures::Bone& bone = figure.bones[i];
            // A bone marked hidden appears only while the animation shows its name.
            m_IsDrawn[i] = (*m_Pictures)[i].fill && (!bone.isHidden || shown.contains(bone.name));
            if (!m_IsDrawn[i]) continue;
            const Affine place = toCanvas * joints[i].ToFigure();
            const Rect area = (*m_Pictures)[i].area;
            m_Corners[i] = {place.Point({area.x, area.y}), place.Point({area.Right(), area.y}),
                            place.Point({area.Right(), area.Top()}), place.Point({area.x, area.Top()})};
        }
    }

    void Draw(Batch& batch, Color tint, Color edge) const {
        // The edge's opacity just tells whether the colour is set; what is drawn takes the tint's
        // opacity, so the edge fades with the figure.
        if (edge.a <= 0) edge = ColorOf("edge", 1);
        if (m_Figure.isHero)
            for (const auto& group : m_Figure.drawnBones)
                Draw(batch, group, &PartPicture::halo, [&](int) { return edge.WithAlpha(tint.a); });
        for (const auto& group : m_Figure.drawnBones) {
            if (group.size() > 1) // else the fill has it
                Draw(batch, group, &PartPicture::outline, [&](int) { return ColorOf("line", tint.a); });
            // Fills follow all outlines of their group and cover the lines between its bones,
            // leaving a line around the whole group.
            Draw(batch, group, &PartPicture::fill, [&](int bone) { return tint * ShadeOf(bone); });
        }
    }

    void DrawSilhouette(Batch& batch, Color color) const {
        // Groups of one bone use their outline picture here too, in a single flat colour.
        for (const auto& group : m_Figure.drawnBones)
            Draw(batch, group, &PartPicture::outline, [&](int) { return color; });
    }

private:
    template <class F>
    void Draw(Batch& batch, const std::vector<int>& bones, PictureRef PartPicture::*layer, const F& colorOf) const {
        for (const int bone : bones)
            if (m_IsDrawn[bone]) batch.Quad(*((*m_Pictures)[bone].*layer), m_Corners[bone], colorOf(bone));
    }
    Color ColorOf(std::string_view name, float alpha) const {
        const auto color = m_Figure.palette.find(name);
        // A colour that the palette lacks is drawn black.
        return (color == m_Figure.palette.end() ? Color{0, 0, 0} : color->second).WithAlpha(alpha);
    }
    Color ShadeOf(int bone) const {
        const float shade = m_Figure.farShade;
        // Far limbs are darkened with a little more blue: a shade of 0.8 gives 0.8, 0.8 and 0.864.
        // The cap keeps blue from passing 1.
        return m_Figure.bones[bone].isFar ? Color{shade, shade, std::min(shade * 1.08f, 1.0f)} : Color{};
    }

    // Held by reference, so a Body must not outlive its figure.
    const Figure& m_Figure;
    const std::vector<PartPicture>* m_Pictures; // none while they are being painted
    std::vector<std::array<Vec2, 4>> m_Corners;
    std::vector<char> m_IsDrawn;
};

}

// Joints and place are copies, so the image stays put while the skeleton moves on. The figure is
// only pointed at and has to outlive the image.
struct Skeleton::Afterimage {
    const Figure* figure;
    std::vector<Joint> joints;
    Affine toWorld;
    float age = 0;
};

// Constructor and destructor stand here because Animator and Afterimage are incomplete types in
// the header.
Skeleton::Skeleton() : m_Animator(std::make_unique<figures::Animator>()) {}
Skeleton::~Skeleton() = default;

void Skeleton::Draw(Batch& batch, const Affine& worldToCanvas) const {
    const Figure* figure = Animator().GetFigure();
    if (!figure) return;
    for (const Afterimage& old : m_Afterimages) {
        // At an age of 0.06 s this is 0.75, which makes the opacity 0.3 * 0.75 = 0.225 times the
        // figure's own.
        const float freshness = 1 - old.age / kAfterimageSeconds;
        Body(*old.figure, old.joints, {}, worldToCanvas * old.toWorld)
            .DrawSilhouette(batch, kAfterimage * Color{1, 1, 1, m_Color.a * freshness});
    }
    const Affine toCanvas = worldToCanvas * Affine::Shift(GetObject()->DrawnLag()) * FigureToWorld();
    const std::vector<Joint>& joints = CurrentPose().Joints();
    const Body body(*figure, joints, m_Animator->Shown(), toCanvas, DetailOf(*this, *figure));
    body.Draw(batch, m_Color, m_EdgeColor);
    // The struck bone's rotation serves as the amount of white: 0 is none, 0.5 half, and 1 or more
    // full. A negative index means the figure has no such bone.
    const float white = figure->struck < 0 ? 0 : Clamp01(joints[static_cast<std::size_t>(figure->struck)].degrees);
    if (white > 0) body.DrawSilhouette(batch, Color{}.WithAlpha(m_Color.a * white));
}

void Skeleton::LeaveAfterimages(float seconds) {
    // After switching off, the images that remain still age until they are gone.
    if (!m_IsAfterimageOn && m_Afterimages.empty()) return;
    for (Afterimage& old : m_Afterimages) old.age += seconds;
    std::erase_if(m_Afterimages, [](const Afterimage& old) { return old.age >= kAfterimageSeconds; });
    m_SinceAfterimage += seconds;
    const Figure* figure = m_Animator->GetFigure();
    if (!m_IsAfterimageOn || !figure || m_SinceAfterimage < kAfterimageGap) return;
    // Starts again from zero, so a long frame leaves one image, not several to catch up.
    m_SinceAfterimage = 0;
    m_Afterimages.push_back({figure, CurrentPose().Joints(), Affine::Shift(GetObject()->DrawnLag()) * FigureToWorld()});
}
