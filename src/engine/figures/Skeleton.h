#pragma once
#include <functional>

#include "engine/draw/Renderers.h"

namespace figures {
class Animator;
class Pose;
struct Figure;
struct Note;
}

// One animation on a track; it lives until the track goes on to another one. Callbacks run while it advances, never
// while it is being set, and not after it was replaced; a looping one completes at every round.
struct TrackEntry {
    Text animation;
    bool isLooping = false;
    float timeScale = 1;
    float time = 0, length = 0; // seconds
    float mixSeconds = 0;       // how long it blends with the last one; change it right after setting
    std::function<void()> onStart, onComplete;
    std::function<void(const Text& event)> onEvent;
};

// An animated figure of assets/figures. Tracks play together, higher ones over lower ones. It stands at its object's
// place, facing right; on a canvas it stands on the lower edge of its element and fits its height.
//
// An animation may switch child objects on for a span of its time: melee boxes. Where the figure has a "hitbox" of the
// child's name, that says where the child is and how large its BoxCollider.
class Skeleton : public Renderer {
    COMPONENT(Skeleton)
public:
    Text m_Figure;           // its name there; of several with spaces between them, the first that exists
    Text m_InitialAnimation; // loops from the start
    float m_TimeScale = 1;
    bool m_IsAfterimageOn = false;
    bool m_IgnoresTimeScale = false;
    Color m_EdgeColor{0, 0, 0, 0}; // of the light edge around a hero; without opacity: the figure's own

    Skeleton();
    ~Skeleton() override;

    void SetFigure(const Text& name);
    bool HasAnimation(const Text& name) const;
    // A missing animation completes at the next update: missing art must not freeze a fight.
    TrackEntry& SetAnimation(int track, const Text& name, bool loop);
    // After the last one of the track, or with a delay that long after the last one began.
    TrackEntry& AddAnimation(int track, const Text& name, bool loop, float delay = 0);
    TrackEntry& PlayOnce(const Text& name) { return SetAnimation(0, name, false); }
    void PlayLoop(const Text& name); // unless it already plays
    void SetEmptyAnimation(int track, float mixSeconds);
    void AddEmptyAnimation(int track, float mixSeconds, float delay = 0);
    void ClearTrack(int track); // keeps the pose until another animation moves it
    void ClearTracks();
    void SetToSetupPose();
    TrackEntry* Current(int track); // none when the track is empty
    Text CurrentAnimation(int track);
    float AnimationLength(const Text& name) const; // 0: missing
    void SetMix(const Text& from, const Text& to, float seconds);
    void SetDefaultMix(float seconds);
    // For every entry of every track; the subscriber goes with its owner.
    void OnEvent(Component* owner, std::function<void(const TrackEntry&, const Text& event)> f);
    void OnComplete(Component* owner, std::function<void(const TrackEntry&)> f);
    void OnStartAnimation(Component* owner, std::function<void(const TrackEntry&)> f);
    void Forget(Component* owner);

    bool HasBone(const Text& name) const;
    Vec2 BonePosition(const Text& name) const; // in the world; a missing bone is where the figure stands
    float BoneRotation(const Text& name) const;
    void SetBonePosition(const Text& name, Vec2 world); // until SetToSetupPose
    void AimAt(Vec2 world);                             // the aim constraint: weapon, arms and head follow
    void StopAiming();
    bool IsAiming() const;
    float Height() const; // from the ground to the top, in the world

    void SetSkin(const Text& name);                         // clothes and colours: the figure FIGURE/NAME
    void SetAttachment(const Text& slot, const Text& item); // a weapon's name on "weapon"; empty hides it
    void SetFacing(float sign);                             // -1 mirrors the figure; 0 changes nothing
    float Facing() const { return m_Facing; }
    void Update(float seconds); // the engine does it each frame
    void Draw(Batch& batch, const Affine& worldToCanvas) const override;
    // Also those that ignore the time scale slow down with the game; for slow motion.
    static void SetAllOnGameTime(bool on);

protected:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Skeletons;
    using Listen = std::function<void(const TrackEntry&, const Text&)>;
    struct Listener {
        int kind; // of a figures::Note
        Ref<Component> owner;
        Listen f;
    };

    void AddListener(int kind, Component* owner, Listen f);
    figures::Animator& Animator() const; // with the figure that the fields name now
    const figures::Figure* FindFigure() const;
    const figures::Pose& CurrentPose() const;
    Affine FigureToWorld() const;
    int FindBone(const Text& name) const;
    void Advance(float seconds);
    void TellWhatHappened();
    void Tell(const figures::Note& note);
    void ShowChildren();
    void PlaceOnHitBox(Object& child) const;
    void LeaveAfterimages(float seconds);

    struct Afterimage;
    std::unique_ptr<figures::Animator> m_Animator;
    mutable Text m_LoadedFigure; // what the animator has
    mutable bool m_IsLookStale = false;
    Text m_Skin;
    std::map<std::string, std::string> m_Items; // by slot
    std::optional<Vec2> m_Target;               // of the aim, in the world
    float m_Facing = 1;
    std::vector<Listener> m_Listeners;
    std::vector<std::string> m_ShownChildren;
    std::vector<Afterimage> m_Afterimages; // the oldest first
    float m_SinceAfterimage = 0;
};
