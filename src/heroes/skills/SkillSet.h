#pragma once
#include "data/models/HeroSkill.h"
#include "heroes/skills/Hold.h"

class HeroController;
class RunningSkill;

using SkillRef = Shared<HeroSkill>;
using SkillCallback = std::function<void()>;

// The skills of one hero. Its class adds them when it is created; the set answers their buttons, and ends them when
// something comes between. What a skill can do while it runs stands in RunningSkill.h.
class SkillSet {
public:
    using Code = HeroSkill::NameCode;
    using Step = std::function<void(RunningSkill&)>;
    template <class T>
    using Method = void (T::*)(RunningSkill&);

    explicit SkillSet(HeroController& hero);
    ~SkillSet();

    // ---- for a hero's class
    // It starts once for each use of its button.
    template <class T>
    void Add(Code code, T* owner, Method<T> start) {
        Register(code, {}, std::bind_front(start, owner));
    }
    // The touch prepares it, and that step calls ReadyAfter. It starts when it is ready and its button has asked for
    // it.
    template <class T>
    void Add(Code code, T* owner, Method<T> prepare, Method<T> start) {
        Register(code, std::bind_front(prepare, owner), std::bind_front(start, owner));
    }
    // It runs by itself for as long as the hero lives, and starts anew after a revive.
    template <class T>
    void AddPassive(Code code, T* owner, Method<T> start) {
        RegisterPassive(code, std::bind_front(start, owner));
    }
    RunningSkill& Begin(Code code);         // one that no button starts, such as a knife that is drawn
    RunningSkill* Running(Code code) const; // none while it is off
    void End(Code code);                    // if it runs

    // ---- for the hero
    bool Has(Code code) const { return Find(code); }
    bool IsAnyRunning() const;                                     // but for passive ones
    bool Holds(Hold anyOf) const { return HasAny(m_Held, anyOf); } // any of them
    bool KeepsTrack(int track) const;
    void Connect();    // to the hero's buttons and figure
    void Update();     // in each fixed step
    void EndWaiting(); // those whose button is still down: nobody will hear of its release
    void EndHolding(Hold anyOf);
    void EndCasts(); // all but those that linger
    void EndAll();

private:
    friend class RunningSkill;
    struct Change {
        const RunningSkill* skill;
        const void* variable;
        std::function<void()> restore;
    };

    RunningSkill& Register(Code code, Step prepare, Step start);
    void RegisterPassive(Code code, Step start);
    RunningSkill* Find(Code code) const;
    void PrepareSkill(const SkillRef& skill, const SkillCallback& onPrepared);
    void StartSkill(const SkillRef& skill, const SkillCallback& onStarted);
    void EndWhere(const std::function<bool(const RunningSkill&)>& isMeant);
    void UpdateHeld();
    void Remember(Change change);
    void Restore(const RunningSkill& skill);

    HeroController& m_Hero;
    std::vector<std::unique_ptr<RunningSkill>> m_All;
    std::vector<Change> m_Changes; // the oldest first
    Hold m_Held = Hold::Nothing;   // by all of them: it is asked dozens of times in each step
};
