/*
 * Builds and controls the sequences of steps that move, fade and tint objects over time. A Tween
 * holds just a handle; each call of the chain looks the Sequence up in the world's Tweens and
 * changes it there. A step is a function that takes the object, notes where it starts from, and
 * returns another function that sets the value for a progress t. Settings such as Loops concern
 * the whole sequence, and the static functions reach running ones by handle, id or object.
 */
#include "engine/tween/Tween.h"

#include "engine/draw/Renderers.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/UI.h"

static Tweens& All() { return World::Get().Module<Tweens>(); }

Tween Tween::On(Object* target) {
    Tween tween;
    tween.m_Handle = All().Add(target).handle;
    return tween;
}

// ---- steps

template <class F>
Tween& Tween::Edit(F&& f) {
    // A sequence that no longer exists is passed over without a word, so a chain or an old handle
    // does no harm.
    if (Sequence* sequence = All().Find(m_Handle)) f(*sequence);
    return *this;
}
template <class Begin>
Tween& Tween::Add(float seconds, Ease ease, Begin begin) {
    return Edit([&](Sequence& s) { s.Add(seconds, ease, std::move(begin)); });
}

namespace {
// At the end exactly the end, whatever the rounding.
template <class T>
T Between(const T& from, const T& to, float t) {
    // Lerp may miss the end by a rounding error, and the object would then rest slightly off its
    // place.
    if (t == 1) return to;
    if constexpr (std::is_same_v<T, float>)
        return Lerp(from, to, t);
    else
        return T::Lerp(from, to, t);
}

// Most steps change one value of the object from what it is to what it shall be.
template <class T, class Get, class Set>
auto Change(T to, Get get, Set set) {
    // Works in two stages: the outer function reads the start value when it is given the object,
    // not when the chain is written, so a step can go on from where the one before it ended. The
    // inner one keeps a reference to the object, which has to live as long as the step runs.
    return [=](Object& object) {
        return [=, &object, from = get(object)](float t) { set(object, Between<T>(from, to, t)); };
    };
}

Vec2 PositionOf(const Object& o) { return o.Position(); }
void SetPositionOf(Object& o, Vec2 p) { o.SetPosition(p); }

// Points into the component itself, so that one function serves for reading and writing. A Graphic
// goes before a Renderer; null means that the object has neither.
Color* ColorOf(const Object& o) {
    if (auto* graphic = o.GetComponent<Graphic>()) return &graphic->m_Color;
    if (auto* renderer = o.GetComponent<Renderer>()) return &renderer->m_Color;
    return nullptr;
}
float* AlphaOf(const Object& o) {
    // A CanvasGroup goes first, so Fade changes the group's alpha and leaves the object's own
    // colour as it is.
    if (auto* group = o.GetComponent<CanvasGroup>()) return &group->m_Alpha;
    Color* color = ColorOf(o);
    return color ? &color->a : nullptr;
}
}

