/*
 * Checks and takes costs in the game's currencies. A Price is a list of costs that Add keeps
 * joined by balance; Check compares each with what the player holds and answers with the first
 * lack, and Pay takes them all through a short-lived Payment. Most balances lie in the save row,
 * but shards and arena tokens have rows of their own, which are saved and queued for the backend
 * as they are taken. Pay makes no such call for the save row itself.
 */
#include "economy/kit/Price.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Currencies.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "services/analytics/GameTracking.h"

namespace {

using Cost = Price::Cost;
using GameTracking::CountersOf;

// Passes the comparison in Check for every finite amount, so balances that aren't limited need no
// case of their own there.
constexpr double kEndless = std::numeric_limits<double>::infinity();

double BadgesHeld(const DBGameData& save, int heroClass) {
    // A copy, so that asking for a balance doesn't change the save, and a save without data can be
    // asked too.
    DBBadge badges = save.data ? save.data->badges : DBBadge();
    const int held = badges.BadgeOfClass(heroClass).m;
    // BADGE_ERROR marks badges that aren't counted: any cost is affordable here, and TakeBadges
    // leaves the mark as it is.
    return held == DBBadge::BADGE_ERROR ? kEndless : held;
}

double Held(const DBGameData& save, const Cost& cost) {
    switch (cost.currency) {
        case Currency::Gold:
            return double(save.gold);
        case Currency::Ruby:
            return double(save.ruby);
        case Currency::Material:
            return save.material ? save.material->m : 0;
        case Currency::SkillPoint:
            return save.data ? save.data->skillpoint : 0;
        case Currency::Stamina:
            // Only regenerating stamina is limited; a save without stamina, or with another type,
            // can pay any amount.
            return save.stamina && save.stamina->type == DBStamina::kRegenerates ? save.stamina->value : kEndless;
        case Currency::Badge:
            return BadgesHeld(save, cost.of);
        case Currency::Shard:
            return DBHelper::GetHeroShard(cost.of)->count;
        case Currency::ShopToken:
            return save.shop_token;
        case Currency::ArenaToken:
            return DBHelper::GetPlayerArena(/*forceReload*/ false)->token;
        case Currency::EventToken:
            return save.GetTokenCount(cost.token);
    }
    return 0;
}

// Gold, rubies and shards also tell how much is missing; the others give only a code. The codes
// for gold, rubies and material are the caller's, the rest are fixed.
Refusal LackOf(Currency currency, int missing, const Price::Codes& codes) {
    switch (currency) {
        case Currency::Gold:
            return {.error_code = codes.gold, .gold_need = missing};
        case Currency::Ruby:
            return {.error_code = codes.ruby, .ruby_need = missing};
        case Currency::Material:
            return {codes.material};
        case Currency::SkillPoint:
            return {ErrorCode::EQUIPMENT_NOT_ENOUGH_SKILL_POINT};
        case Currency::Stamina:
            return {ErrorCode::STAMINA_NOT_FOUND};
        case Currency::Badge:
            return {ErrorCode::EQUIPMENT_NOT_ENOUGH_BADGE};
        case Currency::Shard:
            return {.error_code = ErrorCode::EQUIPMENT_NOT_ENOUGH_SHARD, .shard_need = missing};
        case Currency::ShopToken:
            return {ErrorCode::SHOP_NOT_ENOUGH_TOKEN};
        case Currency::ArenaToken:
            return {ErrorCode::ARENA_NOT_ENOUGH_ARENA_TOKEN};
        case Currency::EventToken:
            return {ErrorCode::EVENT_NOT_ENOUGH_TOKEN};
    }
    return {};
}

struct Payment {
    // References into Pay's own variables and arguments, so a Payment must not outlive that call.
    const Row<DBGameData>& save;
    const Text& location;
    const Map<Text, Text>& details;

