// What an action of the player takes out of a frame, which has 16.7 ms: it must not be felt. Compared with the writes
// alone.
#include <benchmark/benchmark.h>

#include "NewGame.h"
#include "backend/api/APIHelper.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/OfflineMgr.h"
#include "shop/store/PopupShop.h"
#include "shop/store/SceneShop.h"

namespace {

// The stock of gold, rubies and badges alike. It leaves an int room to grow: 300 rewards of 100
// gold add just 30,000.
constexpr int kPlenty = 1'000'000'000;

// A new game with plenty to spend and 200 extra weapons, built before a benchmark's loop starts.
// Members die in reverse order, so the hero's row goes before the game closes its database, and
// the game before its world.
class Player {
public:
    explicit Player(benchmark::State& state) {
        // The 1 is multiplied by the iterations and divided by the time: 300 in 0.15 seconds show
        // as 2000 actions a second.
        state.counters["actions"] = {1, benchmark::Counter::kIsIterationInvariantRate};
        UpdateTaskMgr::getInstance()->Init();
        OfflineMgr::InitData();
        const auto save = DBHelper::GetGameData();
        save->gold = save->ruby = kPlenty;
        save->data->badges.badge_assault.m = kPlenty;
        OfferData bag;
        for (int i = 0; i < kItems; i++) bag.weapons.Add({.weapon_id = 41, .level = 1});
        // One commit for the whole bag. It has to end here, before a benchmark's loop opens
        // transactions of its own.
        Transaction all;
        weapon = OfflineLogic::GiveReward(bag, save, "bench").weapons[0]->uid;
        all.Commit();
        hero = DBHelper::GetListPlayerHeros()[0];
    }

    static constexpr int kItems = 200;
    World world;
    NewGame game;
    Row<DBPlayerHero> hero;
    Text weapon;
};

// A refusal may cost far less than the action, so it fails the benchmark instead of passing for a
// fast result. The callback holds the state by reference and mustn't outlive it.
template <class Response>
ResponseCallback<Response> MustWork(benchmark::State& state) {
    return [&](bool ok, int errorCode, const auto*) {
        if (!ok) state.SkipWithError(("refused with " + std::to_string(errorCode)).c_str());
    };
}

void GiveAReward(benchmark::State& state) {
    Player player(state);
    OfferData offer{.exp = 10, .gold = 100};
    offer.weapons = {{.weapon_id = 41, .level = 1}};
    for (auto _ : state) {
        Transaction all;
        OfflineLogic::GiveReward(offer, DBHelper::GetGameData(), "bench");
        all.Commit();
    }
}
void TrainAHero(benchmark::State& state) {
    Player player(state);
    const auto answer = MustWork<LevelUpHeroResponse>(state);
    for (auto _ : state) {
        // Puts the hero back, so that each iteration asks for the same training and not for one
        // from the level the last one reached.
        player.hero->level = 1;
        APIHelper::LevelUpHero(player.hero->uid, 3, answer);
    }
}
void EquipAWeapon(benchmark::State& state) {
    Player player(state);
    const auto answer = MustWork<HeroEquipmentResponse>(state);
    for (auto _ : state) APIHelper::EquipWeapon(player.hero->uid, player.weapon, answer);
}
void UpgradeAWeapon(benchmark::State& state) {
    Player player(state);
    const auto answer = MustWork<UpgradeItemResponse>(state);
    for (auto _ : state) APIHelper::UpgradeItem(0, player.weapon, {.gold_price = 1}, answer);
}
void OpenTenChests(benchmark::State& state) {
    Player player(state);
    const auto answer = MustWork<OpenChestResponse>(state);
    for (auto _ : state) APIHelper::RubyOpenChest("wood", 10, answer);
}
void BuyShards(benchmark::State& state) {
    Player player(state);
    const auto answer = MustWork<BuyItemResponse>(state);
    for (auto _ : state) APIHelper::RubyBuyItem(3, answer);
}
void BuyAPack(benchmark::State& state) {
    Player player(state);
    const auto answer = MustWork<V2_ShopOfferResponse>(state);
    for (auto _ : state) APIHelper::BuyOffer(42, answer);
}
void ChangeTheShopsTab(benchmark::State& state) { // with the frame that lays it out
    Player player(state);
    PopupShop::Show(ShopTab::Resource);
    player.world.Run(0.1);
    int turn = 0;
    for (auto _ : state) {
        // Tabs 0, 1, 0, 1 and so on: the same tab twice in a row would leave nothing to change.
        PopupShop::getInstance()->sceneShop->OnTabSelected(turn++ % 2);
        player.world.Frame(1.0 / 60);
    }
}
void OneWriteAlone_Plain(benchmark::State& state) {
    Player player(state);
    const PlainSqlite database(player.game.File());
    database.Run("pragma synchronous = normal");
    for (auto _ : state) database.Run("update DBGameData set gold = gold + 1");
}

}

// So many that a player may have done them: what was gained stays, and costs.
#define ACTION(name)                                                                               \
    BENCHMARK(name)->Iterations(300)->Repetitions(3)->UseRealTime()->ReportAggregatesOnly()->Unit( \
        benchmark::kMicrosecond)
// Each repetition calls the function again and gets a new Player, so growth stops at 300
// iterations: GiveAReward adds 300 weapons to the bag's 200, not 900.
ACTION(GiveAReward);
ACTION(TrainAHero);
ACTION(EquipAWeapon);
ACTION(UpgradeAWeapon);
ACTION(OpenTenChests);
ACTION(BuyShards);
ACTION(BuyAPack);
ACTION(ChangeTheShopsTab);
ACTION(OneWriteAlone_Plain);
