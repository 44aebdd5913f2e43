/*
 * Lays out, draws and hit-tests the canvases that are enabled. Drawing and hit-testing both walk
 * the screen canvases from lowest to highest with an ElementState that gathers alpha, clip and
 * pointer flags on the way down, so what is drawn last is also what a finger hits. World canvases
 * are drawn separately through the main camera and take no part in TopAt. A newly added canvas
 * sets m_HasNew, which forces a layout before it is drawn or hit.
 */
#include "engine/ui/layout/Canvases.h"

#include "engine/core/Hooks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Renderers.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/widgets/ScrollView.h"

namespace {

constexpr int kWorldLayer = 0, kCanvasLayer = 1;

Rect Common(Rect a, Rect b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    // Areas that don't meet give a size of 0 instead of a negative one: for 0 to 10 and 20 to 30,
    // x is 20 and the width max(0, 10 - 20) = 0.
    return {x, y, std::max(0.0f, std::min(a.Right(), b.Right()) - x), std::max(0.0f, std::min(a.Top(), b.Top()) - y)};
}

// Renderers know nothing of canvas groups.
class FadedBatch final : public Batch {
public:
    FadedBatch(Batch& target, float alpha) : m_Target(target), m_Alpha(alpha) {}

    void SetOrder(int layer, int order) override { m_Target.SetOrder(layer, order); }
    void Quad(const Picture& picture, const std::array<Vec2, 4>& corners, Color tint, Rect part) override {
        m_Target.Quad(picture, corners, Faded(tint), part);
    }
    void GradientQuad(const Picture& picture, const std::array<Vec2, 4>& corners, Color top, Color bottom,
                      Rect part) override {
        m_Target.GradientQuad(picture, corners, Faded(top), Faded(bottom), part);
    }
    void PushClip(Rect area) override { m_Target.PushClip(area); }
    void PopClip() override { m_Target.PopClip(); }

private:
    // A tint alpha of 0.8 in a group at 0.5 is drawn at 0.4.
    Color Faded(Color color) const { return color.WithAlpha(color.a * m_Alpha); }

    Batch& m_Target;
    float m_Alpha;
};

// Draws each element before its children.
struct Painter {
    Batch& batch;
    const Affine& worldToCanvas;

    void Enter(Object& object, const ElementState& state) {
        const Affine place = worldToCanvas * object.ToDrawn();
        for (std::size_t i = 0; i < object.Components().size(); i++) {
            Component& component = *object.Components()[i];
            if (!component.IsLive()) continue;
            if (const auto* graphic = CastTo<Graphic>(component))
                World::Guard(component, "drawn", [&] { graphic->Draw(batch, place, state.alpha); });
            else if (const auto* renderer = CastTo<Renderer>(component); renderer && renderer->m_IsVisible)
                World::Guard(component, "drawn", [&] {
                    FadedBatch faded(batch, state.alpha);
                    renderer->Draw(faded, worldToCanvas);
                });
        }
        // Pushed after the object's own components are drawn, so a mask clips its children but not
        // its own graphic. Leave must pop under the same condition, or the clips get out of
        // balance.
        if (const auto* mask = object.GetComponent<Mask>()) batch.PushClip(mask->Area());
    }
    void Leave(Object& object, const ElementState& state) {
        if (object.GetComponent<Mask>()) batch.PopClip();
        // After the children and outside the object's own clip, so the thumb lies over the
        // content.
        if (const auto* scroll = object.GetComponent<ScrollView>())
            scroll->DrawThumb(batch, worldToCanvas * object.ToDrawn(), state.alpha);
    }
};

// What is drawn last lies on top.
struct HitFinder {
    Vec2 point;
    Object* top = nullptr;

    void Enter(Object& object, const ElementState& state) {
        if (!state.blocksPointer || !state.clip.Contains(point)) return;
        const UIRect* rect = object.GetComponent<UIRect>();
        // Each later hit replaces the earlier one, so the walk must go from lowest to highest.
        if (rect && rect->ContainsPoint(point) && Canvases::TakesHits(object)) top = &object;
    }
    void Leave(Object&, const ElementState&) {}
};

// Whether `a` comes before `b` when the tree is read from above.
bool IsEarlier(const Object& a, const Object& b) {
    const auto path = [](const Object* o) {
        std::vector<int> indices;
        // The path holds the sibling indices from the root down, and vectors compare by their
        // first difference: {0, 2} comes before {1}. A parent's path is the beginning of its
        // child's and so comes first.
        for (; o->Parent(); o = o->Parent()) indices.push_back(o->SiblingIndex());
        std::reverse(indices.begin(), indices.end());
        return indices;
    };
    return path(&a) < path(&b);
}

bool IsPersistent(const Object& o) { return o.IsBelow(*World::Get().Persistent()); }

bool LiesBelow(const Canvas* a, const Canvas* b) {
    // The order decides first, then whether the canvas is below the persistent object, then the
    // place in the tree. For equal canvases the answer is false both ways, as std::sort demands.
    if (a->m_SortingOrder != b->m_SortingOrder) return a->m_SortingOrder < b->m_SortingOrder;
    const Object &left = *a->GetObject(), &right = *b->GetObject();
    if (IsPersistent(left) != IsPersistent(right)) return IsPersistent(right); // dialogs lie above the scene
    return IsEarlier(left, right);
}

const Canvas* CanvasOf(const Component& component) {
    // The canvas around the component has precedence; one inside it counts if there is none
    // around.
    const Canvas* around = component.GetComponentInParent<Canvas>();
    return around ? around : component.GetComponentInChildren<Canvas>();
}

}

