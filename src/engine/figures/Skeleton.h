#pragma once
#include <functional>

#include "engine/draw/Renderers.h"

// One animation on a track. Callbacks fire while it advances, never while it is being set, and not after it was
// replaced; a looping one completes at every round.
struct TrackEntry {
    Text animation;
    bool isLooping = false;
    float timeScale = 1;
    float time = 0, length = 0;
    std::function<void()> onStart, onComplete, onEnd;
    std::function<void(const Text& event)> onEvent;
};

// An animated figure of assets/figures. Tracks play together, higher ones over lower ones.
class Skeleton : public Renderer {
    COMPONENT(Skeleton)
public:
    Text m_Figure;            // its name there; tried in order of the fallbacks that the caller sets
    Text m_InitialAnimation;  // loops from the start
    float m_TimeScale = 1;
    bool m_IsAfterimageOn = false;
    bool m_IgnoresTimeScale = false;

    void SetFigure(const Text& name);
    bool HasAnimation(const Text& name) const;
    // A missing animation completes at the next update: missing art must not freeze a fight.
    TrackEntry& SetAnimation(int track, const Text& name, bool loop);
    TrackEntry& AddAnimation(int track, const Text& name, bool loop, float delay = 0); // after the current one
    TrackEntry& PlayOnce(const Text& name) { return SetAnimation(0, name, false); }
    void PlayLoop(const Text& name); // unless it already plays
    void SetEmptyAnimation(int track, float mixSeconds);
    void AddEmptyAnimation(int track, float mixSeconds, float delay = 0);
    void ClearTrack(int track); // keeps the pose
    void ClearTracks();
    void SetToSetupPose();
    TrackEntry* Current(int track);
    Text CurrentAnimation(int track);
    float AnimationLength(const Text& name) const;
    void SetMix(const Text& from, const Text& to, float seconds);
    void SetDefaultMix(float seconds);
    // For every entry of every track; the subscriber goes with its owner.
    void OnEvent(Component* owner, std::function<void(const TrackEntry&, const Text& event)> f);
    void OnComplete(Component* owner, std::function<void(const TrackEntry&)> f);
    void OnStartAnimation(Component* owner, std::function<void(const TrackEntry&)> f);
    void Forget(Component* owner);

    bool HasBone(const Text& name) const;
    Vec2 BonePosition(const Text& name) const; // in the world
    float BoneRotation(const Text& name) const;
    void SetBonePosition(const Text& name, Vec2 world);
    void AimAt(Vec2 world);  // the aim constraint: weapon, arms and head follow
    void StopAiming();
    bool IsAiming() const;

    void SetSkin(const Text& name);                            // clothes and colours by name
    void SetAttachment(const Text& slot, const Text& picture); // a weapon's name on "weapon"; empty hides it
    void SetFacing(float sign);                                // -1 mirrors the figure
    float Facing() const;
    void Update(float seconds); // done by the engine each frame
    // All skeletons advance with real time instead of game time.
    static void SetAllOnRealTime(bool on);
};
