/*
 * Plays animations on numbered tracks and blends them into one value per bone channel, from which
 * Pose solves the final pose. Calls that change the tracks or wishes mark the pose as stale, and
 * GetPose solves it at the next request, so several changes between two requests cost one solve.
 * Advance moves time on, collects what the tracks report and fades out the aim and the pose left
 * by cleared tracks. That leftover lives in m_Kept as distances from the setup pose, scaled by
 * m_KeptAmount.
 */
#include "engine/figures/Animator.h"

namespace figures {

constexpr float kLetGoSeconds = 0.15f; // of an aim or of a kept pose

void Animator::SetFigure(const Figure* figure) {
    if (figure == m_Figure) return;
    // Bodies count as the same when they have equally many bones; then tracks, kept values and
    // placed bones live on.
    const bool hasSameBody = figure && m_Figure && figure->bones.size() == m_Figure->bones.size();
    m_Figure = figure;
    m_IsPoseStale = true;
    if (hasSameBody) return;
    m_Tracks.clear();
    m_Kept.clear();
    m_Wishes.placed.clear();
}

// ---- tracks

static Track& At(std::map<int, Track>& tracks, int index) { return tracks.try_emplace(index, index).first->second; }

EntryRef Animator::MakeEntry(const Text& animation, bool isLooping, const Entry* after) {
    auto entry = std::make_shared<Entry>();
    entry->animation = animation;
    entry->isLooping = isLooping;
    entry->clip = m_Figure ? m_Figure->FindAnimation(animation) : nullptr;
    entry->length = entry->clip ? entry->clip->seconds : 0;
    // The mix time belongs to the pair of old and new animation. Set passes the current entry as
    // the old one, Queue the last in line, since that is what the new one will follow.
    const auto mix = after ? m_Mixes.find({after->animation, animation}) : m_Mixes.end();
    entry->mixSeconds = mix == m_Mixes.end() ? m_DefaultMix : mix->second;
    return entry;
}

Entry& Animator::Set(int track, const Text& animation, bool isLooping) {
    m_IsPoseStale = true;
    Track& row = At(m_Tracks, track);
    return row.Set(MakeEntry(animation, isLooping, row.Current()));
}
Entry& Animator::Queue(int track, const Text& animation, bool isLooping, float delay) {
    m_IsPoseStale = true;
    Track& row = At(m_Tracks, track);
    EntryRef entry = MakeEntry(animation, isLooping, row.Last());
    entry->delay = delay;
    return row.Queue(std::move(entry));
}

static EntryRef MakeEmptyEntry(float mixSeconds, float delay) {
    auto entry = std::make_shared<Entry>();
    entry->isEmpty = true;
    // An empty entry lasts exactly as long as its fade.
    entry->length = entry->mixSeconds = mixSeconds;
    entry->delay = delay;
    return entry;
}
void Animator::SetEmpty(int track, float mixSeconds) {
    m_IsPoseStale = true;
    // A track that plays nothing has nothing to fade from and is left alone.
    if (const auto row = m_Tracks.find(track); row != m_Tracks.end() && row->second.Current())
        row->second.Set(MakeEmptyEntry(mixSeconds, 0));
}
void Animator::QueueEmpty(int track, float mixSeconds, float delay) {
    if (const auto row = m_Tracks.find(track); row != m_Tracks.end() && row->second.Current())
        row->second.Queue(MakeEmptyEntry(mixSeconds, delay));
}

Entry* Animator::Current(int track) {
    const auto row = m_Tracks.find(track);
    Entry* entry = row == m_Tracks.end() ? nullptr : row->second.Current();
    // An empty entry is hidden from callers, though the track itself still counts it as current.
    return entry && !entry->isEmpty ? entry : nullptr;
}

void Animator::Clear(int track) {
    const auto row = m_Tracks.find(track);
    if (row == m_Tracks.end()) return;
    // Has to come before the track is cleared, as it reads the track's influences and the pose
    // they made.
    KeepPoseOf(row->second);
    row->second.Clear();
    // Set after KeepPoseOf, whose GetPose has just marked the pose as fresh.
    m_IsPoseStale = true;
}
void Animator::Clear() {
    // Clearing leaves the row in the map, so the loop stays valid. The first row folds the fading
    // amount into m_Kept and sets it to 1; the rows after it add their channels to the same
    // leftover.
    for (auto& [index, row] : m_Tracks) Clear(index);
}

// What an added animation moved is given back at once: repeated shots would push the weapon away step by step.
void Animator::KeepPoseOf(const Track& track) {
    if (!m_Figure) return;
    GetPose();
    m_Kept.resize(m_Values.size());
    // Folds the faded amount into the values so that it can start again at 1: 20 at an amount of
    // 0.5 becomes 10 at 1, and the pose doesn't jump.
    for (float& kept : m_Kept) kept *= m_KeptAmount;
    m_KeptAmount = 1;
    for (const Influence& i : track.Influences()) {
        const auto channel = static_cast<std::size_t>(i.channel);
        // Assigned, not added, because the solved value already contains the older leftover. A
        // value of 35 over a setup of 10 keeps 25.
        if (i.weight > 0) m_Kept[channel] = m_Values[channel] - m_Figure->setup[channel];
    }
}

void Animator::ResetToSetup() {
    m_Kept.clear();
    m_KeptAmount = 0;
    m_Wishes.placed.clear();
    m_IsPoseStale = true;
}

bool Animator::IsValid(const Note& note) const {
    const auto row = m_Tracks.find(note.track);
    // A note holds as long as its track still has the generation in which the note was made.
    return row != m_Tracks.end() && row->second.Generation() == note.generation;
}

// ---- the pose

void Animator::AimAt(Vec2 target) {
    // The same target again must not cost another solve.
    if (m_Wishes.aimAt == target) return;
    m_Wishes.aimAt = target;
    m_IsPoseStale = true;
}
void Animator::SetAiming(bool on) {
    m_IsAiming = on;
    // Aiming starts at full strength at once; when it is switched off, Advance lets it go over
    // kLetGoSeconds.
    if (on) m_Wishes.aimAmount = 1;
    m_IsPoseStale = true;
}

void Animator::Place(int bone, Vec2 at) {
    m_IsPoseStale = true;
    for (auto& [placed, place] : m_Wishes.placed)
        if (placed == bone) {
            place = at;
            return;
        }
    m_Wishes.placed.emplace_back(bone, at);
}

void Animator::Advance(float seconds) {
    m_IsPoseStale = true;
    if (seconds <= 0) return;
    // What is shown is gathered afresh at each step that moves time, while notes pile up until
    // TakeNotes fetches them.
    m_Happenings.shown.clear();
    bool isPlaying = false;
    for (auto& [unused, track] : m_Tracks) {
        track.Advance(seconds, m_Happenings);
        isPlaying |= track.Current() != nullptr;
    }
    m_Wishes.clock += seconds;
    // A step of 0.05 s takes a third off the amount, as 0.05 / 0.15 = 0.33.
    if (!m_IsAiming) m_Wishes.aimAmount = std::max(0.0f, m_Wishes.aimAmount - seconds / kLetGoSeconds);
    // The leftover fades only while some track plays; with all of them cleared the figure stays in
    // its last pose.
    if (isPlaying) m_KeptAmount = std::max(0.0f, m_KeptAmount - seconds / kLetGoSeconds);
}

const Pose& Animator::GetPose() {
    if (m_IsPoseStale && m_Figure) Solve();
    m_IsPoseStale = false;
    return m_Pose;
}

void Animator::Solve() {
    m_Values = m_Figure->setup;
    if (m_KeptAmount > 0)
        for (std::size_t i = 0; i < m_Kept.size(); i++) m_Values[i] += m_Kept[i] * m_KeptAmount;
    // Without an aim bone, -1, this is -4, which matches no channel.
    const int weaponTurn = m_Figure->aim.bone * kChannels + kTurn;
    float recoil = 0;
    for (const auto& [unused, track] : m_Tracks)
        for (const Influence& i : track.Influences()) {
            const auto channel = static_cast<std::size_t>(i.channel);
            // Values count from the setup pose and pull by their weight, offsets come on top. With
            // setup 10, value 40, weight 0.5 and offset 3, a channel at 20 becomes 20 + (50 - 20)
            // * 0.5 + 3 = 38. The map runs from low to high tracks, so higher ones have the last
            // word.
            m_Values[channel] += (m_Figure->setup[channel] + i.value - m_Values[channel]) * i.weight + i.offset;
            if (i.channel == weaponTurn) recoil += i.offset;
        }
    // A copy, so that an animation's aim switch raises the amount for this pose alone and m_Wishes
    // keeps its own.
    PoseWishes wishes = m_Wishes;
    if (m_Figure->aimSwitch >= 0)
        wishes.aimAmount =
            std::max(wishes.aimAmount, m_Values[static_cast<std::size_t>(m_Figure->aimSwitch * kChannels)]);
    m_Pose.Solve(*m_Figure, m_Values, recoil, wishes);
}

}
