#pragma once
#include <deque>

#include "engine/figures/Figure.h"
#include "engine/figures/Skeleton.h"

namespace figures {

// What a track does to one channel: it draws the number towards `value` as far as `weight` says, then adds `offset`.
// Values are counted from the figure's setup pose.
struct Influence {
    int channel = 0;
    float value = 0, weight = 0, offset = 0;
};

struct Entry : TrackEntry {
    const Animation* clip = nullptr; // none for a missing animation and for an empty entry
    bool isEmpty = false;            // it only lets the last one fade out
    float delay = 0;                 // seconds after the last one's beginning; 0: at its end
    float wait = 0;                  // until it begins, on a track that was empty
    float age = 0, sinceEnd = 0;     // seconds
    int rounds = 0;
    bool hasBegun = false, isDone = false;
};
using EntryRef = std::shared_ptr<Entry>;

// Something to tell once all poses are final.
struct Note {
    enum class Kind { Start, Event, Complete };
    Kind kind;
    int track;
    std::uint32_t generation; // of the track: what was replaced since isn't told
    EntryRef entry;
    Text event;
};
struct Happenings {
    std::vector<Note> notes;
    std::set<std::string, std::less<>> shown; // what animations show at the moment
};

// Animations that follow each other. Only Advance moves them on and notes what happens.
class Track {
public:
    explicit Track(int index) : m_Index(index) {}

    Entry& Set(EntryRef entry); // replaces everything
    Entry& Queue(EntryRef entry);
    void Clear();
    void Advance(float seconds, Happenings& happenings);

    std::vector<Influence> Influences() const;
    Entry* Current() const { return m_Current.get(); }
    const Entry* Last() const { return m_Queue.empty() ? m_Current.get() : m_Queue.back().get(); }
    std::uint32_t Generation() const { return m_Generation; }

private:
    void Begin(EntryRef entry);
    bool IsNextDue() const;
    float Play(float atMost, Happenings& happenings); // the seconds it took
    void TellEvents(float from, float to, Happenings& happenings) const;
    void FinishRound(Happenings& happenings);
    void Tell(Note::Kind kind, Happenings& happenings, const Text& event = {}) const;
    float MixAmount() const;
    float Presence() const;

    int m_Index;
    EntryRef m_Current;
    std::deque<EntryRef> m_Queue;
    std::vector<Influence> m_Fading; // what the track did when the current entry began
    std::uint32_t m_Generation = 0;
};

}
