/*
 * Applies a bundle to the player's save and lists what was given in a BaseRewardData. A Reward
 * serves one call: Give runs its steps in order, each changes the shared save row and most note
 * their results in m_Given, and the row is saved at the end. GetReward leaves the new items
 * unsaved, while GiveReward also stores them and queues the backend tasks. The arena step is apart
 * from this: it saves and queues its own row.
 */
#include "economy/kit/OfflineLogic.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Config.h"
#include "data/facade/Currencies.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "data/tuning/HeroTuning.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/heroes/ShardGain.h"
#include "economy/items/NewItems.h"
#include "economy/items/RandomItemCache.h"
#include "economy/kit/Grants.h"
#include "engine/core/Random.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/GameDataUtils.h"
#include "services/analytics/GameTracking.h"
#include "services/analytics/HMGameLog.h"

namespace {

constexpr int kClasses = 5;

// One bundle on its way to the player.
class Reward {
public:
    Reward(const OfferData& offer, const Row<DBGameData>& save, const Text& location)
        : m_Offer(offer), m_Save(save), m_Location(location) {}
    BaseRewardData Give();

private:
    void GiveItems();
    void GiveCurrencies();
    void GiveExperience();
    void GiveSupplies();
    void GiveShards(const ShardItem& shards);
    void GiveBadges();
    void GiveArenaThings() const;

    template <class Balance>
    void Increase(const Text& asset, Balance& balance, int amount) const {
        // Zero and negative amounts are skipped, so an absent part isn't tracked and a negative
        // one takes nothing from the player.
        if (amount > 0) GameTracking::Increase(*m_Save, asset, balance, amount, m_Location);
    }

