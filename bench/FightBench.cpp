/*
 * Times whole fights, step by step, without drawing. Fight builds a ground, a hero and enemies in
 * a world of its own; a benchmark adds bosses, bombs or burns, lets them arrive and then calls
 * Frame twice an iteration, which makes one fixed step. Report splits the time into what a frame
 * costs and what a step adds. Where a single hitch matters more than the average, LongestFrameMs
 * looks for the worst frame. Several benchmarks check at the end that the fight was as full as
 * planned, since a thinner one would look faster.
 */
#include <benchmark/benchmark.h>

#include <ctime>

#include "NewGame.h"
#include "bosses/captain/CannonWarning.h"
#include "bosses/captain/PiratesCaptain.h"
#include "bosses/ymir/BossYmir.h"
#include "data/facade/Heroes.h"
#include "data/models/SkillCodes.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/shots/Z_ThrowerBullet.h"
#include "engine/core/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/GamePrefabManager.h"
#include "ingame/pieces/MovableGround.h"
#include "weapons/bullets/BulletController.h"
#include "weapons/status/StatusEffect.h"

namespace {

constexpr float kForEver = 1e30f; // health

// A crowd that hunts a hero, and a fire of 50 bullets a second into it: two heroes' fastest guns. Nobody dies.
struct Fight {
    // The hero has to exist before the enemies, who are given him as their target. Members are
    // built before this body runs, so the world and the database are already there.
    explicit Fight(int enemies, const Text& heroName = "Hank") {
        Object* ground = Object::Create("ground");
        ground->SetTag(GameTag::GROUND);
        ground->SetLayer(Layers::Index(GameTag::GROUND));
        // Half a unit down for a box of height 1, so the ground's top lies at 0, just under the
        // 0.05 at which hero and runners start.
        ground->SetPosition({0, -0.5f});
        ground->AddComponent<BoxCollider>()->m_Size = {200, 1};
        GamePrefabManager::getInstance()->LoadPrefabs();
        AddHero(heroName);
        // Spreads them from 4 up to just under 16: 25 enemies stand 0.48 apart and the last one at
        // 15.52.
        for (int i = 0; i < enemies; i++)
            AddEnemy(EnemyClass::Runner, {4 + static_cast<float>(i) * 12 / static_cast<float>(enemies), 0.05f});
        LetThemCome();
    }

    void AddHero(const Text& name) {
        const auto model = DBHelper::GetHeroByNameCode(name)->CalcStats();
        // Has to be set before the model is used below, for the prefab and for the hero's data.
        model->m_HP = kForEver;
        hero = Object::Instantiate(*GameUtils::LoadPrefabHero(*model), Vec2{0, 0.05f})->GetComponent<HeroController>();
        hero->IS_INGAME = true;
        hero->SetHeroData(*model);
        hero->StartMission();
    }

    // Follows the hero, so it can come only after AddHero.
    void AddCamera() {
        Object* rig = Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/GameCamera"));
        rig->GetComponent<GameCameraController>()->StartFollow(hero->GetObject());
    }

    void AddEnemy(EnemyClass kind, Vec2 place) {
        auto* enemy = Pool::Spawn(*GameUtils::LoadPrefabZombie(kind), place)->GetComponent<ZombieController>();
        enemy->DoAppear({.m_Hero = hero, .m_ScaleHP = kForEver});
    }

    // Cancels the calls just for enemies that exist by now. Whoever adds more has to call it
    // again, as the flyers' benchmark does, or they die in a long run and the fight gets cheaper.
    void LetThemCome() {
        world.Run(3);
        for (ZombieController* enemy : Object::FindAllOfType<ZombieController>())
            enemy->CancelCalls(&ZombieController::ForceDie); // after two minutes
    }

