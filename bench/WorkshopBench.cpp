// The inventory and the workshop of a player with 1,000 items; without painting. A frame has 16.7 ms.
#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "economy/craft/CraftActions.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/OfflineMgr.h"
#include "hero_screens/inventory/SceneInventory.h"

namespace {

// The constructor fills the bag once for each benchmark. It relies on world and game, which are
// built before its body runs although they are declared below it.
struct Hoarder {
    Hoarder() {
        UpdateTaskMgr::getInstance()->Init();
        OfflineMgr::InitData();
        DBHelper::GetGameData()->gold = DBHelper::GetGameData()->material->m = 1'000'000'000;
        // The assignment inside the call keeps the first hero's uid, which StartCraft uses later.
        const auto equipment = DBHelper::LoadHeroEquipment(hero = DBHelper::GetListPlayerHeros()[0]->uid);
        // The hero wears one of the new items. Entry 998 of the bag is gear 410 (998 % 5 = 3) at
        // level 50 (1 + 998 / 20).
        equipment->helmet_uid = Give(1000)[998];
        DBHelper::SaveHeroEquipment(equipment);
    }
    // Puts items into the live game data and returns their uids. It is static, so a benchmark can
    // refill the bag between iterations. Ids go round five values and the level rises after every
    // 20 items: entry 45 is gear 110 at level 3.
    static List<Text> Give(int count) {
        OfferData bag;
        for (int i = 0; i < count; i++) bag.gears.Add({.gear_id = 110 + 100 * (i % 5), .level = 1 + i / 20});
        Transaction all;
        const BaseRewardData given = OfflineLogic::GiveReward(bag, DBHelper::GetGameData(), "bench");
        all.Commit();
        List<Text> uids;
        for (const auto& gear : given.gears) uids.Add(gear->uid);
        return uids;
    }
    SceneInventory& OpenInventory() {
        SceneInventory::Open(/*showTut*/ false);
        // The scene must exist before the lookup, whose result is dereferenced, so the world runs
        // on in between.
        world.Run(2);
        return *Object::FindOfType<SceneInventory>();
    }
    Text StartCraft() const { return OfflineLogic::ComposeGear(1, hero, 3, 1).data.player_compose_gear->uid; }

    World world;
    NewGame game;
    Text hero;
};

// The figure covers the step and the whole frame after it, so work that the step leaves to the
// next update is counted. Selection is switched on once, before timing.
void InventoryFrame(benchmark::State& state, void (*step)(SceneInventory&, int count)) {
    Hoarder player;
    SceneInventory& inventory = player.OpenInventory();
    inventory.ClickSelectItems();
    int count = 0;
    for (auto _ : state) {
        step(inventory, count++);
        player.world.Frame(1.0 / 60);
    }
}
void ChangeTab(SceneInventory& inventory, int count) { inventory.tabHolder->OnClickTab(count % 2); }
void PickLowStats(SceneInventory& inventory, int) { inventory.ClickSelectLowStats(); }
void ScrollARow(SceneInventory& inventory, int count) {
    // Moves on by 11 items and wraps below 900: call 81 goes to item 891, call 82 to item 2.
    inventory.inventoryGridAdapter->ScrollToItem(count * 11 % 900);
}

void InventoryTakes200Apart(benchmark::State& state) {
    const Hoarder player;
    for (auto _ : state) {
        state.PauseTiming();
        // Each iteration uses its items up, so 200 new ones are given while the clock stands
        // still.
        const List<Text> uids = Hoarder::Give(200);
        state.ResumeTiming();
        if (OfflineLogic::Decompose({}, uids).data.delete_gears.Count() != 200) state.SkipWithError("some are left");
    }
}

// Starts a craft and opens it by the uid that came back, so the time is for both calls together.
void WorkshopStartsAndCollects(benchmark::State& state) {
    const Hoarder player;
    for (auto _ : state)
        if (!OfflineLogic::OpenGear(player.StartCraft(), "ads").data.new_item.gear) state.SkipWithError("no item");
}

}

BENCHMARK_CAPTURE(InventoryFrame, tab, ChangeTab)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(InventoryFrame, low_stat_pick, PickLowStats)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(InventoryFrame, scrolling, ScrollARow)->UseRealTime()->Unit(benchmark::kMillisecond);
// A fixed count keeps the library from calling the function repeatedly to find one, which would
// fill a new bag of 1,000 each time.
BENCHMARK(InventoryTakes200Apart)->Iterations(20)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK(WorkshopStartsAndCollects)->Iterations(200)->UseRealTime()->Unit(benchmark::kMillisecond);
