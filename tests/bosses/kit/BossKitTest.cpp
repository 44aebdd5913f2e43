#include <gmock/gmock.h>

#include "bosses/kit/Boss.h"
#include "enemies/Arena.h"
#include "enemies/kinds/Z_Dog.h"
#include "engine/templates/Templates.h"
#include "framework/sound/SoundManager.h"

using testing::ElementsAre;

namespace {

// A boss made of a dog, whose skills are whatever a test needs.
class Hound : public Boss<Z_Dog> {
    COMPONENT(Hound)
public:
    enum class Skill : std::int32_t { None, Glare, Hunt, Mime, Stumble, Listen };

    Ref<Object> eyes;
    std::vector<int> phases;
    int ticks = 0;
    bool startsByItself = false;

    using BossKit::DoSkill;
    using BossKit::DrawSkill;
    using BossKit::Footstep;
    using BossKit::LoopUntilDeath;
    using BossKit::m_RenewsSecondPhase;
    using BossKit::m_WaitsForTarget;
    using BossKit::ReadSkillDamages;
    using BossKit::Rest;
    using BossKit::Whenever;

protected:
    void OnCreate() override {
        Boss::OnCreate();
        eyes = Object::Create("eyes", GetObject());
        eyes->SetActive(false);
        AddSkill(Skill::Glare, &Hound::Glare);
        AddSkill(Skill::Hunt, &Hound::Hunt);
        AddSkill(Skill::Mime, &Hound::Mime);
        AddSkill(Skill::Stumble, &Hound::Stumble);
        AddSkill(Skill::Listen, &Hound::Listen);
    }
    void StartFight() override {
        if (startsByItself) NextSkill();
    }
    BossSkill ChooseSkill() override { return Skill::Glare; }
    void OnPhase(int phase) override { phases.push_back(phase); }
    void OnDeath() override { ShowParticleDieFXIn(0.5f); }

private:
    Routine Glare() {
        Animate("walk", /*isLoop*/ true);
        ShowForSkill(eyes);
        LoopForSkill(m_SoundHowl);
        TweenForSkill(eyes.Get()).MoveBy({0, 100}, 100, Ease::Linear);
        Meanwhile(Tick());
        co_await Seconds(2);
        Rest(100);
    }
    Routine Tick() {
        for (;; ticks++) co_await FixedStep();
    }
    Routine Hunt() {
        FightAsItsKind();
        co_await Seconds(8);
        Rest(100);
    }
    Routine Mime() {
        co_await PlayToEnd("unknown");
        Animate("attack");
        co_await NextEvent("unknown");
        co_await EndOfAnimation();
        Animate("walk", /*isLoop*/ true);
        co_await NextEvent("unknown").AtMost(0.5f);
        Rest(0.1f, Skill::Hunt);
    }
    Routine Listen() {
        When("appear_finnish", [this] { ticks++; });
        Animate("appear");
        co_await NextEvent("appear_finnish");
        ticks += 10 * ticks;
        co_await EndOfAnimation();
        Rest(100);
    }
    Routine Stumble() {
        ShowForSkill(eyes);
        co_await Seconds(0.1);
    }
};
REFLECT_COMPONENT(Hound, Z_Dog, FIELDS(), METHODS())

class ABoss : public Arena {
protected:
    ABoss() {
        Problems problems;
        const Object* original = Templates::Build(
            "object TestBoss like=ZombieBody\n"
            "  + Hound m_ZombieData=\"m_Class=None m_BossClass=Garm\"\n"
            "  m_SkeletonAnim m_Figure=hound\n",
            "TestBoss.ui", problems);
        EXPECT_THAT(problems, testing::IsEmpty());
        boss = Pool::Spawn(*original, {5, 0.05f})->GetComponent<Hound>();
        boss->DoAppear({.m_Hero = hero});
    }
    void Appear() {
        ASSERT_TRUE(Until([&] { return boss->HasAppeared(); }));
        Run(0.5);
    }
    static std::size_t Loops() { return SoundManager::getInstance()->loopAudioSources.size(); }