Tween& Tween::Move(Vec2 to, float seconds, Ease ease) {
    return Add(seconds, ease, Change(to, PositionOf, SetPositionOf));
}
Tween& Tween::MoveX(float to, float seconds, Ease ease) {
    const auto get = [](const Object& o) { return o.Position().x; };
    // Takes y afresh from the object each time, so that a MoveY running beside it isn't undone.
    return Add(seconds, ease, Change(to, get, [](Object& o, float x) { o.SetPosition({x, o.Position().y}); }));
}
Tween& Tween::MoveY(float to, float seconds, Ease ease) {
    const auto get = [](const Object& o) { return o.Position().y; };
    return Add(seconds, ease, Change(to, get, [](Object& o, float y) { o.SetPosition({o.Position().x, y}); }));
}
Tween& Tween::MoveLocal(Vec2 to, float seconds, Ease ease) {
    const auto get = [](const Object& o) { return o.LocalPosition(); };
    return Add(seconds, ease, Change(to, get, [](Object& o, Vec2 p) { o.SetLocalPosition(p); }));
}
Tween& Tween::MoveBy(Vec2 by, float seconds, Ease ease) {
    // The goal is worked out when the step begins, from the position at that moment.
    return Add(seconds, ease,
               [by](Object& object) { return Change(object.Position() + by, PositionOf, SetPositionOf)(object); });
}
Tween& Tween::BlendMoveBy(Vec2 by, float seconds, Ease ease) {
    return Add(seconds, ease, [by](Object& object) {
        // Adds only what is new since the last call, so that other movements of the object at the
        // same time are kept. With by = 10, t = 0.2 adds 2 and then t = 0.5 adds 3; done remembers
        // the last t. If t goes back, the difference is negative and the way is undone.
        return [&object, by, done = 0.0f](float t) mutable {
            object.SetLocalPosition(object.LocalPosition() + by * (t - std::exchange(done, t)));
        };
    });
}
Tween& Tween::Anchored(Vec2 to, float seconds, Ease ease) {
    const auto get = [](const Object& o) { return UIRect::Of(o).m_Anchored; };
    return Add(seconds, ease, Change(to, get, [](Object& o, Vec2 p) { UIRect::Of(o).SetAnchored(p); }));
}
Tween& Tween::Scale(Vec2 to, float seconds, Ease ease) {
    const auto get = [](const Object& o) { return o.LocalScale(); };
    return Add(seconds, ease, Change(to, get, [](Object& o, Vec2 s) { o.SetLocalScale(s); }));
}
Tween& Tween::Rotate(float to, float seconds, Ease ease) {
    return Add(seconds, ease, [to](Object& object) {
        const float from = object.LocalRotation();
        // Turns by the difference that DeltaAngle gives, so the rotation ends at from + by and not
        // necessarily at the number `to`.
        return [&object, from, by = DeltaAngle(from, to)](float t) { object.SetLocalRotation(from + by * t); };
    });
}
Tween& Tween::Fade(float to, float seconds, Ease ease) {
    // An object without any alpha starts from 1 and the setter does nothing, so the step merely
    // takes its time.
    const auto get = [](const Object& o) { return AlphaOf(o) ? *AlphaOf(o) : 1; };
    return Add(seconds, ease, Change(to, get, [](Object& o, float alpha) {
                   if (float* own = AlphaOf(o)) *own = alpha;
               }));
}
Tween& Tween::Tint(Color to, float seconds, Ease ease) {
    const auto get = [](const Object& o) { return ColorOf(o) ? *ColorOf(o) : Color(); };
    return Add(seconds, ease, Change(to, get, [](Object& o, Color color) {
                   if (Color* own = ColorOf(o)) *own = color;
               }));
}
Tween& Tween::Fill(float to, float seconds, Ease ease) {
    return Add(seconds, ease, [to](Object& object) {
        // The object must have an Image when the step begins, as its fill amount is read at once.
        Ref<Image> image = object.GetComponent<Image>();
        return [image, to, from = image->m_FillAmount](float t) { image->SetFill(Between(from, to, t)); };
    });
}
Tween& Tween::Value(float from, float to, float seconds, std::function<void(float)> set, Ease ease) {
    // Needs nothing from the object: from is fixed when the chain is written, and set gets each
    // value in between.
    return Add(seconds, ease, [=](Object&) { return [=](float t) { set(Between(from, to, t)); }; });
}
Tween& Tween::Wait(float seconds) {
    return Add(seconds, Ease::Linear, [](Object&) { return [](float) {}; });
}

namespace {
// A route that is walked at an even speed.
class Route {
public:
    // Turns the points into a chain of short straight pieces and notes the length up to each. A
    // curve through 3 points becomes 2 * 16 pieces, so 33 points.
    Route(std::vector<Vec2> points, bool isCurved) {
        constexpr int kPieces = 16; // between two points of a curve
        for (std::size_t i = 0; i + 1 < points.size(); i++)
            for (int k = 0; isCurved && k < kPieces; k++) Reach(OnCurve(points, i, static_cast<float>(k) / kPieces));
        // The loop above leaves out the end of a curve, so the last point is added here. A
        // straight route skips that loop and takes all its points from here.
        for (std::size_t i = isCurved ? points.size() - 1 : 0; i < points.size(); i++) Reach(points[i]);
    }
    Vec2 At(float part) const {
        const float way = part * m_Way.back();
        // Finds the first point that lies at or beyond the way walked. With lengths 0, 2, 8 and
        // part = 0.5 the way is 4, so next is 2 and the place is (4 - 2) / (8 - 2), a third of the
        // last piece.
        const auto next = static_cast<std::size_t>(std::lower_bound(m_Way.begin(), m_Way.end(), way) - m_Way.begin());
        // Curves such as Back leave the range from 0 to 1; the route then stays at its first or
        // last point.
        if (next == 0 || next == m_Way.size()) return next == 0 ? m_Points.front() : m_Points.back();
        // The way is beyond the point before and not beyond this one, so the divisor is above 0
        // even if the route has the same point twice.
        return Vec2::Lerp(m_Points[next - 1], m_Points[next],
                          (way - m_Way[next - 1]) / (m_Way[next] - m_Way[next - 1]));
    }

private:
    void Reach(Vec2 point) {
        // The length goes first, because m_Points.back() must still be the point before.
        m_Way.push_back(m_Way.empty() ? 0 : m_Way.back() + Vec2::Distance(m_Points.back(), point));
        m_Points.push_back(point);
    }
    // The smooth curve through all points (Catmull-Rom), between point i and the next.
    static Vec2 OnCurve(const std::vector<Vec2>& points, std::size_t i, float t) {
        // The first and last points have no neighbour on one side and stand in for it themselves.
        // At t = 0 the formula gives b, at t = 1 it gives c, so the pieces join.
        const Vec2 a = points[i > 0 ? i - 1 : 0], b = points[i], c = points[i + 1];
        const Vec2 d = points[std::min(i + 2, points.size() - 1)];
        return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) /
               2;
    }
    std::vector<Vec2> m_Points;
    std::vector<float> m_Way; // from the start to each
};
}

