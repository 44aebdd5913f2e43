#include "economy/heroes/TierShards.h"

#include "data/facade/Account.h"
#include "data/facade/Missions.h"
#include "data/store/Transaction.h"
#include "economy/kit/OfflineLogic.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

constexpr int kRocket = 1, kMia = 2, kJenny = 3, kBob = 5, kRuzuzo = 6, kSkar = 7, kZozuzi = 8, kRiza = 9;
constexpr int kDracula = 10, kRarezuvovida = 11, kVezu = 12, kSnowy = 13;

// So many more shards than before, for an act's last mission (step 0) and for its rewards.
constexpr struct {
    int act, step, hero, count;
} kAdded[] = {
    {1, 0, kBob, 5},      {1, 1, kMia, 5},           {1, 2, kJenny, 5},  {1, 3, kZozuzi, 5},
    {2, 0, kRuzuzo, 5},   {2, 2, kRocket, 5},        {2, 3, kMia, 5},    //
    {3, 0, kRiza, 10},    {3, 2, kSkar, 10},         {3, 3, kJenny, 5},  //
    {4, 0, kDracula, 10}, {4, 2, kSnowy, 10},        {4, 3, kBob, 5},    //
    {5, 0, kVezu, 10},    {5, 2, kRarezuvovida, 10}, {5, 3, kZozuzi, 5}, //
    {6, 3, kRocket, 5},
};

// It stands among the free items that the player took: they follow him, also through a device with an older build.
constexpr char kGiven[] = "tier_shards";

int TimesHad(int act, int step) {
    constexpr int kMissions = 6;
    if (step == 0) return DBHelper::GetDBPlayerMission(act * kMissions, "normal")->complete_mission1;
    const auto isClaimed = [&](const char* difficulty) {
        const auto claims = DBHelper::GetPlayerAct(act, difficulty)->claims;
        return claims.Count() >= step && claims[static_cast<std::size_t>(step - 1)] > 0;
    };
    return isClaimed("normal") + isClaimed("hard");
}

}

void HeroUtils::GiveTierShards() {
    const auto save = DBHelper::GetGameData();
    if (!save) return;
    // Spare shards become tokens only once, also when the preferences are lost.
    if (save->shop_time.Has(kGiven)) return GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_SHOP_CONVERT_TOKEN, 1);

    OfferData missing;
    for (const auto& [act, step, hero, count] : kAdded)
        if (const int times = TimesHad(act, step); times > 0) missing.AddOffer({.shards = {{hero, count * times}}});
    Transaction all;
    if (save->shop_time.IsNull()) save->shop_time = Map<Text, ShopTime>::Empty();
    save->shop_time[kGiven].last_free_open = Time::UtcNow();
    if (missing.shards.empty())
        DBHelper::SaveGameData(save); // which the backend needn't hear of
    else
        OfflineLogic::GiveReward(missing, save, "raise_tier");
    all.Commit();
}
