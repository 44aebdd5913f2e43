#pragma once
#include <optional>
#include <vector>

#include "data/records/Kinds.h"
#include "economy/kit/Answer.h"

enum class Currency { Gold, Ruby, Material, SkillPoint, Stamina, Badge, Shard, ShopToken, ArenaToken, EventToken };

// What something costs, in one currency or several. A rule names the price once; the operation, the button's label and
// the notice dot all ask it:
//
//     const Price price = Price::Gold(300) + Price::Material(20);
//     if (const auto lack = price.Check({.gold = ErrorCode::COMPOSE_GOLD_NOT_ENOUGH})) return *lack;
//     price.Pay("craft_gear", {{"compose_id", "7"}});
class Price {
public:
    struct Cost {
        Currency currency;
        double amount; // formulas give fractions: the player needs all of it, and pays the whole part
        int of = 0;    // a badge's hero class, a shard's hero id
        Text token;    // an event token's name
    };
    // Features number the lack of these apart; each of the other currencies has one code.
    struct Codes {
        int gold = ErrorCode::EQUIPMENT_NOT_ENOUGH_GOLD;
        int ruby = ErrorCode::RUBY_NOT_ENOUGH;
        int material = ErrorCode::EQUIPMENT_NOT_ENOUGH_MATERIAL;
    };

    Price() = default; // free
    static Price Gold(double amount) { return Price({Currency::Gold, amount}); }
    static Price Ruby(double amount) { return Price({Currency::Ruby, amount}); }
    static Price Material(double amount) { return Price({Currency::Material, amount}); }
    static Price SkillPoints(double amount) { return Price({Currency::SkillPoint, amount}); }
    static Price Stamina(double amount) { return Price({Currency::Stamina, amount}); }
    static Price Badges(HeroClass of, double amount) { return Price({Currency::Badge, amount, static_cast<int>(of)}); }
    static Price Shards(int heroId, double amount) { return Price({Currency::Shard, amount, heroId}); }
    static Price ShopTokens(double amount) { return Price({Currency::ShopToken, amount}); }
    static Price ArenaTokens(double amount) { return Price({Currency::ArenaToken, amount}); }
    static Price EventTokens(const Map<Text, int>& countByName, int times = 1);
    // As the tables name a unit: "gold", "ruby", "token" (of the shop) or "arena_token". Any other is free.
    static Price InUnit(const Text& unit, double amount);
    Price operator+(const Price& other) const;

    const std::vector<Cost>& Costs() const { return m_Costs; }
    Price Only(Currency currency) const;
    int Amount(Currency currency) const;
    bool IsFree() const;

    bool CanPay() const { return !Check(); }
    std::optional<Refusal> Check() const { return Check(Codes()); }
    // For the first cost that the player can't pay. Missing gold is sold at once, so what rubies
    // don't buy is named first.
    std::optional<Refusal> Check(const Codes& codes) const;

    // Inside an operation, after its last refusal; throws if the player can't pay. Shard and arena rows are saved and
    // queued here. The operation keeps the save row (KeepGameData). `location` and `details` are for the analytics.
    void Pay(const Text& location, const Map<Text, Text>& details = {}) const;
    static constexpr char kUntracked[] = ""; // as a location: the analytics don't hear of these shards

private:
    explicit Price(const Cost& cost) { Add(cost); }
    void Add(const Cost& cost);

    std::vector<Cost> m_Costs;
};
