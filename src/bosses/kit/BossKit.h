#pragma once
#include <initializer_list>

#include "bosses/kit/BossArena.h"
#include "engine/pool/Pool.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"

// A member of a boss's own enumeration `Skill`: None is 0, the others count from 1.
struct BossSkill {
    int number = 0;

    BossSkill() = default;
    template <class E>
    requires std::is_enum_v<E> BossSkill(E skill) : number(static_cast<int>(skill)) {}
    bool operator==(const BossSkill&) const = default;
};

// What a skill waits for in an animation. It never waits in vain: it also goes on when the animation is missing, has
// ended without the event, or was replaced.
class AnimationWait {
public:
    AnimationWait AtMost(float seconds) const; // whichever comes first
    bool operator()() const;

private:
    friend class BossKit;
    Ref<Skeleton> m_Figure;
    int m_Track = 0;
    const Text* m_Animation = nullptr; // none: any on the track
    const int* m_Count = nullptr;      // of its ends, or of the event
    int m_CountBefore = 0;
    double m_Until = std::numeric_limits<double>::infinity();
};

// What all bosses have in common; Boss<Kind> joins it to a kind of enemy. docs/adding-a-boss.md shows how to use it.
//
// A boss does one skill at a time, and a skill is one routine. The skill's end or the boss's death stops it wherever it
// waits, and undoes what it has switched on through the kit. Meanwhile nothing else makes the boss idle, walk or
// attack.
class BossKit {
public:
    BossSkill m_CurSkill; // None while it rests
    BossSkill m_OldSkill; // the last one started
    int m_SkillsStarted = 0;
    int m_CurPhase = 1; // 2 from half of its health on
    BossArena m_Arena;
    BossDash m_Dash;
    // Set by templates, for bosses that list them among their fields.
    Ref<Particles> m_ParticleDieFX;
    List<Ref<Skeleton>> m_ListBoomDie;

    int SkillCount() const { return static_cast<int>(m_Skills.size()); }
    bool IsDashing() const { return m_DashSpeed > 0; }
    void SetPhase(int phase);

protected:
    explicit BossKit(ZombieController& boss) : m_Boss(boss) {}
    ~BossKit() = default;

    // ---- what a boss says once, in OnCreate

    int m_SkillTrack = 0;             // of its skills' animations
    float m_ArenaMargin = 0;          // it keeps so much further from the edges
    float m_WaitsForTarget = 0;       // above 0: no skill starts without a target; it looks again after so many seconds
    bool m_RenewsSecondPhase = false; // at every further hit

    template <class T>
    void AddSkill(BossSkill skill, Routine (T::*routine)()) {
        m_Skills[skill.number] = [boss = static_cast<T*>(this), routine] { return (boss->*routine)(); };
    }
    void Whenever(const Text& event, std::function<void()> step); // of its figure, for as long as it lives

    template <class T>
    static void Stock(const Ref<T>& original, int count) { // in LoadPrefabs
        Pool::Prepare(*original->GetObject(), count);
    }

    // ---- what a boss may replace

    virtual void StartFight() { NextSkill(); } // it has appeared, and its arena is known
    virtual BossSkill ChooseSkill() { return DrawSkill(); }
    virtual void OnPhase(int /*phase*/) {} // 1 at each reset
    virtual void OnDeath() {}
    virtual void ShowIdle(bool isForce) = 0; // as its kind does

    // ---- the order of skills

    void NextSkill();
    void DoSkill(BossSkill skill); // ends the running one
    BossSkill DrawSkill() const;   // any but the last one
    BossSkill InTurn(BossSkill first, BossSkill second) const { return m_OldSkill == first ? second : first; }
    // A skill's last line: the boss idles, then does `next` or else what it chooses.
    void Rest(float seconds, BossSkill next = {});

    // ---- inside a skill

    void Animate(const Text& animation, bool isLoop = false); // on the skill track; on track 0 it clears all others
    [[nodiscard]] AnimationWait PlayToEnd(const Text& animation);
    [[nodiscard]] AnimationWait EndOfAnimation(); // the one that plays
    [[nodiscard]] AnimationWait NextEvent(const Text& event);
    [[nodiscard]] static auto EndOf(const Tween& tween) {
        return [handle = tween.Handle()] { return !Tween::IsPlaying(handle); };
    }
    void Idle(); // in a pause of the skill

    // Each of these lasts until the skill ends.
    void When(const Text& event, std::function<void()> step);
    void EachStep(std::function<void()> step); // of the physics, but in a pause; an empty one ends it
    void FightAsItsKind(bool on = true);       // it hunts, attacks and idles as an ordinary enemy
    RoutineId Meanwhile(Routine routine);
    Tween TweenForSkill(Object* target);
    void LoopForSkill(const ClipRef& clip);
    template <class T>
    void ShowForSkill(const Ref<T>& part, bool on = true) {
        if (!part) return;
        part->SetActive(on);
        AtSkillEnd([part, on] {
            if (part) part->SetActive(!on);
        });
    }
    void AtSkillEnd(std::function<void()> undo); // the latest first

    // ---- damage and aim

    // The boss's row names them as factors of its damage; when one is missing, all skills do the plain damage.
    void ReadSkillDamages(std::initializer_list<std::pair<const char*, float&>> skills) const;
    void SetDamage(float damage) const;               // of its boxes, and of the shots that copy its model
    void TakeStance(float damage, float range) const; // for attacks of its kind; the first may come at once
    bool HasTarget() const;                           // that can be attacked
    Vec2 AimPoint();                                  // the target, else the hero, else where one of them was last

    // ---- dashes

    void ChooseDash();           // and turns that way
    Wait StartDash(float speed); // the wait until it is there
    void StopDash();

    // ---- effects

    enum class Shake { Soft, Strong };
    void ShakeCamera(Shake shake, int count = 1, float delay = 0) const; // four a second
    Object* Footstep(const Ref<Skeleton>& dust = nullptr) const;         // answers the copy that it leaves there
    void ShakeAtEntrance() const;
    static void PlayOwnSound(const Text& name); // below Audio/Character/boss
    void LoopUntilDeath(const ClipRef& clip);
    void ShowParticleDieFX() const;
    void ShowParticleDieFXIn(float seconds) const;
    void SpawnBoomDie(std::size_t index) const;

private:
    template <class Kind>
    friend class Boss;
    using Handlers = std::vector<std::pair<Text, std::function<void()>>>;

    void ResetFight();
    void BeginFight();
    void Step();
    void NoteHit();
    void NoteEvent(const Text& event);
    void NoteEnd(const Text& animation);
    void EndWithDeath();
    void EndSkill();
    void StopLoops();
    void WakeRoutines() const;
    AnimationWait WaitFor(const int& count) const;
    bool MayIdle() const { return !m_IsInSkill || m_FightsAsItsKind; }
    virtual void NextSkillIn(float seconds) = 0;
    virtual void CancelNextSkill() = 0;

    ZombieController& m_Boss;
    std::map<int, std::function<Routine()>> m_Skills;
    BossSkill m_NextSkill; // None: it will choose
    bool m_IsInSkill = false, m_FightsAsItsKind = false;
    RoutineId m_Routine;
    std::vector<std::function<void()>> m_Undo;
    std::function<void()> m_EachStep;
    Handlers m_SkillHandlers, m_LifeHandlers;
    std::map<Text, int> m_Ends, m_Events; // how many of each; waits point at them
    std::vector<ClipRef> m_Loops;
    float m_DashSpeed = 0;
    Vec2 m_LastAim;
};
