/*
 * Times the building of 36 story levels, six acts of six. Each iteration makes a new world and
 * game and loads the common prefabs before its clock starts, so no template of an earlier round
 * helps.
 */
#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "engine/core/World.h"
#include "heroes/run/GamePrefabManager.h"
#include "ingame/modes/story/MissionStoryModeController.h"

namespace {

// From a level's text to its ground, props, traps and zones, in a world that hasn't seen any of their templates.
void BuildingAMap(benchmark::State& state) {
    const std::string act = std::to_string(state.range(0)), number = std::to_string(state.range(1));
    for (auto _ : state) {
        World world;
        const NewGame game;
        GamePrefabManager::getInstance()->LoadPrefabs();
        const auto start = std::chrono::steady_clock::now();
        const Object* map =
            Resources::LoadTemplate("LevelDesign/Level/StoryMode/Act_" + act + "/Story_" + act + "_" + number);
        // A missing template or a map that can't be extracted ends the benchmark with an error.
        if (!map || !Object::Instantiate(*map)->GetComponent<MapController>()->ExtractMapData())
            return state.SkipWithError("it can't be built");
        // Reports just the span since the start above; setup and teardown don't count.
        state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    }
}
BENCHMARK(BuildingAMap)
    ->ArgsProduct({benchmark::CreateDenseRange(1, 6, 1), benchmark::CreateDenseRange(1, 6, 1)})
    ->Iterations(3)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}
