/*
 * Looks for layout mistakes in a tree of UI objects and can show a copy of an object without its
 * game components. CheckLayout walks the active objects and collects a line of text for cut
 * labels, buttons and toggles that can't be reached, and laid-out children that stick out or
 * overlap. It reads rectangles as they stand and runs a layout just around scrolled lists, so the
 * tree must have been laid out before. ShowWithoutGame builds such a tree from an original, with a
 * canvas around it where needed.
 */
#include "engine/ui/layout/CheckLayout.h"

#include "engine/draw/Renderers.h"
#include "engine/templates/Samples.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"

namespace {

// Slack in canvas units for both sticking out and overlapping. Neighbours at 0 to 100 and 99.5 to
// 200 pass, as the second is tested from 100.5 on.
constexpr float kTolerance = 1;

std::string PathOf(const Object& object, const Object& root) {
    // Climbs until it meets the root, so the object must be the root or lie below it.
    return &object == &root ? object.Name() : PathOf(*object.Parent(), root) + "/" + object.Name();
}

class Checker {
public:
    explicit Checker(const Object& root) : m_Root(root) {}

    void Check(Object& object, bool isScrolled) {
        const auto* canvas = object.GetComponent<Canvas>();
        // Ends the whole branch: nothing below an inactive object or a world canvas is checked.
        if (!object.IsActive() || (canvas && canvas->m_IsInWorld)) return;
        if (const auto* label = object.GetComponent<Label>(); label && label->IsCut())
            Tell(object, "its text is cut: " + label->m_Text);
        if (Lives<Button>(object) || Lives<Toggle>(object)) CheckReach(object);
        // Set before the children are checked, so those directly in the scroll view may stick out
        // as well. It holds for everything further down, where content is expected to reach past
        // the visible part.
        isScrolled = isScrolled || object.GetComponent<ScrollView>();
        // Overlaps count as mistakes just where a layout group places the children.
        if (object.GetComponent<LayoutGroup>()) CheckChildren(object, isScrolled);
        object.EachChild([&](Object& child) { Check(child, isScrolled); });
    }

    std::vector<std::string> problems;

private:
    template <class T>
    static bool Lives(const Object& object) {
        const T* part = object.GetComponent<T>();
        return part && part->IsLive();
    }

    void Tell(const Object& object, const std::string& what) {
        problems.push_back(PathOf(object, m_Root) + ": " + what);
    }

    // A button in a list counts where the list can bring it into sight. The list is left as it stood.
    static const Object* WhatCoversInSight(const Object& object) {
        auto* scroll = object.GetComponentInParent<ScrollView>();
        if (!scroll) return Finger::WhatCovers(object);
        const Vec2 before = scroll->Offset();
        scroll->Show(object);
        // Show changes the offset; the layout has to follow before the hit test can see the
        // element at its new place.
        Layout::Run(*scroll->GetObject());
        const Object* top = Finger::WhatCovers(object);
        // If the offset went from (0, 0) to (0, 300), this scrolls by (0, -300). The second layout
        // then puts the elements back, too.
        scroll->ScrollBy(before - scroll->Offset());
        Layout::Run(*scroll->GetObject());
        return top;
    }

    void CheckReach(const Object& object) {
        const Object* top = WhatCoversInSight(object);
        // A hit on the object itself or on one of its ancestors is fine. No hit at all counts as
        // unreachable.
        if (top && (top == &object || object.IsBelow(*top))) return;
        Tell(object, top ? "it can't be pressed, '" + top->Name() + "' lies over it" : "it can't be pressed");
    }

    void CheckChildren(const Object& parent, bool isScrolled) {
        const Rect room = UIRect::Of(parent).CanvasRect();
        std::vector<std::pair<const Object*, Rect>> placed;
        parent.EachChild([&](const Object& child) {
            const auto* rect = child.IsActive() ? child.GetComponent<UIRect>() : nullptr;
            // Inactive and free children are neither tested nor kept for comparison with later
            // ones.
            if (!rect || rect->m_IsFree) return;
            const Rect r = rect->CanvasRect();
            const bool isInside = r.x >= room.x - kTolerance && r.Right() <= room.Right() + kTolerance &&
                                  r.y >= room.y - kTolerance && r.Top() <= room.Top() + kTolerance;
            if (!isInside && !isScrolled) Tell(child, "it sticks out of its parent");
            const Rect inner{r.x + kTolerance, r.y + kTolerance, r.w - 2 * kTolerance, r.h - 2 * kTolerance};
            // Compares with earlier siblings only, so each overlapping pair is told once, at the
            // later child.
            for (const auto& [other, area] : placed)
                if (inner.Overlaps(area)) Tell(child, "it overlaps '" + other->Name() + "'");
            placed.emplace_back(&child, r);
        });
    }

    const Object& m_Root;
};

bool IsPartOfLook(const Component& component) {
    const reflect::Record& type = component.GetRecord();
    const reflect::Record* const kLook[] = {
        &reflect::recordOf<UIRect>,      &reflect::recordOf<Canvas>,        &reflect::recordOf<CanvasGroup>,
        &reflect::recordOf<Graphic>,     &reflect::recordOf<Button>,        &reflect::recordOf<Toggle>,
        &reflect::recordOf<Slider>,      &reflect::recordOf<InputField>,    &reflect::recordOf<ScrollView>,
        &reflect::recordOf<LayoutGroup>, &reflect::recordOf<RecyclingList>, &reflect::recordOf<Mask>,
        &reflect::recordOf<Renderer>,    &reflect::recordOf<Sample>};
    // IsA also accepts derived types, so a new kind of graphic or layout group stays without an
    // entry of its own. Other components that belong to the look must be listed, or DropGame
    // removes them.
    return std::any_of(std::begin(kLook), std::end(kLook), [&](const auto* look) { return type.IsA(*look); });
}

void DropGame(Object& object) {
    for (std::size_t i = 0; i < object.Components().size(); i++)
        if (!IsPartOfLook(*object.Components()[i])) Object::DestroyComponent(object.Components()[i].get());
    object.EachChild(DropGame);
}

}

std::vector<std::string> CheckLayout(Object& root) {
    Checker checker(root);
    checker.Check(root, false);
    return checker.problems;
}

Object* InstantiateWithoutGame(const Object& original, Object* parent) {
    // The first copy is stripped where no hook runs, and only the stripped one is copied to its
    // real parent. Copying there directly would let the game components start before they could be
    // removed.
    Object* look = Object::Instantiate(original, World::Get().Templates()); // where no hook runs
    DropGame(*look);
    Object* shown = Object::Instantiate(*look, parent);
    Object::Destroy(look);
    return shown;
}

Object* ShowWithoutGame(const Object& original) {
    // An element without a canvas of its own needs one around it to be laid out and drawn;
    // anything else is shown without a given parent.
    const bool isPart = original.GetComponent<UIRect>() && !original.GetComponent<Canvas>();
    if (!isPart) return InstantiateWithoutGame(original, nullptr);
    Object* shown = InstantiateWithoutGame(original, UI::CreateCanvas("canvas", 0));
    UIRect::Of(*shown).m_IsFree = true;
    return shown;
}