    // These are references: offer, save and location must outlive the object. GetReward makes sure
    // by using it within a single expression.
    const OfferData& m_Offer;
    const Row<DBGameData>& m_Save;
    const Text& m_Location;
    BaseRewardData m_Given;
};

BaseRewardData Reward::Give() {
    GiveItems();
    GiveCurrencies();
    GiveExperience();
    GiveSupplies();
    for (const ShardItem& shards : m_Offer.shards) GiveShards(shards);
    GiveBadges();
    GiveArenaThings();
    // Comes after all the steps, because they change this row in memory; a step added below would
    // leave its change out of this save.
    DBHelper::SaveGameData(m_Save);

    m_Given.game_data = m_Save;
    // These are the amounts of the bundle alone. Gold and rubies for a level-up stand apart in
    // level_up_rewards.
    m_Given.gold = m_Offer.gold;
    m_Given.ruby = m_Offer.ruby;
    m_Given.exp = m_Offer.exp;
    m_Given.stamina = m_Offer.stamina;
    m_Given.revive = m_Offer.revive;
    m_Given.tokens = m_Offer.tokens;
    m_Given.trophy = m_Offer.trophy;
    m_Given.arena_token = m_Offer.arena_token;
    m_Given.material = m_Offer.material;
    m_Given.skill_point = m_Offer.skill_point;
    return m_Given;
}

void TellUnknown(const char* what, int id) {
    Log::Caught("reward", "there is no " + std::string(what) + " " + std::to_string(id));
}

void Reward::GiveItems() {
    RandomItemCache& drawn = *RandomItemCache::getInstance();
    for (const WeaponItem& item : m_Offer.weapons) {
        const int id = drawn.GetItemId(item);
        // An id of 0, when nothing could be drawn, or one that the config doesn't know is logged
        // and skipped, so the rest of the bundle still arrives.
        if (DBHelper::GetWeaponById(id))
            m_Given.weapons.Add(NewItems::Weapon(id, drawn.GetItemLevel(item)));
        else
            TellUnknown("weapon", id);
    }
    for (const GearItem& item : m_Offer.gears) {
        const int id = drawn.GetItemId(item);
        if (DBHelper::GetGearConfigById(id))
            m_Given.gears.Add(NewItems::Gear(id, drawn.GetItemLevel(item)));
        else
            TellUnknown("gear", id);
    }
    for (const ChestReward& chest : m_Offer.chests) m_Given.chests.Add(NewItems::Chest(chest));
}

void Reward::GiveCurrencies() {
    if (m_Offer.gold > 0) DBHelper::IncreaseGold(m_Save, m_Offer.gold, m_Location);
    if (m_Offer.ruby > 0) DBHelper::IncreaseRuby(m_Save, m_Offer.ruby, m_Location);
    // Needed even when the bundle has no stamina, because the next line takes a reference to the
    // value before Increase looks at the amount.
    if (!m_Save->stamina) m_Save->stamina.emplace().type = DBStamina::kRegenerates;
    Increase("stamina", m_Save->stamina->value, m_Offer.stamina);
    Increase("revive", m_Save->revive, m_Offer.revive);
    MyUtils::AddTokens(*m_Save, m_Offer.tokens);
}

void Reward::GiveExperience() {
    m_Given.level_up_rewards.reset();
    if (m_Offer.exp <= 0) return;
    m_Save->exp = AddHeld(m_Save->exp, m_Offer.exp);
    // At most one level per reward. If 100 is needed and exp comes to 340, the level rises by one
    // and 240 stays, even if that would do for the next level; the next reward with exp checks
    // again.
    const auto next = OfflineLogic::CheckLevelUp(m_Save->level, m_Save->exp);
    if (!next.isNext) return;
    m_Save->exp = next.exp;
    m_Save->level = next.level;
    const auto goldOfLevel = MyUtils::ParseConfigFunc(Tuning::LEVEL_UP_GOLD_FUNC);
    // The formula gets the level just reached, not the one left behind.
    const int gold = ToInt(std::floor(goldOfLevel({double(next.level)})));
    const int ruby = DBHelper::GetConfigInt(Tuning::LEVEL_UP_RUBY);
    if (gold > 0) DBHelper::IncreaseGold(m_Save, gold, "level_up");
    if (ruby > 0) DBHelper::IncreaseRuby(m_Save, ruby, "level_up");
    m_Given.is_next_level = true;
    m_Given.level_up_rewards = OfferData{.gold = gold, .ruby = ruby};
    HMGameLog::SetUserProperty("level", std::to_string(next.level));
}

void Reward::GiveSupplies() {
    // Created first for the same reason as stamina: the reference below needs an object.
    if (!m_Save->material) m_Save->material.emplace();
    Increase("material", m_Save->material->m, m_Offer.material);
    if (m_Offer.material > 0) DailyMissionUtils::RecordGainMaterial(m_Offer.material);
    Increase("skill_point", GameTracking::CountersOf(*m_Save).skillpoint, m_Offer.skill_point);
}

void Reward::GiveShards(const ShardItem& shards) {
    const int heroId = shards.id_shard;
    if (!DBHelper::GetHeroConfigById(heroId)) return TellUnknown("hero", heroId);
    // Summed by hero, as a bundle may name the same one twice.
    int& given = m_Given.shard_inc[std::to_string(heroId)];
    given = AddHeld(given, shards.num_shard);
    const ShardGain gain = OfflineLogic::GainShards(heroId, shards.num_shard, *m_Save);
    if (gain.unlocked) m_Given.unlock_heros.Add(gain.unlocked);
    // After an exchange the held row isn't listed, so SaveBaseReward doesn't get it either.
    if (!gain.areExchanged) m_Given.shards.Add(gain.held);
    m_Given.shop_token = AddHeld(m_Given.shop_token, gain.shopTokens);
    // The reward doesn't list this row, so nobody else tells the backend that its earlier shards are gone.
    if (gain.shopTokens > shards.num_shard) TaskCreator::AddTaskUpdateHeroShardID(std::to_string(heroId));
}

// Adds the badges up by class. An id from 0 to 4 names the class, kBadgeOfAnyClass draws one for
// each badge, and other ids are ignored. With 30 badges of class 2 and 3 of any class drawn as 1,
// 2 and 4, the result is {0, 1, 31, 0, 1}.
std::array<int, kClasses> BadgesByClass(const List<BadgeItem>& badges) {
    // Bounds the loop for one entry; badges above this count aren't given.
    constexpr int kMostDrawn = 10'000; // one by one
    std::array<int, kClasses> gained{};
    const auto add = [&](int heroClass, int count) {
        // The class is used as an index unchecked, so callers of add must keep it from 0 to
        // kClasses - 1.
        int& sum = gained[static_cast<std::size_t>(heroClass)];
        sum = AddHeld(sum, count);
    };
    for (const BadgeItem& badge : badges) {
        if (badge.id_badge >= 0 && badge.id_badge < kClasses)
            add(badge.id_badge, badge.num_badge);
        else if (badge.id_badge == OfflineLogic::kBadgeOfAnyClass)
            for (int i = 0; i < std::min(badge.num_badge, kMostDrawn); i++) add(Random::Range(0, kClasses), 1);
    }
    return gained;
}

void Reward::GiveBadges() {
    const auto gained = BadgesByClass(m_Offer.badges);
    DBBadge& held = GameTracking::CountersOf(*m_Save).badges;
    for (int heroClass = 0; heroClass < kClasses; heroClass++) {
        const int count = gained[static_cast<std::size_t>(heroClass)];
        if (count < 1) continue;
        Increase("badge_" + std::to_string(heroClass), held.BadgeOfClass(heroClass).m, count);
        m_Given.badges.Add({.id_badge = heroClass, .num_badge = count});
    }
}

void Reward::GiveArenaThings() const {
    // Leaves before the arena row is touched, so that a bundle without arena things queues no task
    // for it.
    if (m_Offer.trophy <= 0 && m_Offer.arena_token <= 0) return;
    const auto arena = DBHelper::GetPlayerArena(false);
    // One of the two may still be negative when the other is positive, and then it counts as 0.
    arena->trophy = AddHeld(arena->trophy, std::max(m_Offer.trophy, 0));
    arena->token = AddHeld(arena->token, std::max(m_Offer.arena_token, 0));
    DBHelper::AddNewItem(arena);
    TaskCreator::AddUpdatePlayerArena();
}

}

