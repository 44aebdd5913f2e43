#include "engine/ui/pointer/Fingertip.h"

#include "engine/core/Hooks.h"
#include "engine/ui/layout/Canvases.h"
#include "engine/ui/widgets/ScrollView.h"

namespace {

template <class Test>
const Object* FindUpwards(const Object* from, Test test) {
    while (from && !test(*from)) from = from->Parent();
    return from;
}

// How far a number lies outside of a span.
float Beyond(float at, float low, float high) { return std::max({low - at, at - high, 0.0f}); }

// Small buttons around a point that nothing else there covers, not even in part.
struct ButtonsAround {
    struct Button {
        Object* object;
        Rect area;
        float distance;
    };
    Vec2 point;
    std::vector<Button> found;

    void Enter(Object& object, const ElementState& state) {
        const UIRect* rect = object.GetComponent<UIRect>();
        if (!rect || !state.blocksPointer) return;
        const Rect area = rect->CanvasRect();
        if (rect->ContainsPoint(point) && state.clip.Contains(point)) {
            if (Canvases::TakesHits(object))
                std::erase_if(found, [&](const Button& button) { return Overlap(button.area, area); });
            return;
        }
        if (area.w <= 0 || area.h <= 0 || !Fingertip::IsButton(object) || !IsInside(area, state.clip)) return;
        const Vec2 way{Beyond(point.x, area.x, area.Right()), Beyond(point.y, area.y, area.Top())};
        if (way.x <= Room(area.w) && way.y <= Room(area.h)) found.push_back({&object, area, way.Length()});
    }
    void Leave(Object&, const ElementState&) {}

    static float Room(float size) { return std::max(0.0f, Fingertip::kWidth - size) / 2; }
    static bool Overlap(Rect a, Rect b) { return WithoutSeam(a).Overlaps(b); }
    static bool IsInside(Rect a, Rect b) {
        const Rect inner = WithoutSeam(a);
        return b.Contains({inner.x, inner.y}) && b.Contains({inner.Right(), inner.Top()});
    }
    static Rect WithoutSeam(Rect r) { // neighbours in a row may overlap by rounding
        constexpr float kSeam = 1;
        return {r.x + kSeam, r.y + kSeam, r.w - 2 * kSeam, r.h - 2 * kSeam};
    }
};

}

bool Fingertip::IsButton(const Object& element) {
    return !element.GetComponent<ScrollView>() && std::ranges::any_of(element.Components(), [](const auto& component) {
        return component->IsLive() && (Hooks::AnswersClick(*component) || Hooks::AnswersPress(*component));
    });
}

Object* Fingertip::FindPressed(Vec2 position) {
    auto& canvases = World::Get().Module<Canvases>();
    Object* top = canvases.TopAt(position);
    if (FindUpwards(top, IsButton)) return top;
    ButtonsAround around{position};
    canvases.Visit(around);
    const auto nearest = std::ranges::min_element(around.found, {}, &ButtonsAround::Button::distance);
    return nearest == around.found.end() ? top : nearest->object;
}