ElementState ElementState::Above(const Object& canvas) {
    std::vector<const Object*> above;
    // Leaves out the canvas itself. Each canvas is walked from its own object, so a nested one
    // would otherwise miss the groups and masks further up.
    for (const Object* o = canvas.Parent(); o; o = o->Parent()) above.push_back(o);
    ElementState state;
    for (auto o = above.rbegin(); o != above.rend(); ++o) state.Enter(**o);
    return state;
}

void ElementState::Enter(const Object& object) {
    if (const auto* group = object.GetComponent<CanvasGroup>()) {
        // Groups can only add restrictions for the flags: once one above has switched a flag off,
        // none below can switch it on. Alphas multiply, so 0.5 inside 0.5 gives 0.25.
        alpha *= group->m_Alpha;
        isInteractable = isInteractable && group->m_Interactable;
        blocksPointer = blocksPointer && group->m_BlocksPointer;
    }
    if (const auto* mask = object.GetComponent<Mask>()) clip = Common(clip, mask->Area());
}

Canvases::Canvases() {
    World::Get().On(Phase::Layout, [this] { Layout(); });
    World::Get().On(Phase::Draw, [this] {
        if (m_HasNew) Layout();
    });
    ::Draw::OnCanvases([this](Batch& batch) { Draw(batch); });
}

void Canvases::Add(Canvas& canvas) {
    m_All.push_back(&canvas);
    // Enabling a canvas needn't change any parent, so the count of parent changes alone wouldn't
    // show that the cached list is stale.
    m_OutermostSince.reset();
    m_HasNew = true;
}
void Canvases::Remove(Canvas& canvas) {
    // Sweeps out references to canvases that are gone, too.
    std::erase_if(m_All, [&](const Ref<Canvas>& c) { return !c || c == &canvas; });
    m_OutermostSince.reset();
}

std::vector<Canvas*> Canvases::InOrder() {
    std::vector<Canvas*> canvases;
    for (const Ref<Canvas>& canvas : m_All)
        if (canvas && !canvas->m_IsInWorld) canvases.push_back(canvas.Get());
    std::sort(canvases.begin(), canvases.end(), LiesBelow);
    return canvases;
}

const std::vector<Ref<Canvas>>& Canvases::Outermost() {
    // An empty optional equals no count, so a reset always leads to a new list.
    if (m_OutermostSince == Object::ParentChanges()) return m_Outermost;
    m_OutermostSince = Object::ParentChanges();
    m_Outermost.clear();
    for (const Ref<Canvas>& canvas : m_All)
        if (canvas && !canvas->GetObject()->Parent()->GetComponentInParent<Canvas>()) m_Outermost.push_back(canvas);
    return m_Outermost;
}

void Canvases::Layout() {
    // Cleared first, so a canvas that appears during the layout sets it again and gets its own
    // layout before drawing.
    m_HasNew = false;
    Layout::Forget();
    for (const Ref<Canvas>& canvas : Outermost()) { // each does those inside it
        Object& object = *canvas->GetObject();
        // A world canvas isn't placed on the screen, as it has its own position and size.
        if (!canvas->m_IsInWorld) UIRect::Of(object).Place();
        Layout::Run(object);
    }
}

void Canvases::Draw(Batch& batch) {
    if (m_HasNew) Layout();
    const Affine screen;
    for (Canvas* canvas : InOrder()) {
        batch.SetOrder(kCanvasLayer, canvas->m_SortingOrder);
        Painter painter{batch, screen};
        WalkElements(*canvas->GetObject(), ElementState::Above(*canvas->GetObject()), painter);
    }
    const Camera* camera = Camera::Main();
    // Without a main camera the screen canvases are still drawn, but none of those in the world.
    if (!camera) return;
    const Affine worldToCanvas = camera->DrawnWorldToCanvas();
    for (std::size_t i = 0; i < m_All.size(); i++) {
        const Canvas* canvas = m_All[i].Get();
        if (!canvas || !canvas->m_IsInWorld) continue;
        batch.SetOrder(kWorldLayer, canvas->m_SortingOrder);
        Painter painter{batch, worldToCanvas};
        // Starts from a fresh state: groups and masks above a world canvas have no effect on it.
        WalkElements(*canvas->GetObject(), {}, painter);
    }
}

Object* Canvases::TopAt(Vec2 point) {
    if (m_HasNew) Layout(); // a finger may wait for what appears
    HitFinder finder{point};
    Visit(finder);
    return finder.top;
}

bool Canvases::TakesHits(const Object& element) {
    for (const auto& component : element.Components()) {
        if (!component->IsLive()) continue;
        const auto* graphic = CastTo<Graphic>(*component);
        // A graphic decides by its own flag, other components by whether they answer the pointer.
        // One yes is enough, so a graphic that lets the pointer through doesn't stop a button
        // beside it.
        if (graphic ? graphic->m_BlocksPointer : Hooks::AnswersPointer(*component)) return true;
    }
    return false;
}

bool Canvases::IsBelow(const Component& a, const Component& b) {
    const Canvas *left = CanvasOf(a), *right = CanvasOf(b);
    // If only `b` has a canvas, `a` counts as below; if only `a` has one, or neither, it doesn't.
    return left && right ? LiesBelow(left, right) : right != nullptr && !left;
}