namespace OfflineLogic {

BaseRewardData GetReward(const OfferData& offer, const Row<DBGameData>& gameData, const Text& location) {
    return Reward(offer, gameData, location).Give();
}
// Expects the caller's Transaction around it, since it changes the save, stores items and queues
// tasks one after the other.
BaseRewardData GiveReward(const OfferData& offer, const Row<DBGameData>& gameData, const Text& location) {
    const auto reward = GetReward(offer, gameData, location);
    DBHelper::SaveBaseReward(reward);
    TaskCreator::UpdateReward(reward);
    return reward;
}

void KeepGameData(const Row<DBGameData>& gameData) {
    DBHelper::SaveGameData(gameData);
    TaskCreator::AddTaskUpdateGameData();
}

void UpdateData(const BuyItemData& bought) {
    DBHelper::SaveHeroShards(bought.shards);
    for (const auto& shard : bought.shards) TaskCreator::AddTaskUpdateHeroShardID(std::to_string(shard->hero_ref_id));
    DBHelper::AddNewItems(bought.unlock_heros);
    for (const auto& hero : bought.unlock_heros) TaskCreator::AddTaskUpdateHeroId(hero->uid);
}

LevelUp CheckLevelUp(int level, int exp) {
    // An empty formula in the config turns levelling off: exp grows and the level stays.
    if (DBHelper::GetConfigString(Tuning::PLAYER_LEVEL_UP_FUNC.name, "").empty()) return {};
    // The detour through float absorbs tiny errors of the formula: 99.99999999 becomes 100 and
    // stays 100 after the floor, where a double would give 99.
    const int needed = ToInt(std::floor(static_cast<float>(MyUtils::fnExpRequire()({double(level)}))));
    if (exp < needed) return {};
    // With 200 needed, 250 exp at level 3 gives level 4 and 50 left.
    return {.isNext = true, .level = AddHeld(level, 1), .exp = AddHeld(exp, -std::int64_t(needed))};
}

}
