/*
 * Measures what the engine takes for updates, references, routines, delayed calls and the making
 * of objects. Most benchmarks share Crowd, a world with 10,000 movers that has already run one
 * frame. Each frame updates all movers too, so the results for routines and calls contain that of
 * UpdatesInFrames, which has to be subtracted.
 */
#include <benchmark/benchmark.h>

#include <random>

// What the engine adds to the bare work: each pair does the same with and without it.
namespace {

constexpr int kMovers = 10000;

class Mover : public Component {
    COMPONENT(Mover)
public:
    float x = 0, speed = 1;
    void OnUpdate() override { x += speed * 0.016f; }
    // Books itself again, so the number of waiting calls stays the same however long the run is.
    void Hit() {
        x = 0;
        CallLater(&Mover::Hit, 5);
    }
    // Sleeps far longer than a run lasts, which leaves the cost of having it wait.
    Routine Sleeps() {
        for (;;) co_await Seconds(1e6);
    }
    // Wakes in each frame, the opposite case to Sleeps.
    Routine Moves() {
        for (;;) {
            co_await NextFrame();
            x += 1;
        }
    }
    // Has no work of its own, so what is measured is the start and the end.
    Routine Ends() { co_return; }
};
REFLECT_COMPONENT(Mover, Component, FIELDS(), METHODS(Hit))

class Crowd {
public:
    Crowd() {
        for (int i = 0; i < kMovers; i++) all.push_back(Object::Create("mover")->AddComponent<Mover>());
        world.Frame(0.016);
    }
    World world;
    std::vector<Mover*> all;
};

void UpdatesBare(benchmark::State& state) {
    Crowd crowd;
    for (auto _ : state)
        for (Mover* mover : crowd.all) mover->OnUpdate();
}
BENCHMARK(UpdatesBare)->Unit(benchmark::kMicrosecond);

void UpdatesInFrames(benchmark::State& state) {
    Crowd crowd;
    for (auto _ : state) crowd.world.Frame(0.016);
}
BENCHMARK(UpdatesInFrames)->Unit(benchmark::kMicrosecond);

template <class Pointer>
void Follow(benchmark::State& state) {
    Crowd crowd;
    // In the order of creation the memory would be read almost in a row, which hides the cost of
    // following a pointer. The fixed seed gives both kinds of pointer the same order.
    std::shuffle(crowd.all.begin(), crowd.all.end(), std::mt19937(1));
    const std::vector<Pointer> all(crowd.all.begin(), crowd.all.end());
    for (auto _ : state) {
        float sum = 0;
        for (const Pointer& mover : all) sum += mover->x;
        benchmark::DoNotOptimize(sum);
    }
}
BENCHMARK(Follow<Mover*>)->Unit(benchmark::kMicrosecond);
BENCHMARK(Follow<Ref<Mover>>)->Unit(benchmark::kMicrosecond);

template <Routine (Mover::*routine)()>
void Routines2000(benchmark::State& state) {
    Crowd crowd;
    for (int i = 0; i < 2000; i++) {
        // Takes each fifth mover, 0 to 9995, so they're spread over the crowd.
        Mover* mover = crowd.all[static_cast<std::size_t>(i * 5)];
        mover->StartRoutine((mover->*routine)());
    }
    for (auto _ : state) crowd.world.Frame(0.016);
}
BENCHMARK(Routines2000<&Mover::Sleeps>)->Unit(benchmark::kMicrosecond);
BENCHMARK(Routines2000<&Mover::Moves>)->Unit(benchmark::kMicrosecond);

void StartARoutine(benchmark::State& state) {
    Crowd crowd;
    for (auto _ : state) {
        for (Mover* mover : crowd.all) mover->StartRoutine(mover->Ends());
        state.PauseTiming();
        crowd.world.Frame(0.016);
        state.ResumeTiming();
    }
    state.SetItemsProcessed(state.iterations() * kMovers);
}
BENCHMARK(StartARoutine)->Unit(benchmark::kMicrosecond);

void Calls5000(benchmark::State& state) {
    Crowd crowd;
    // Due one millisecond apart, from 0 to 4.999 seconds. A frame of 0.016 seconds has about 16 of
    // them, and since Hit comes back after 5 seconds, it stays so.
    for (int i = 0; i < 5000; i++)
        crowd.all[static_cast<std::size_t>(i)]->CallLater(&Mover::Hit, static_cast<float>(i) * 0.001f);
    for (auto _ : state) crowd.world.Frame(0.016);
}
BENCHMARK(Calls5000)->Unit(benchmark::kMicrosecond);

void MakeAndDestroy(benchmark::State& state) {
    World world;
    constexpr int kObjects = 500;
    for (auto _ : state) {
        std::vector<Object*> made;
        for (int i = 0; i < kObjects; i++) {
            made.push_back(Object::Create("bullet"));
            made.back()->AddComponent<Mover>();
        }
        // One frame with the new objects alive, and another after Destroy, so that what the world
        // does about both is timed.
        world.Frame(0.016);
        for (Object* object : made) Object::Destroy(object);
        world.Frame(0.016);
    }
    state.SetItemsProcessed(state.iterations() * kObjects);
}
BENCHMARK(MakeAndDestroy)->Unit(benchmark::kMicrosecond);

}