    // Doesn't wait for the entrance; the callers play it themselves and measure it. They also cast
    // the result to the boss's own class, which has to fit the kind.
    ZombieController* AddBoss(BossClass kind, Vec2 place) {
        auto* boss = Pool::Spawn(*GameUtils::LoadPrefabBoss(kind), place)->GetComponent<ZombieController>();
        boss->DoAppear({.m_Hero = hero, .m_ScaleHP = kForEver});
        return boss;
    }

    // Called once per fixed step. The bullet gets the address of the fight's weapon, so pierce and
    // accuracy are set there beforehand, and the weapon has to live as long as the bullets.
    void Fire() {
        BulletController* bullet = BulletController::Spawn(*original, {0, 1}, hero, &weapon);
        bullet->m_Dmg = 1;
        bullet->StartMove({20, 1}, 0, 2, true);
    }

    // Buttons count from 0. This starts the skill directly, without going through a button on the
    // screen.
    void UseSkill(std::size_t button) {
        const SkillRef skill = hero->m_HeroDataCurrent->m_ListSkill[button];
        hero->DoPrepareSkill(skill, {});
        hero->DoStartSkill(skill, {});
    }

    // Half a fixed step long, so every other one has a step in it.
    void Frame() {
        const auto start = std::chrono::steady_clock::now();
        // If the number has changed after the frame, a step ran in it, and its time goes to the
        // other sum.
        const std::uint64_t steps = world.Module<Clock>().step;
        world.Frame(Time::kFixedDelta / 2);
        const std::chrono::duration<double, std::micro> took = std::chrono::steady_clock::now() - start;
        (world.Module<Clock>().step == steps ? plainFrames : steppingFrames) += took.count();
    }

    // Right only while both kinds of frame are equally many, as with two calls of Frame an
    // iteration. Sums of 500,000 and 1,500,000 over 5000 iterations give 100 for a frame and 200
    // for a step.
    void Report(benchmark::State& state) const {
        state.counters["frame_us"] = {plainFrames, benchmark::Counter::kAvgIterations};
        state.counters["step_us"] = {steppingFrames - plainFrames, benchmark::Counter::kAvgIterations};
    }

    // The order of these members counts: the bullet's template is loaded while the fight is being
    // built and needs the world and the game before it.
    World world;
    NewGame game;
    HeroController* hero = nullptr;
    const BulletController* original = Resources::LoadTemplate<BulletController>(
        "Prefabs/GamePlay/Weapon/GunEffect/repeater/small/bullet_repeater_small");
    WeaponModel weapon;
    double plainFrames = 0, steppingFrames = 0; // microseconds in all; nothing is drawn
};

void AFixedStepAndTwoFrames(benchmark::State& state) {
    Fight fight(static_cast<int>(state.range(0)));
    fight.weapon.m_Pierce = 3;
    fight.weapon.m_Accurency = 4;
    for (auto _ : state) {
        fight.Fire();
        fight.Frame();
        fight.Frame();
    }
    fight.Report(state);
    // An enemy that died or got lost would make the step cheaper, so the result is thrown away.
    if (fight.hero->Aim().ListEnemies().size() != static_cast<std::size_t>(state.range(0)))
        state.SkipWithError("somebody is missing");
    // Lets Complexity() work out how the time grows with the crowd, from 25 to 200.
    state.SetComplexityN(state.range(0));
}
BENCHMARK(AFixedStepAndTwoFrames)->Arg(25)->Arg(50)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond)->Complexity();

