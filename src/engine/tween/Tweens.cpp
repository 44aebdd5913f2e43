/*
 * Moves tween sequences forward once per tween phase and runs their callbacks between the moves.
 * Play gives each running sequence its time for the frame in `left`; Sequence::Advance spends it
 * up to the next due callback, and Tell runs that callback before the sequence spends the rest.
 * Callbacks may add, kill or pause sequences meanwhile, so Play works on plain pointers and erases
 * finished sequences as its last act.
 */
#include "engine/tween/Tweens.h"

// ---- a sequence

Sequence::Step& Sequence::Append(double seconds) {
    // After With() the step shares the start of the last one, otherwise it starts at the end of
    // the longest so far. Steps of 0.2 and 0.5 seconds joined by With() both start at 0, and the
    // next one starts at 0.5.
    const double start = std::exchange(isNextParallel, false) && !m_Steps.empty() ? m_Steps.back().start : m_Length;
    m_Length = std::max(m_Length, start + seconds);
    m_Steps.push_back({.start = start, .seconds = seconds});
    return m_Steps.back();
}
void Sequence::Add(double seconds, Ease ease, Begin begin) {
    Step& step = Append(std::max(0.0, seconds));
    step.ease = ease;
    step.begin = std::move(begin);
}
void Sequence::Add(std::function<void()> callback) { Append(0).callback = std::move(callback); }

const std::function<void()>* Sequence::Advance() {
    const double waited = std::min(delay, left);
    delay -= waited;
    left -= waited;
    while (delay <= 0) {
        const std::size_t next = NextCallback(m_Time + left);
        const bool isDue = next < m_Steps.size();
        const double to = isDue ? m_Steps[next].start : std::min(m_Time + left, m_Length);
        MoveTo(to, next);
        left -= to - m_Time;
        m_Time = to;
        if (isDue) {
            // Marked before it is handed over, or the next call would find the same callback
            // again. As the end is tested further down, a callback at the very end can still add
            // steps and so prolong the sequence.
            m_Steps[next].isDone = true;
            return &m_Steps[next].callback;
        }
        if (m_Time < m_Length) break;
        if (!StartNextRound()) {
            isKilled = true;
            break;
        }
    }
    return nullptr;
}

std::size_t Sequence::NextCallback(double until) const {
    for (std::size_t i = 0; i < m_Steps.size() && m_Steps[i].start <= until && !m_IsBackwards; i++)
        if (m_Steps[i].callback && !m_Steps[i].isDone) return i;
    return m_Steps.size();
}

void Sequence::MoveTo(double time, std::size_t stepsBelow) {
    if (m_IsBackwards) {
        time = m_Length - time;
        for (std::size_t i = m_Steps.size(); i-- > 0;)
            if (time < m_Steps[i].start + m_Steps[i].seconds) Set(m_Steps[i], time);
    } else {
        // Steps behind a due callback wait even if they start at the same time, so their `begin`
        // sees what the callback changed.
        for (std::size_t i = 0; i < stepsBelow && m_Steps[i].start <= time; i++) Set(m_Steps[i], time);
    }
}

void Sequence::Set(Step& step, double time) {
    if (step.isDone || step.callback) return;
    // `set` is kept for later rounds, so each round runs from the values found in the first one.
    if (!step.set) step.set = step.begin(*target);
    const double progress = step.seconds > 0 ? std::clamp((time - step.start) / step.seconds, 0.0, 1.0) : 1;
    step.set(Eased(step.ease, static_cast<float>(progress)));
    step.isDone = progress == (m_IsBackwards ? 0 : 1);
}

bool Sequence::StartNextRound() {
    // Without length a round uses up no time, and Advance would loop for ever. A count of 3 falls
    // to 2 and then 1, which is the last round; a negative count stays as it is.
    if (loops == 1 || m_Length == 0) return false;
    if (loops > 0) loops--;
    m_Time = 0;
    m_IsBackwards = isYoyo && !m_IsBackwards;
    for (Step& step : m_Steps) step.isDone = false;
    return true;
}

// ---- all of them

Sequence& Tweens::Add(Object* target) {
    m_All.push_back(std::make_unique<Sequence>(m_NextHandle++, target));
    return *m_All.back();
}
Sequence* Tweens::Find(std::uint64_t handle) {
    // Handles rise and new sequences go to the end, so the list is sorted for this search.
    const auto found = std::lower_bound(m_All.begin(), m_All.end(), handle,
                                        [](const auto& sequence, std::uint64_t h) { return sequence->handle < h; });
    return found != m_All.end() && (*found)->handle == handle && !(*found)->IsOver() ? found->get() : nullptr;
}

namespace {
struct DueCallback {
    Sequence* sequence;
    const std::function<void()>* callback;
};

std::vector<DueCallback> Advance(const std::vector<Sequence*>& playing) {
    std::vector<DueCallback> due;
    for (Sequence* sequence : playing) {
        if (sequence->IsOver()) continue;
        const std::function<void()>* callback = nullptr;
        bool isFine = false;
        World::Guard("tween", [&] {
            callback = sequence->Advance();
            isFine = true;
        });
        if (!isFine) sequence->isKilled = true;
        if (callback) due.push_back({sequence, callback});
    }
    return due;
}

// Answers those who have time left.
std::vector<Sequence*> Tell(const std::vector<DueCallback>& due) {
    std::vector<Sequence*> playing;
    for (const auto& [sequence, callback] : due) {
        // A callback told earlier in this pass may have ended this sequence.
        if (sequence->IsOver()) continue;
        World::Guard("tween callback", *callback);
        if (!sequence->isPaused) playing.push_back(sequence);
    }
    return playing;
}
}

// All move first; then those who wait for a callback are told and go on with the rest of their time.
void Tweens::Play() {
    std::vector<Sequence*> playing;
    for (auto& sequence : m_All) {
        if (sequence->isPaused || (!sequence->isRealTime && Time::Scale() == 0)) continue;
        const bool isNew = sequence->madeInFrame == Time::Frame();
        sequence->left = isNew ? 0 : sequence->isRealTime ? Time::RealDelta() : Time::Delta();
        playing.push_back(sequence.get());
    }
    while (!playing.empty()) playing = Tell(Advance(playing));
    std::erase_if(m_All, [](const auto& sequence) { return sequence->IsOver(); });
}
