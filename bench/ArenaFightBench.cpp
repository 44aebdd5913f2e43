#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "arena/battle/SceneArenaMode.h"
#include "data/facade/Heroes.h"
#include "data/state/ArenaManager.h"
#include "heroes/controls/BtnSkill.h"

namespace {

// Six heroes with pets, auras and flames, who use their skills and never die. An iteration is a step with its frame.
void SixHeroesInTheArena(benchmark::State& state) {
    World world;
    NewGame game;
    ArenaManager& match = *ArenaManager::getInstance();
    match.m_ScaleHP = 1e6;
    for (const char* name : {"Virezav", "JackLantern", "Dracula"}) match.m_TeamA.Add(DBHelper::GetHeroByNameCode(name));
    for (const char* name : {"Snowy", "Rediro", "Skar"}) match.m_TeamB.Add(DBHelper::GetHeroByNameCode(name));
    SceneArenaMode::Open(true);
    world.Run(10);
    int skills = 0;
    for (BtnSkill* button : Object::FindAllOfType<BtnSkill>()) button->OnActiveSkill.Add(button, [&] { skills++; });
    for (auto _ : state) world.Frame(Time::kFixedDelta);
    state.counters["skills"] = skills;
    if (skills == 0 || !Object::FindOfType<SceneArenaMode>()->IS_FIGHTING) state.SkipWithError("nobody fights");
}
BENCHMARK(SixHeroesInTheArena)->Unit(benchmark::kMicrosecond)->Iterations(5000);

}
