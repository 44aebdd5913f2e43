/*
 * Plays a chain of animation entries and turns the current one into influences on bone channels.
 * Advance splits the given time at the ends of rounds and the starts of queued entries; Play
 * covers one such piece and notes what happens in it. Begin keeps what the track did until then in
 * m_Fading, and Influences blends from there into the current clip. Set and Clear raise the
 * generation that Tell copies into its notes.
 */
#include "engine/figures/Track.h"

namespace figures {

constexpr float kNever = 1e9f;
constexpr float kSlack = 1e-5f;   // seconds lost to rounding
constexpr float kFadeOut = 0.12f; // of an overlay that has ended

Entry& Track::Set(EntryRef entry) {
    m_Generation++;
    m_Queue.clear();
    Begin(std::move(entry));
    return *m_Current;
}

Entry& Track::Queue(EntryRef entry) {
    // Behind a current entry, IsNextDue measures the delay by that entry's age. An empty track has
    // no such age, so there the delay becomes a wait that Advance counts down.
    if (m_Current) return *m_Queue.emplace_back(std::move(entry));
    entry->wait = entry->delay;
    Begin(std::move(entry));
    return *m_Current;
}

void Track::Clear() {
    m_Generation++;
    m_Queue.clear();
    m_Current = nullptr;
    m_Fading.clear();
}

// After a somersault the body needn't turn all the way back.
static float WithoutWholeTurns(float degrees) {
    constexpr float kFarthestLimb = 190;
    // 350 degrees become -10, while 190 stays 190.
    return std::abs(degrees) > kFarthestLimb ? std::remainder(degrees, 360.0f) : degrees;
}

void Track::Begin(EntryRef entry) {
    // Influences reads m_Current, so this must come before the entry is replaced. An entry cut
    // short in the middle of its mix leaves that blended state for the next one to start from.
    m_Fading = Influences();
    for (Influence& old : m_Fading)
        if (old.channel % kChannels == kTurn) old.value = WithoutWholeTurns(old.value);
    m_Current = std::move(entry);
}

// ---- time

void Track::Advance(float seconds, Happenings& happenings) {
    // Time left over goes to what follows: with 0.2 seconds to the end, a step of 0.5 plays 0.2,
    // begins the entry that waits for the end and plays 0.3 of it.
    while (m_Current) {
        const float waited = std::min(seconds, m_Current->wait);
        m_Current->wait -= waited;
        seconds -= waited;
        if (m_Current->wait > 0) return;
        if (IsNextDue()) {
            EntryRef next = std::move(m_Queue.front());
            m_Queue.pop_front();
            Begin(std::move(next));
        } else if (m_Current->isEmpty && m_Current->isDone && m_Queue.empty()) {
            m_Current = nullptr;
            m_Fading.clear();
        } else if (seconds <= kSlack) {
            return;
        } else {
            seconds -= Play(seconds, happenings);
        }
    }
}

bool Track::IsNextDue() const {
    if (m_Queue.empty()) return false;
    const float delay = m_Queue.front()->delay;
    return delay > 0 ? m_Current->age >= delay - kSlack : m_Current->isDone;
}

// Goes on to the nearest of these: the end of the round, the moment of the next entry, the end of the given time.
float Track::Play(float atMost, Happenings& happenings) {
    Entry& entry = *m_Current;
    if (!std::exchange(entry.hasBegun, true)) Tell(Note::Kind::Start, happenings);
    const bool isMoving = !entry.isDone && (entry.timeScale > 0 || entry.length <= 0);
    const float toEnd = !isMoving ? kNever : entry.length <= 0 ? 0 : (entry.length - entry.time) / entry.timeScale;
    const float toNext = !m_Queue.empty() && m_Queue.front()->delay > 0 ? m_Queue.front()->delay - entry.age : kNever;
    const float spent = std::max(std::min({atMost, toEnd, toNext}), 0.0f);
    entry.age += spent;
    if (entry.isDone) entry.sinceEnd += spent;
    const float from = entry.time;
    // std::min hands back one of its arguments unchanged, so comparing floats for equality works
    // here. The time is then set to the length itself, lest rounding leave it just short.
    const bool isAtEnd = spent == toEnd || toEnd < 0;
    if (isMoving) entry.time = isAtEnd ? entry.length : from + spent * entry.timeScale;
    TellEvents(from, entry.time, happenings);
    if (isAtEnd) FinishRound(happenings);
    return spent;
}

void Track::TellEvents(float from, float to, Happenings& happenings) const {
    const Animation* clip = m_Current->clip;
    if (!clip) return;
    const float length = m_Current->length;
    if (!m_Current->isDone)
        for (const Animation::Event& event : clip->events) {
            const float at = event.at * length;
            // The start of the range is left out, so an event on the border of two steps belongs
            // to the first: at 0.5, the step from 0.4 to 0.5 tells it, the next doesn't.
            if ((at > from || from == 0) && at <= to) Tell(Note::Kind::Event, happenings, Text(event.name));
        }
    const bool isOver = m_Current->isDone && !clip->staysAtEnd;
    for (const Animation::Show& show : clip->shows)
        if (!isOver && show.from * length <= to && show.to * length >= from) happenings.shown.insert(show.name);
}

void Track::FinishRound(Happenings& happenings) {
    Entry& entry = *m_Current;
    entry.rounds++;
    Tell(Note::Kind::Complete, happenings);
    const bool isNextWaiting = !m_Queue.empty() && m_Queue.front()->delay <= 0;
    // An entry without length is done after one round even if it loops; otherwise Advance would
    // finish rounds for ever without spending time.
    entry.isDone = !entry.isLooping || entry.length <= 0 || isNextWaiting;
    if (!entry.isDone) entry.time = 0;
}

void Track::Tell(Note::Kind kind, Happenings& happenings, const Text& event) const {
    if (!m_Current->isEmpty) happenings.notes.push_back({kind, m_Index, m_Generation, m_Current, event});
}

// ---- what it does to the bones

float Track::MixAmount() const {
    // The first track has nothing to blend from here, so its clip counts in full at once; an
    // overlay still grows in from 0.
    const bool comesFromNothing = m_Index == 0 && m_Fading.empty();
    if (m_Current->mixSeconds <= 0 || comesFromNothing) return 1;
    return std::min(1.0f, m_Current->age / m_Current->mixSeconds);
}

// An overlay that has ended gives the body back.
float Track::Presence() const {
    const bool holds = m_Index == 0 || m_Current->clip->staysAtEnd || !m_Current->isDone;
    return holds ? 1 : std::max(0.0f, 1 - m_Current->sinceEnd / kFadeOut);
}

static Influence& Find(std::vector<Influence>& all, int channel) {
    for (Influence& i : all)
        if (i.channel == channel) return i;
    return all.emplace_back(Influence{channel});
}

// As if `value` followed the older influence.
static void DrawTowards(Influence& older, float value, float weight) {
    const float both = 1 - (1 - older.weight) * (1 - weight);
    if (both <= 0) return;
    // With 10 at weight 0.5 before and 40 at 0.5 now, the joint weight is 0.75 and the value (2.5
    // + 20) / 0.75 = 30, which equals applying one after the other.
    older.value = (older.value * older.weight * (1 - weight) + value * weight) / both;
    older.weight = both;
}

std::vector<Influence> Track::Influences() const {
    const bool showsTheLastOne = !m_Current || m_Current->wait > 0 || (!m_Current->clip && !m_Current->isEmpty);
    if (showsTheLastOne) return m_Fading;
    const Animation* clip = m_Current->clip;
    const float amount = MixAmount();
    std::vector<Influence> all;
    if (amount < 1)
        for (Influence old : m_Fading) {
            // A channel that the new clip draws too keeps its old weight, since DrawTowards
            // already weakens it. Halfway from 30 to 50 this gives 40; fading it here as well
            // would give 32.5, a sag towards the setup pose.
            const bool isTakenOver = clip && !clip->isAdded && clip->Moves(old.channel);
            if (!isTakenOver) old.weight *= 1 - amount;
            old.offset *= 1 - amount;
            all.push_back(old);
        }
    if (!clip) return all;

    const bool isHeld = clip->staysAtEnd && m_Current->rounds > 0;
    const float played = isHeld || m_Current->length <= 0 ? 1 : m_Current->time / m_Current->length;
    const float at = clip->isReversed ? 1 - played : played, weight = amount * Presence();
    const std::size_t faded = all.size();
    all.reserve(faded + clip->curves.size());
    for (const Curve& curve : clip->curves) {
        const float value = curve.At(at, clip->isCyclic);
        Influence& influence = faded ? Find(all, curve.channel) : all.emplace_back(Influence{curve.channel});
        if (clip->isAdded)
            influence.offset += value * weight;
        else
            DrawTowards(influence, value, weight);
    }
    return all;
}

}
