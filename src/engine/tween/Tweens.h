#pragma once
#include <deque>

#include "engine/tween/Tween.h"

// What one Tween does and how far it is.
class Sequence {
public:
    // Looks at the object as it is when the step begins; the answer sets a progress of 0 to 1, eased.
    using Begin = std::function<std::function<void(float)>(Object&)>;

    explicit Sequence(std::uint64_t handle, Object* object) : handle(handle), target(object) {}
    void Add(double seconds, Ease ease, Begin begin);
    void Add(std::function<void()> callback);
    // Goes on by `left`, up to the next callback that is due, and hands it over; none at the end of that time.
    const std::function<void()>* Advance();
    bool IsOver() const { return isKilled || !target || target->IsDying() || (owner && IsGone(*owner)); }

    std::uint64_t handle;
    Ref<Object> target;
    std::optional<Ref<const Object>> owner;
    std::string id;
    std::uint64_t madeInFrame = Time::Frame();
    double delay = 0, left = 0;
    int loops = 1;
    bool isYoyo = false, isRealTime = false, isPaused = false, isKilled = false, isNextParallel = false;

private:
    struct Step {
        double start = 0, seconds = 0;
        Ease ease = Ease::Linear;
        Begin begin;
        std::function<void(float)> set;
        std::function<void()> callback;
        bool isDone = false;
    };
    static bool IsGone(const Ref<const Object>& object) { return !object || object->IsDying(); }
    Step& Append(double seconds);
    std::size_t NextCallback(double until) const;
    void MoveTo(double time, std::size_t stepsBelow);
    void Set(Step& step, double time);
    bool StartNextRound();

    std::deque<Step> m_Steps; // their starts never fall; a callback may add some while it runs
    double m_Time = 0, m_Length = 0;
    bool m_IsBackwards = false;
};

class Tweens {
public:
    Tweens() {
        World::Get().On(Phase::Tweens, [this] { Play(); });
    }
    Sequence& Add(Object* target);
    Sequence* Find(std::uint64_t handle);
    template <class F>
    void Each(F&& f) {
        for (std::size_t i = 0; i < m_All.size(); i++)
            if (!m_All[i]->IsOver()) f(*m_All[i]);
    }

private:
    void Play();
    std::vector<std::unique_ptr<Sequence>> m_All; // by handle
    std::uint64_t m_NextHandle = 1;
};
