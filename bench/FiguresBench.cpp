/*
 * Times forty animated figures, moved and drawn, against the mere handing over of their quads.
 * Crowd makes the skeletons in a world, and QuadList stands in for the batch and keeps what they
 * draw. The second benchmark draws the crowd once and then repeats those quads, so the difference
 * is the work of the skeletons.
 */
#include <benchmark/benchmark.h>

#include "engine/figures/Skeleton.h"

namespace {

// Takes quads as the frame's batch does, without a screen.
class QuadList : public Batch {
public:
    void SetOrder(int, int) override {}
    // Keeps a pointer to the picture, not a copy, so the picture has to outlive the list.
    void Quad(const Picture& picture, const std::array<Vec2, 4>& corners, Color tint, Rect part) override {
        quads.push_back({&picture, corners, tint, part});
    }
    void PushClip(Rect) override {}
    void PopClip() override {}

    struct Item {
        const Picture* picture;
        std::array<Vec2, 4> corners;
        Color tint;
        Rect part;
    };
    std::vector<Item> quads;
};

// A fight's worth of figures that run and attack.
struct Crowd {
    explicit Crowd(int count) {
        // Eight entries with the walker twice: of forty figures ten are walkers and five of each
        // other kind. Number 1 of each eight, rosa, is the one who aims.
        const char* kinds[] = {"walker", "rosa", "hound", "brute", "miner", "imp", "cave_bat", "walker"};
        for (int i = 0; i < count; i++) {
            Skeleton* skeleton = Object::Create("figure")->AddComponent<Skeleton>();
            skeleton->SetFigure(kinds[i % 8]);
            skeleton->SetPosition({i * 0.4f, 0});
            skeleton->SetFacing(i % 2 ? -1 : 1);
            // Both animations loop on tracks of their own, so each frame has two of them to work
            // out.
            skeleton->SetAnimation(0, "run", true);
            skeleton->SetAnimation(1, "attack", true);
            if (i % 8 == 1) skeleton->AimAt({10, 2});
            all.push_back(skeleton);
        }
    }
    void Draw(QuadList& batch) const {
        // Keeps the memory, so later frames needn't allocate it again.
        batch.quads.clear();
        for (const Skeleton* skeleton : all) skeleton->Draw(batch, Affine{64, 0, 0, 64, 0, 0});
    }
    World world;
    std::vector<Skeleton*> all;
};

void FortyFiguresMoveAndDraw(benchmark::State& state) {
    Crowd crowd(40);
    QuadList batch;
    for (auto _ : state) {
        crowd.world.Frame(1.0 / 60);
        crowd.Draw(batch);
    }
    state.counters["quads"] = static_cast<double>(batch.quads.size());
}
BENCHMARK(FortyFiguresMoveAndDraw)->Unit(benchmark::kMicrosecond);

// What the same quads cost alone.
void TheirQuadsAlone(benchmark::State& state) {
    Crowd crowd(40);
    QuadList drawn, batch;
    crowd.Draw(drawn);
    for (auto _ : state) {
        batch.quads.clear();
        // Through the base class, as one who knows only a Batch would call it.
        for (const auto& q : drawn.quads) static_cast<Batch&>(batch).Quad(*q.picture, q.corners, q.tint, q.part);
        benchmark::DoNotOptimize(batch.quads.data());
    }
}
BENCHMARK(TheirQuadsAlone)->Unit(benchmark::kMicrosecond);

}