// Forty flyers shoot at the hero, and each bomb that has burst is followed by another one.
void FortyFlyersAndFortyBombs(benchmark::State& state) {
    constexpr int kEach = 40;
    constexpr EnemyClass kKinds[] = {EnemyClass::Dragonfly, EnemyClass::FireBat, EnemyClass::Quadrone};
    Fight fight(0);
    // An arc around the hero's start, 9 away from it, at angles from 10 to 10 + 4 * 39 = 166.
    for (int i = 0; i < kEach; i++) fight.AddEnemy(kKinds[i % 3], Vec2::FromAngle(10 + 4 * static_cast<float>(i)) * 9);
    fight.LetThemCome();
    const GamePrefabManager& all = *GamePrefabManager::getInstance();
    std::vector<Z_ThrowerBullet*> bombs(kEach);
    for (auto _ : state) {
        for (int i = 0; i < kEach; i++) {
            // The list starts with null pointers, so the first iteration throws all forty;
            // afterwards just the burst ones are replaced.
            if (bombs[i] && bombs[i]->IS_ALIVE) continue;
            const Object& original = *(i % 2 ? all.m_PrefZThrowerBullet : all.m_PrefZBouncerBullet);
            bombs[i] = Pool::Spawn(original, {10, 2})->GetComponent<Z_ThrowerBullet>();
            // The targets lie around the hero, from -5 to 39 / 4 - 5 = 4.75.
            bombs[i]->ThrowToPos({static_cast<float>(i) / 4 - 5, 0}, {-1, 1.1f});
        }
        fight.Frame();
        fight.Frame();
    }
    fight.Report(state);
    if (fight.hero->Aim().ListEnemies().size() != kEach) state.SkipWithError("somebody is missing");
}
BENCHMARK(FortyFlyersAndFortyBombs)->Unit(benchmark::kMicrosecond)->MinTime(1);

// Of this thread's own time, whatever else the machine does.
double LongestFrameMs(World& world, int frames) {
    // In milliseconds: 2 seconds and 500,000 nanoseconds give 2000.5.
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    double longest = 0;
    for (int i = 0; i < frames; i++) {
        const double start = now();
        world.Frame(1.0 / 60);
        longest = std::max(longest, now() - start);
    }
    return longest;
}

// The captain fires one barrage after the other at a hero who stands in it.
void TheCaptainsBarrage(benchmark::State& state) {
    Fight fight(0);
    fight.AddCamera();
    auto* captain = static_cast<PiratesCaptain*>(fight.AddBoss(BossClass::PiratesCaptain, {9, 0.05f}));
    // 600 frames are ten seconds, in which he arrives before the loop starts.
    state.counters["entrance_ms"] = LongestFrameMs(fight.world, 600);
    for (auto _ : state) {
        while (!captain->m_CannonWarning->IsLive()) { // his other skills don't count
            state.PauseTiming();
            // Run and not Frame, so the waiting stays out of Report's sums as well as out of the
            // paused time.
            fight.world.Run(0.1);
            state.ResumeTiming();
        }
        fight.Frame();
        fight.Frame();
    }
    fight.Report(state);
}
BENCHMARK(TheCaptainsBarrage)->Unit(benchmark::kMicrosecond)->Iterations(5000);

// All his skills in turn, over five grounds that he moves.
void YmirsSecondPhase(benchmark::State& state) {
    Fight fight(0);
    fight.AddCamera();
    // Each block is 5.5 wide and 5.5 from the next, so they join without a gap from -13.75 to
    // 13.75. Height 12 and offset -6 put their tops at 0.
    for (const float x : {-11.0f, -5.5f, 0.0f, 5.5f, 11.0f}) {
        Object* ground = Object::Create("moving ground");
        ground->SetTag(GameTag::GROUND);
        ground->SetLayer(Layers::Index(GameTag::GROUND));
        ground->SetPosition({x, 0});
        auto* block = ground->AddComponent<BoxCollider>();
        block->m_Size = {5.5f, 12};
        block->m_Offset = {0, -6};
        ground->AddComponent<MovableGround>();
    }
    auto* ymir = static_cast<BossYmir*>(fight.AddBoss(BossClass::Ymir, {0, 0}));
    state.counters["entrance_ms"] = LongestFrameMs(fight.world, 1200);
    // After the 20 seconds of his entrance, so that the loop sees the second phase alone.
    ymir->SetPhase(2);
    for (auto _ : state) {
        fight.Frame();
        fight.Frame();
    }
    fight.Report(state);
    if (ymir->m_SkillsStarted < 10) state.SkipWithError("he doesn't fight");
}
BENCHMARK(YmirsSecondPhase)->Unit(benchmark::kMicrosecond)->Iterations(5000);

