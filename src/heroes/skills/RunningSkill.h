#pragma once
#include <set>

#include "heroes/body/HeroController.h"

// A skill from its beginning to its end. Whatever it takes, sets, shows, plays or waits for through these methods is
// given back or dropped by End, whoever calls that.
//
//     void HeroSkar::StartRage(RunningSkill& rage) {
//         rage.Linger();
//         rage.Set(m_CurrentWeapon->m_Rate, fast);
//         rage.Loop(kFirstSkillTrack, "skill_BerserkerRage_loop");
//         rage.EndAfter(m_TimeBerserkerRage);
//     }
//
// It is being cast until End or Linger: the other button is locked, and a fall ends it. Death, the victory dance and
// its own next use end it in any case. A pause ends only one whose button is still down. The object lives as long as
// the hero, so callbacks may keep a reference to it.
class RunningSkill {
public:
    using Action = std::function<void()>;

    RunningSkill(HeroController& hero, HeroSkill::NameCode code, SkillSet::Step prepare, SkillSet::Step start);

    // ---- its course
    bool IsRunning() const { return m_Stage != Stage::Off; }
    bool IsCasting() const { return m_Stage == Stage::Preparing || m_Stage == Stage::Casting; }
    bool IsWaiting() const { return m_Stage == Stage::Preparing && !m_Run.isAsked; } // for its button's release
    void ReadyAfter(float seconds); // from then on a prepared one may start
    void Linger(); // the cast is over, holds and buttons are given back; the rest goes on, also through a fall
    void OutlastFalls() { m_Run.outlastsFalls = true; } // a cast that holds nothing and leads up to a rage or a shield
    void End();
    void EndAfter(float seconds);
    void EndWith(const Text& animation); // when that one completes
    void OnEnd(Action action);           // at any end, when all is given back; the hero doesn't count as dead yet

    // ---- what it waits for. Seconds are counted in fixed steps, so they are the same at every frame rate.
    void After(float seconds, Action action);
    void Every(float seconds, Action action); // 0: in each step
    void When(std::function<bool()> isSo, Action action);
    void OnEvent(const Text& event, Action action); // of the hero's figure
    void OnComplete(const Text& animation, Action action);
    void Run(Routine routine); // a long sequence; it is stopped at the end

    // ---- what it holds
    void Take(Hold holds);
    void GiveBack(Hold holds);
    void HoldInPlace();       // the fire ends and the hero stands, deaf to orders; take Gravity too, and it hangs
    void Dash(Vec2 velocity); // in every step, until the next Dash or the cast's end; after HoldInPlace
    void FollowAim();         // automatic aim starts; aiming by hand, the hero still points but can't shoot
    void Swing(float damage, bool isCrit = false); // the melee box hurts everybody anew, also those inside it
    template <class T>
    void Set(T& variable, std::type_identity_t<T> value) { // of the hero, its data, its weapon or its parts
        Remember(&variable, [&variable, old = variable] { variable = old; });
        variable = std::move(value);
    }

    // ---- what it shows. No reset of the pose clears its tracks; its end does.
    void Play(int track, const Text& animation);
    void Play(int track, const Text& first, const Text& loop);
    void Loop(int track, const Text& animation);
    void Show(const Ref<Object>& part); // none is fine
    void Show(const Ref<Component>& part);
    void Emit(const Ref<Particles>& particles); // the last ones fade out after the end
    void ShowAfterimages();

private:
    friend class SkillSet;
    enum class Stage { Off, Preparing, Casting, Lingering };
    struct Timer {
        float left = 0;
        std::optional<float> period;
        std::function<bool()> condition;
        Action action;
        bool isDone = false;
    };
    using Listeners = std::vector<std::pair<Text, Action>>;
    // All that is forgotten at the end.
    struct OneRun {
        bool isAsked = false, isReady = false, outlastsFalls = false;
        std::optional<Vec2> dash;
        std::vector<Timer> timers;
        Listeners onEvent, onComplete;
        std::vector<Action> onEnd;
        std::vector<RoutineId> routines;
        std::set<int> tracks;
    };

    void Begin();
    void Ask();
    void StartIfDue();
    void Update();
    void RunTimers();
    void Tell(const Listeners& listeners, const Text& name);
    void EndCast();
    void Remember(const void* variable, Action restore);

    HeroController& m_Hero;
    const HeroSkill::NameCode m_Code;
    const SkillSet::Step m_Prepare, m_Start;
    bool m_IsPassive = false;
    Stage m_Stage = Stage::Off;
    Hold m_Holds = Hold::Nothing;
    OneRun m_Run;
    int m_Ends = 0; // tells a loop that what it called has ended the skill
};
