#pragma once
#include <functional>

#include "engine/core/Object.h"

enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InBounce,
    OutBounce,
};
float Eased(Ease ease, float progress);

// A sequence of changes over time. It belongs to an object and ends with it:
//
//     Tween::On(box).Scale(1.1f, 0.2f).Scale(1, 0.1f).Then([this] { ShowText(); }).Id("show").RealTime();
//
// Steps follow each other; `With()` lets the next one run together with the last. It starts in the next tween phase.
// Whatever a callback uses must live as long as the object, or be named by `OwnedBy`.
class Tween {
public:
    static Tween On(Object* target);
    static Tween On(Component* target) { return On(target->GetObject()); }

    Tween& Move(Vec2 worldTo, float seconds, Ease ease = Ease::OutQuad);
    Tween& MoveX(float worldTo, float seconds, Ease ease = Ease::OutQuad);
    Tween& MoveY(float worldTo, float seconds, Ease ease = Ease::OutQuad);
    Tween& MoveLocal(Vec2 to, float seconds, Ease ease = Ease::OutQuad);
    Tween& MoveBy(Vec2 by, float seconds, Ease ease = Ease::OutQuad);      // from where it starts
    Tween& BlendMoveBy(Vec2 by, float seconds, Ease ease = Ease::OutQuad); // adds to other moves
    // From where it starts through all points, at an even speed.
    Tween& MovePath(std::vector<Vec2> points, float seconds, Ease ease = Ease::Linear, bool isCurved = true);
    Tween& Anchored(Vec2 to, float seconds, Ease ease = Ease::OutQuad); // a UI element's anchored position
    Tween& Scale(float to, float seconds, Ease ease = Ease::OutQuad) { return Scale(Vec2{to, to}, seconds, ease); }
    Tween& Scale(Vec2 to, float seconds, Ease ease = Ease::OutQuad);
    Tween& Rotate(float toDegrees, float seconds, Ease ease = Ease::OutQuad); // local, the short way round
    Tween& Fade(float toAlpha, float seconds, Ease ease = Ease::OutQuad);     // group, graphic or renderer alpha
    Tween& Tint(Color to, float seconds, Ease ease = Ease::OutQuad);
    Tween& Fill(float to, float seconds, Ease ease = Ease::OutQuad); // an image's fill amount
    Tween& Value(float from, float to, float seconds, std::function<void(float)> set, Ease ease = Ease::Linear);
    Tween& Wait(float seconds);
    Tween& Then(std::function<void()> callback);
    Tween& With();

    Tween& Id(std::string_view id);
    Tween& OwnedBy(const Object* owner); // it ends with this one, too; KillOn finds it by both
    Tween& OwnedBy(const Component* owner) { return OwnedBy(owner->GetObject()); }
    Tween& RealTime(bool on = true);
    Tween& Loops(int count, bool isYoyo = false); // -1: for ever; a yoyo runs every other round backwards, uncalled
    Tween& Delay(float seconds);
    std::uint64_t Handle() const { return m_Handle; }

    static bool IsPlaying(std::uint64_t handle);
    static void Kill(std::uint64_t handle); // no callback runs
    static void Kill(std::string_view id);
    static void KillOn(const Object* target);
    static void Pause(std::uint64_t handle);
    static void Play(std::uint64_t handle);
    static void PauseAll(); // but those in real time
    static void PlayAll();

private:
    template <class F>
    Tween& Edit(F&& f);
    template <class Begin>
    Tween& Add(float seconds, Ease ease, Begin begin);
    std::uint64_t m_Handle = 0;
};
