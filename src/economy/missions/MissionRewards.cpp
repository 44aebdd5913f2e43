/*
 * Works out what a mission pays, and converts and merges the records that carry rewards.
 * CalculateReward collects the quests' rewards in an OfferData through buildRewardFor. GetRewards
 * reduces a backend answer to what was gained, GetOfferData turns that into an offer, and the
 * CombineReward overloads add two records of a kind or a result and a bonus. The merges build new
 * lists, so the records passed in stay as they were.
 */
#include "backend/api/BaseResponse.h"
#include "data/facade/Config.h"
#include "data/store/DBQueries.h"
#include "data/tuning/MissionTuning.h"
#include "economy/missions/MissionUtils.h"
#include "engine/values/Number.h"

namespace MissionUtils {

namespace {

// Appends without merging: order and duplicates are kept. Where the items are rows, the new list
// shares them with the old ones, so changing a row through it changes it for both.
template <class T>
List<T> Joined(const List<T>& first, const List<T>& second) {
    List<T> all = List<T>::Empty();
    for (const List<T>* part : {&first, &second})
        for (const T& item : *part) all.Add(item);
    return all;
}

// Gives one row per hero, also when a single list names a hero twice: counts of 5 and 3 for the
// same hero become one row of 8. The search looks only at rows already copied into the result, so
// the sum never lands in a given row.
Rows<DBHeroShard> JoinedShards(const Rows<DBHeroShard>& first, const Rows<DBHeroShard>& second) {
    Rows<DBHeroShard> all = Rows<DBHeroShard>::Empty();
    for (const auto& shard : Joined(first, second)) {
        const auto same = std::ranges::find(all, shard->hero_ref_id, [](const auto& s) { return s->hero_ref_id; });
        if (same != all.end())
            (*same)->count += shard->count;
        else
            all.Add(std::make_shared<DBHeroShard>(*shard)); // the rows given may be the player's own
    }
    return all;
}

// Each list is wrapped in an offer so that AddOffer joins the badges by the same rules as
// everywhere else.
List<BadgeItem> JoinedBadges(const List<BadgeItem>& first, const List<BadgeItem>& second) {
    OfferData all;
    for (const auto* part : {&first, &second}) {
        OfferData badges;
        badges.badges = *part;
        all.AddOffer(badges);
    }
    return all.badges;
}

// What the records of rewards have in common besides their lists.
template <class To, class From>
void AddCounters(To& to, const From& from) {
    // A counter that isn't listed here must be carried by the caller, as buildRewardFor does with
    // skill_point and CombineReward with shop_token.
    to.gold += from.gold;
    to.exp += from.exp;
    to.ruby += from.ruby;
    to.stamina += from.stamina;
    to.revive += from.revive;
}

}

// Pass the progress as it was before this run: a quest whose flag is already set pays nothing, so
// flags updated too early would lose the player the reward.
OfferData CalculateReward(const DBMissionConfig& mission, const DBPlayerMission& progress, MissionDifficulty difficulty,
                          float coins) {
    OfferData reward;
    const auto quests = DBQueries::GetListMissionRewardsForMissionId(mission.missionId);
    if (quests.empty()) return reward;
    const bool isRewarded[] = {progress.complete_mission1, progress.complete_mission2, progress.complete_mission3};
    bool isAnyNew = false;
    // Quest i belongs to flag i. The smaller of the two sizes bounds the loop, so a mission may
    // have fewer than three quests, and a fourth would not be paid.
    for (std::size_t i = 0; i < std::min(quests.size(), std::size(isRewarded)); i++) {
        if (isRewarded[i]) continue;
        buildRewardFor(*quests[i], reward, difficulty);
        isAnyNew = true;
    }
    // The default gold replaces quest rewards and doesn't join them. The run's coins come on top
    // in both cases: with a default of 50 and 12 coins, a full replay gives 62.
    if (!isAnyNew) reward.gold = DBHelper::GetConfigInt(Tuning::MISSION_DEFAULT_GOLD);
    reward.gold += ToInt(coins);
    return reward;
}

void buildRewardFor(const DBMissionReward& reward, OfferData& output, MissionDifficulty difficulty) {
    const auto& given = difficulty == MissionDifficulty::Hard ? reward.reward_hard : reward.reward_normal;
    // A quest may have no reward for this difficulty; the output then stays unchanged.
    if (!given) return;
    // The reward is gathered in an offer of its own and then added, because output may already
    // hold what earlier quests gave.
    OfferData carried;
    AddCounters(carried, *given);
    carried.skill_point = given->skill_point;
    carried.chests = given->chests;
    carried.gears = given->gears;
    carried.weapons = given->weapons;
    carried.shards = given->shards;
    carried.badges = given->badges;
    output.AddOffer(carried);
}

ChestResultData GetRewards(const BaseRewardData& answer) {
    ChestResultData result;
    result.listShards = Rows<DBHeroShard>::Empty();
    for (const auto& owned : answer.shards) {
        const auto gained = std::make_shared<DBHeroShard>();
        gained->hero_ref_id = owned->hero_ref_id;
        // The gain comes from shard_inc, keyed by the hero's id as text, and not from the count in
        // the answer's row. A new row is made for it, so the answer's own row isn't altered.
        gained->count = answer.shard_inc.Get(std::to_string(owned->hero_ref_id));
        result.listShards.Add(gained);
    }
    result.listGears = answer.gears;
    result.listWeapons = answer.weapons;
    result.listChest = answer.chests;
    result.listBadges = answer.badges;
    AddCounters(result, answer);
    return result;
}

OfferData GetOfferData(const ChestResultData& result) {
    OfferData offer;
    AddCounters(offer, result);
    for (const auto& chest : result.listChest)
        offer.chests.Add({.data = chest->data, .chest_type = chest->chest_type, .chest_ref_id = chest->chest_ref_id});
    for (const auto& weapon : result.listWeapons)
        offer.weapons.Add({.weapon_id = weapon->weapon_ref_id, .level = weapon->level});
    for (const auto& gear : result.listGears) offer.gears.Add({.gear_id = gear->gear_ref_id, .level = gear->level});
    for (const auto& shard : result.listShards)
        offer.shards.Add({.id_shard = shard->hero_ref_id, .num_shard = shard->count});
    for (const auto& badge : result.listBadges) offer.badges.Add(badge);
    return offer;
}

OfferData CombineReward(const ChestResultData& result, const std::optional<OfferData>& bonus) {
    // AddOffer adds to this offer, so it starts from a clone and the caller's bonus stays as it
    // was.
    OfferData all = bonus ? bonus->Clone() : OfferData();
    all.AddOffer(GetOfferData(result));
    return all;
}

BaseRewardData CombineReward(const BaseRewardData& first, const BaseRewardData& second) {
    BaseRewardData all = first; // with its next level, and the currencies that no bonus adds to
    all.shards = JoinedShards(first.shards, second.shards);
    // Cloned because the loop below adds to it, which must not reach the first answer.
    all.shard_inc = first.shard_inc.Clone();
    for (const auto& gained : second.shard_inc) all.shard_inc[gained.key] += gained.value;
    all.badges = JoinedBadges(first.badges, second.badges);
    all.gears = Joined(first.gears, second.gears);
    all.weapons = Joined(first.weapons, second.weapons);
    all.chests = Joined(first.chests, second.chests);
    all.unlock_heros = Joined(first.unlock_heros, second.unlock_heros);
    all.shop_token += second.shop_token; // shards of a fully grown hero
    // The copy made at the top already holds the first answer's counters, so only the second's are
    // added; adding both would count the first twice.
    AddCounters(all, second);
    return all;
}

ChestResultData CombineReward(const ChestResultData& first, const ChestResultData& second) {
    ChestResultData all;
    all.listShards = JoinedShards(first.listShards, second.listShards);
    all.listBadges = JoinedBadges(first.listBadges, second.listBadges);
    all.listGears = Joined(first.listGears, second.listGears);
    all.listWeapons = Joined(first.listWeapons, second.listWeapons);
    all.listChest = Joined(first.listChest, second.listChest);
    // These two come from the first result alone, so the order of the arguments matters.
    all.tokens = first.tokens;
    all.level_up_rewards = first.level_up_rewards;
    // Unlike the overload above, this one starts from an empty record, so both sides have to be
    // added.
    AddCounters(all, first);
    AddCounters(all, second);
    return all;
}

// The value is the place in the list plus one: "iron" at index 1 gives 2. An unknown type gives 0
// and so ranks below "wood".
int GetChestValue(const Text& chestType) {
    constexpr std::string_view kinds[] = {"wood", "iron", "gold"};
    const auto found = std::ranges::find(kinds, std::string_view(chestType));
    return found == std::end(kinds) ? 0 : static_cast<int>(found - kinds) + 1;
}

}
