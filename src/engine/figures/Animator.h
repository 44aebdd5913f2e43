#pragma once
#include "engine/figures/Pose.h"
#include "engine/figures/Track.h"

namespace figures {

// A figure in motion: its tracks and the pose that follows from them. It knows nothing of objects and the world.
class Animator {
public:
    void SetFigure(const Figure* figure); // another body's tracks and placed bones are gone
    const Figure* GetFigure() const { return m_Figure; }

    Entry& Set(int track, const Text& animation, bool isLooping);
    Entry& Queue(int track, const Text& animation, bool isLooping, float delay);
    void SetEmpty(int track, float mixSeconds);
    void QueueEmpty(int track, float mixSeconds, float delay);
    void Clear(int track);
    void Clear();
    Entry* Current(int track); // none when empty
    void ResetToSetup();
    void SetMix(const Text& from, const Text& to, float seconds) { m_Mixes[{from, to}] = seconds; }
    void SetDefaultMix(float seconds) { m_DefaultMix = seconds; }

    void AimAt(Vec2 target);
    void SetAiming(bool on);
    bool IsAiming() const { return m_IsAiming; }
    void Place(int bone, Vec2 at);

    void Advance(float seconds);
    const Pose& GetPose(); // solved when somebody asks
    const std::set<std::string, std::less<>>& Shown() const { return m_Happenings.shown; }
    std::vector<Note> TakeNotes() { return std::exchange(m_Happenings.notes, {}); }
    bool IsValid(const Note& note) const;

private:
    EntryRef MakeEntry(const Text& animation, bool isLooping, const Entry* after);
    void KeepPoseOf(const Track& track);
    void Solve();

    const Figure* m_Figure = nullptr;
    std::map<int, Track> m_Tracks; // higher ones over lower ones
    std::map<std::pair<Text, Text>, float> m_Mixes;
    float m_DefaultMix = 0.12f;
    Happenings m_Happenings;

    std::vector<float> m_Values; // of the last pose, before hands and feet found their place
    std::vector<float> m_Kept;   // what cleared tracks left behind, counted from the setup pose
    float m_KeptAmount = 0;
    bool m_IsAiming = false;
    PoseWishes m_Wishes;
    Pose m_Pose;
    bool m_IsPoseStale = true;
};

}