    Hound* boss = nullptr;
};

TEST_F(ABoss, StaysOneWhateverKindItIsMadeOf) {
    Appear();
    EXPECT_EQ(boss->m_ZombieDataCurrent->m_BossClass, BossClass::Garm);
    EXPECT_EQ(boss->m_ZombieData->m_Name, "Garm");
}

TEST_F(ABoss, UndoesASkillHoweverItEnds) {
    const struct {
        const char* how;
        std::function<void()> end;
    } cases[] = {{"by itself", [] { Run(1.1); }},
                 {"by the next", [&] { boss->DoSkill(Hound::Skill::Hunt); }},
                 {"by death", [&] { boss->ForceDie(); }}};
    Appear();
    for (const auto& c : cases) {
        SCOPED_TRACE(c.how);
        boss->DoSkill(Hound::Skill::Glare);
        Run(1);
        EXPECT_TRUE(boss->eyes->IsActive());
        EXPECT_EQ(Loops(), 1u);
        c.end();
        const int ticks = boss->ticks;
        const float height = boss->eyes->LocalPosition().y;
        Run(0.5);
        EXPECT_FALSE(boss->eyes->IsActive());
        EXPECT_EQ(Loops(), 0u);
        EXPECT_EQ(boss->ticks, ticks);
        EXPECT_EQ(boss->eyes->LocalPosition().y, height);
    }
}

TEST_F(ABoss, FallsSilentAndExplodesAtItsDeath) {
    Appear();
    boss->m_ParticleDieFX = Object::Create("blast", boss->GetObject())->AddComponent<Particles>();
    boss->m_ParticleDieFX->m_Effect = "explosion";
    boss->m_ParticleDieFX->SetActive(false);
    boss->LoopUntilDeath(boss->m_SoundSlam);
    boss->DoSkill(Hound::Skill::Stumble);
    Run(0.5);
    EXPECT_EQ(Loops(), 1u);
    boss->ForceDie();
    Run(0.4);
    EXPECT_EQ(Loops(), 0u);
    EXPECT_FALSE(boss->m_ParticleDieFX->IsLive());
    Run(0.2);
    EXPECT_TRUE(boss->m_ParticleDieFX->IsPlaying());
}

TEST_F(ABoss, LeavesAFootprintWhereItsFootWas) {
    Appear();
    Skeleton* dust = Object::Create("dust", boss->GetObject())->AddComponent<Skeleton>();
    dust->m_Figure = "blast";
    dust->m_InitialAnimation = "exp";
    dust->SetActive(false);
    const Object* print = boss->Footstep(dust);
    boss->SetPosition({9, 0.05f});
    Run(2.9);
    EXPECT_NEAR(print->Position().x, 5, 0.01f);
    EXPECT_TRUE(print->IsActiveInTree());
    Run(0.2);
    EXPECT_TRUE(Pool::IsInBin(print));
}

TEST_F(ABoss, HearsOfEventsWhileTheirSkillRuns) {
    Appear();
    int always = 0;
    boss->Whenever("appear_finnish", [&] { always++; });
    boss->DoSkill(Hound::Skill::Listen);
    Run(5);
    EXPECT_EQ(boss->ticks, 11) << "the step, then the routine";
    boss->m_SkeletonAnim->PlayOnce("appear");
    Run(3);
    EXPECT_EQ(boss->ticks, 11);
    EXPECT_EQ(always, 2);
}

TEST_F(ABoss, FightsAsItsKindOnlyWhileASkillSaysSo) {
    Appear();
    boss->DoSkill(Hound::Skill::Glare);
    boss->OnHeroDie();
    boss->OnAttackFinish();
    Run(1.5);
    EXPECT_EQ(boss->m_SkeletonAnim->CurrentAnimation(0), "walk");
    Run(5);
    EXPECT_EQ(boss->m_SkeletonAnim->CurrentAnimation(0), "idle");
    EXPECT_EQ(Lost(), 0);
    EXPECT_NEAR(boss->Position().x, 5, 0.01f);

    boss->DoSkill(Hound::Skill::Hunt);
    EXPECT_TRUE(Until([&] { return Lost() > 0; }, 8));
}

TEST_F(ABoss, NeverWaitsInVain) {
    Appear();
    boss->DoSkill(Hound::Skill::Mime);
    Run(boss->m_SkeletonAnim->AnimationLength("attack") + 0.4);
    EXPECT_EQ(boss->m_CurSkill, Hound::Skill::Mime);
    EXPECT_TRUE(Until([&] { return boss->m_CurSkill == Hound::Skill::Hunt; }, 0.5));

    boss->DoSkill(Hound::Skill::Stumble);
    Run(0.5);
    EXPECT_FALSE(boss->eyes->IsActive());
    EXPECT_TRUE(Until([&] { return boss->m_CurSkill == Hound::Skill::Glare; }, 1)) << "after a skill without a rest";
}

TEST_F(ABoss, MayWaitUntilTheHeroCanBeAttacked) {
    boss->startsByItself = true;
    boss->m_WaitsForTarget = 0.5f;
    hero->m_ZombieTargetAttack->CAN_ATTACK = false;
    Appear();
    Run(3);
    EXPECT_EQ(boss->m_SkillsStarted, 0);
    hero->m_ZombieTargetAttack->CAN_ATTACK = true;
    Run(0.6);
    EXPECT_EQ(boss->m_SkillsStarted, 1);
}

// As after the hero's fall: time runs, but everybody stands still.
TEST_F(ABoss, StartsNoSkillWhileItIsPaused) {
    Appear();
    boss->Rest(0, Hound::Skill::Hunt);
    boss->DoPause();
    Run(0.5);
    EXPECT_EQ(boss->m_SkillsStarted, 0);
    boss->DoResume();
    Run(0.1);
    EXPECT_EQ(boss->m_CurSkill, Hound::Skill::Hunt);
}

TEST_F(ABoss, EntersItsSecondPhaseAtHalfItsHealth) {
    Appear();
    boss->phases.clear();
    const float quarter = boss->m_ZombieData->m_HP / 4;
    Hit(boss, quarter);
    EXPECT_EQ(boss->m_CurPhase, 1);
    Hit(boss, quarter);
    Hit(boss, 1);
    EXPECT_THAT(boss->phases, ElementsAre(2));
    boss->m_RenewsSecondPhase = true;
    Hit(boss, 1);
    EXPECT_THAT(boss->phases, ElementsAre(2, 2));
}

TEST_F(ABoss, DrawsAllItsSkillsButNoneTwiceInARow) {
    std::set<int> drawn;
    for (int i = 0; i < 100; i++) {
        const BossSkill skill = boss->DrawSkill();
        EXPECT_NE(skill, boss->m_OldSkill);
        boss->m_OldSkill = skill;
        drawn.insert(skill.number);
    }
    EXPECT_THAT(drawn, ElementsAre(1, 2, 3, 4, 5));
}

TEST_F(ABoss, DoesPlainDamageWithAllSkillsWhenItsRowLacksOne) {
    float breath = 0, other = 0;
    boss->ReadSkillDamages({{"FireBreath", breath}});
    EXPECT_NE(breath, boss->m_ZombieData->m_Dmg);
    boss->ReadSkillDamages({{"FireBreath", breath}, {"Unknown", other}});
    EXPECT_EQ(breath, boss->m_ZombieData->m_Dmg);
    EXPECT_EQ(other, boss->m_ZombieData->m_Dmg);
}

}