// Fifty enemies around Dracula, each with two burns that never go out. They are set one by one, or all at once, so that
// all tick in the same step.
void FiftyBurningInDraculasAura(benchmark::State& state) {
    constexpr std::size_t kEnemies = 50, kBurns = 2 * kEnemies;
    const bool isAtOnce = state.range(0);
    Fight fight(kEnemies, "Dracula");
    fight.AddCamera();
    fight.world.Run(4); // the last ones arrive
    const Ref burn =
        Resources::LoadTemplate<EffectIgnite>("Prefabs/GamePlay/Characters/Heroes/Assault/Rediro/RolltheDiceIgnite");
    for (std::size_t i = 0; i < kBurns; i++) {
        // The remainder gives each enemy two burns: 3 and 53 both go to enemy 3.
        EffectIgnite::Put(burn, fight.hero, fight.hero->Aim().ListEnemies().at(i % kEnemies).Get(), 10, kForEver);
        if (!isAtOnce) fight.world.Frame(Time::kFixedDelta);
    }
    for (auto _ : state) {
        // Starts the aura again whenever it has run out, so that it's there in all iterations.
        if (!fight.hero->m_Skills.Running(HeroSkill::NameCode::SwampsOfDrainLiars)) fight.UseSkill(1);
        fight.Frame();
        fight.Frame();
    }
    fight.Report(state);
    // Started once more, so that its beginning falls into the frames searched for the longest.
    fight.UseSkill(1);
    state.counters["longest_frame_ms"] = LongestFrameMs(fight.world, 240);
    // This skill's value "time" serves as the aura's radius here.
    const float radius = fight.hero->m_HeroDataCurrent->m_ListSkill[1]->m_SkillData.Get("time");
    if (Targets::Foes(fight.hero, fight.hero->Position(), radius).size() != kEnemies ||
        Object::FindAllOfType<EffectIgnite>().size() != kBurns)
        state.SkipWithError("somebody is outside, or doesn't burn");
}
BENCHMARK(FiftyBurningInDraculasAura)->ArgName("at_once")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond)->MinTime(1);

// The longest frame after each of a hero's skills was first used. Nothing is drawn or heard.
void FirstUseOfEachSkill(benchmark::State& state) {
    constexpr int kFrames = 240;
    for (auto _ : state) {
        Text name;
        {
            // Just to look up the name. Both have to be gone before Fight makes its own, because
            // every NewGame of a process uses the same folder.
            World world;
            NewGame game;
            name = DBHelper::GetListHeroConfigs()[static_cast<std::size_t>(state.range(0))]->hero_name_code;
        }
        Fight fight(8, name);
        fight.AddCamera();
        std::optional<std::size_t> pressed;
        // The skill starts inside a frame, so LongestFrameMs catches its cost. The exchange
        // empties the wish, so one press gives one use.
        fight.world.On(Phase::Input, [&] {
            if (pressed) fight.UseSkill(*std::exchange(pressed, {}));
        });
        // The worst frame without a skill, to compare the others with.
        state.counters["before_ms"] = LongestFrameMs(fight.world, kFrames);
        for (const std::size_t button : {0, 1}) {
            pressed = button;
            state.counters["skill" + std::to_string(button + 1) + "_ms"] = LongestFrameMs(fight.world, kFrames);
        }
        state.SetLabel(name);
    }
}
// The time itself covers the setup and all 3 * 240 frames; the counters are the result.
BENCHMARK(FirstUseOfEachSkill)->DenseRange(0, 14)->Iterations(1)->Unit(benchmark::kMillisecond);

}
