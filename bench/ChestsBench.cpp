// What opening the details of the golden chest takes, the longest list of the menus; without drawing.
#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "economy/kit/OfflineMgr.h"
#include "shop/chests/PopupChestDetail.h"

static void OpenTheGoldenChestsDetails(benchmark::State& state) {
    World world;
    const NewGame game;
    OfflineMgr::InitData();
    const auto open = [&] {
        PopupChestDetail::getInstance()->Show("gold", {});
        for (int frame = 0; frame < 2; frame++) world.Frame(1.0 / 60); // its cards come once it is laid out
        PopupChestDetail::getInstance()->RemovePopup();
    };
    open();
    for (auto _ : state) open();
}
BENCHMARK(OpenTheGoldenChestsDetails)->UseRealTime()->Unit(benchmark::kMillisecond);
