#pragma once
#include "framework/dialogs/SingletonPopup.h"
#include "ingame/tutorial/TutTrigger.h"

class HeroControlEventHandler;
class HeroController;
struct HeroSkill;
enum class InputType : std::int32_t;

// Teaches the controls in the first missions, one at a time: only what a step needs can be seen, and is pointed at. A
// step ends when the hero does the thing, or where the way goes on.
class InGameTutorialController : public SingletonPopup<InGameTutorialController> {
    COMPONENT(InGameTutorialController)
public:
    Ref<HeroController> m_Hero;
    TutCode m_CurTut = TutCode::None;

    void SetHero(HeroController* hero); // once a run; its enemies are weaker then
    void StartTut(HeroController* hero, TutCode code);
    bool OnStartTut(HeroController* hero, TutCode code, float delayTime);
    bool OnTriggerTut(HeroController* hero, TutCode code, TriggerPhase phase, float delayTime, bool lockControl);
    void Show() override;
    void Hide() override;

    static Text GetTutString(const Text& nameCode);                             // empty: there is no such text
    static Text GetTutString(const Text& nameCode, const HeroController& hero); // for what he is steered with
    static void HelpInNeed(const HeroController& hero); // gives some health to a beginner who has little left

protected:
    void OnUpdate() override;

private:
    HeroControlEventHandler& Controls() const;
    void HideHints() const;
    void Finish(TutCode code);
    void OnEndTut(TutCode code);
    void StartNext() { StartTut(m_Hero.Get(), m_NextTut); }

    void Prepare(TutCode code);
    void PrepareMove() const;
    void PrepareSkill1();
    void PrepareSkill2() const;
    void PrepareAimShoot();
    void ShowText();
    void HideText();

    void OnSkill(const HeroSkill& skill);
    void OnTut_Move_Done();
    void OnTut_FireDone();
    void OnTut_Skill1_Done();
    void OnSkill1Finish();
    void OnTut_Skill2_Done();
    void OnTut_JumpDown_Done();
    void OnTut_AimShoot_Done();
    void OnTut_FlyParachuteDone();

    bool SHOW_TUT_SKILL_1 = false; // it was shown
    TutCode m_NextTut = TutCode::None;
    Text m_TextIsFor;            // a suffix
    bool m_IsLocked = false;     // until the next step starts
    bool m_WasAutoShoot = false; // before the first skill's step
};