Tween& Tween::MovePath(std::vector<Vec2> points, float seconds, Ease ease, bool isCurved) {
    return Add(seconds, ease, [points = std::move(points), isCurved](Object& object) {
        // The route starts where the object is when the step begins. It therefore has at least one
        // point, which Route needs.
        std::vector<Vec2> all{object.Position()};
        all.insert(all.end(), points.begin(), points.end());
        return [&object, route = Route(std::move(all), isCurved)](float t) { object.SetPosition(route.At(t)); };
    });
}

Tween& Tween::Then(std::function<void()> callback) {
    return Edit([&](Sequence& s) { s.Add(std::move(callback)); });
}
Tween& Tween::With() {
    // Only sets a mark for the step that is added next, so it has to stand before that step in the
    // chain.
    return Edit([](Sequence& s) { s.isNextParallel = true; });
}

// ---- the whole sequence

Tween& Tween::Id(std::string_view id) {
    return Edit([&](Sequence& s) { s.id = id; });
}
Tween& Tween::OwnedBy(const Object* owner) {
    return Edit([&](Sequence& s) { s.owner = owner; });
}
Tween& Tween::RealTime(bool on) {
    return Edit([&](Sequence& s) { s.isRealTime = on; });
}
Tween& Tween::Loops(int count, bool isYoyo) {
    return Edit([&](Sequence& s) { s.loops = count, s.isYoyo = isYoyo; });
}
Tween& Tween::Delay(float seconds) {
    return Edit([&](Sequence& s) { s.delay = seconds; });
}

bool Tween::IsPlaying(std::uint64_t handle) {
    const Sequence* sequence = All().Find(handle);
    // A handle whose sequence is gone counts as not playing, just like a paused one.
    return sequence && !sequence->isPaused;
}
static void KillIf(const std::function<bool(const Sequence&)>& matches) {
    All().Each([&](Sequence& s) { s.isKilled = matches(s); });
}
void Tween::Kill(std::uint64_t handle) {
    // Only marks the sequence; it isn't removed from the list at this point.
    if (Sequence* sequence = All().Find(handle)) sequence->isKilled = true;
}
void Tween::Kill(std::string_view id) {
    KillIf([&](const Sequence& s) { return s.id == id; });
}
static bool BelongsTo(const Sequence& s, const Object* object) {
    // An object counts if it is what moves or if it was named by OwnedBy. The owner is checked for
    // being set first, so a sequence without one never matches through it.
    return s.target == object || (s.owner && *s.owner == object);
}
void Tween::KillOn(const Object* target) {
    KillIf([&](const Sequence& s) { return BelongsTo(s, target); });
}
static void SetPaused(std::uint64_t handle, bool on) {
    if (Sequence* sequence = All().Find(handle)) sequence->isPaused = on;
}
void Tween::Pause(std::uint64_t handle) { SetPaused(handle, true); }
void Tween::Play(std::uint64_t handle) { SetPaused(handle, false); }
void Tween::PauseAll() {
    // Sequences in real time keep their state and run on through a pause of the game; one that was
    // already paused stays so.
    All().Each([](Sequence& s) { s.isPaused = s.isPaused || !s.isRealTime; });
}
void Tween::PlayAll() {
    // Ends each pause, including one that was set for a single handle by Pause.
    All().Each([](Sequence& s) { s.isPaused = false; });
}