    void Take(const Cost& cost) const;
    void TakeAndTell(const Text& asset, int& balance, int amount) const {
        GameTracking::Decrease(*save, asset, balance, amount, location, details);
    }
    void TakeBadges(int heroClass, int amount) const {
        int& badges = CountersOf(*save).badges.BadgeOfClass(heroClass).m;
        // Subtracting from the mark would turn it into an ordinary count and make the badges
        // limited.
        if (badges != DBBadge::BADGE_ERROR) TakeAndTell("badge_" + std::to_string(heroClass), badges, amount);
    }
    void TakeShards(int heroId, int amount) const {
        const auto shard = DBHelper::GetHeroShard(heroId);
        // An empty location means that analytics hear nothing; the count falls either way.
        if (location.empty())
            shard->count -= amount;
        else
            TakeAndTell("hero_shard", shard->count, amount);
        DBHelper::SaveHeroShard(shard);
        TaskCreator::AddTaskUpdateHeroShardID(std::to_string(heroId));
    }
    static void TakeArenaTokens(int amount) {
        const auto arena = DBHelper::GetPlayerArena(/*forceReload*/ false);
        arena->token -= amount;
        DBHelper::AddNewItem(arena);
        TaskCreator::AddUpdatePlayerArena();
    }
};

void Payment::Take(const Cost& cost) const {
    const int amount = ToInt(cost.amount);
    if (amount == 0 && cost.currency != Currency::Badge) return; // the analytics hear of badges even when they are off
    switch (cost.currency) {
        case Currency::Gold:
            return DBHelper::DecreaseGold(save, amount, location, details);
        case Currency::Ruby:
            return DBHelper::DecreaseRuby(save, amount, location, details);
        case Currency::Material:
            // Held counts missing material as 0, so a positive cost gets past the check in Pay
            // only when the object exists.
            return TakeAndTell("material", save->material->m, amount);
        case Currency::SkillPoint:
            return TakeAndTell("skill_point", CountersOf(*save).skillpoint, amount);
        case Currency::Stamina:
            return GameTracking::SpendStamina(*save, amount, location);
        case Currency::Badge:
            return TakeBadges(cost.of, amount);
        case Currency::Shard:
            return TakeShards(cost.of, amount);
        case Currency::ShopToken:
            save->shop_token -= amount;
            return;
        case Currency::ArenaToken:
            return TakeArenaTokens(amount);
        case Currency::EventToken:
            save->tokens[cost.token] -= amount;
            return;
    }
}

}

Price Price::EventTokens(const Map<Text, int>& countByName, int times) {
    Price price;
    // Widened to double before multiplying, so a large count times many can't overflow an int: 3
    // tokens taken 5 times cost 15.
    for (const auto& token : countByName)
        price.Add({.currency = Currency::EventToken, .amount = double(token.value) * times, .token = token.key});
    return price;
}

Price Price::InUnit(const Text& unit, double amount) {
    if (unit == "gold") return Gold(amount);
    if (unit == "ruby") return Ruby(amount);
    if (unit == "token") return ShopTokens(amount);
    // An unknown unit gives a Price without costs, for which IsFree is true.
    return unit == "arena_token" ? ArenaTokens(amount) : Price();
}

// Costs of one balance are joined, so that they are checked together. A wrong table never pays the player.
void Price::Add(const Cost& cost) {
    const double amount = cost.amount > 0 ? cost.amount : 0;
    // Gold 100 and gold 50 become one cost of 150. With 120 held, each would pass alone, but
    // together they are refused with 30 missing. Badges of two classes, or two event tokens,
    // differ in `of` or `token` and stay apart.
    const auto same = std::ranges::find_if(m_Costs, [&](const Cost& known) {
        return known.currency == cost.currency && known.of == cost.of && known.token == cost.token;
    });
    if (same == m_Costs.end())
        m_Costs.push_back({cost.currency, amount, cost.of, cost.token});
    else
        same->amount += amount;
}

Price Price::operator+(const Price& other) const {
    // Goes through Add rather than appending the list, so that the sum keeps one cost for each
    // balance.
    Price sum = *this;
    for (const Cost& cost : other.m_Costs) sum.Add(cost);
    return sum;
}

Price Price::Only(Currency currency) const {
    Price part = *this;
    std::erase_if(part.m_Costs, [&](const Cost& cost) { return cost.currency != currency; });
    return part;
}

int Price::Amount(Currency currency) const {
    // Finds the first cost of the currency only. For badges, shards and event tokens, which can
    // have several entries, the others aren't counted.
    const auto cost = std::ranges::find(m_Costs, currency, &Cost::currency);
    return cost == m_Costs.end() ? 0 : ToInt(cost->amount);
}

bool Price::IsFree() const {
    // Amounts below 1 count as free, and so does an empty list.
    return std::ranges::all_of(m_Costs, [](const Cost& cost) { return cost.amount < 1; });
}

std::optional<Refusal> Price::Check(const Codes& codes) const {
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    // The order of adding decides which lack is reported when several are missing.
    for (const Cost& cost : m_Costs) {
        const double held = Held(*save, cost);
        // A cost of 0 is skipped before the comparison, so it can't be refused whatever the
        // balance is.
        if (cost.amount <= 0 || held >= cost.amount) continue;
        Refusal lack = LackOf(cost.currency, ToInt(cost.amount - held), codes);
        // Tells the ruby part of the same price along with the missing gold: a cost of 500 with
        // 320 held gives gold_need 180, and ruby_price is 0 if the price has no rubies.
        if (cost.currency == Currency::Gold) lack.ruby_price = Amount(Currency::Ruby);
        return lack;
    }
    return std::nullopt;
}

void Price::Pay(const Text& location, const Map<Text, Text>& details) const {
    // Stands before the first Take, so an unaffordable price throws with nothing taken. Callers
    // are expected to run Check first and return its Refusal; this is for those that didn't.
    if (!CanPay()) throw std::logic_error("a price that the player can't pay wasn't checked: " + std::string(location));
    const auto save = DBHelper::GetGameData();
    const Payment payment{save, location, details};
    for (const Cost& cost : m_Costs) payment.Take(cost);
}
