/*
 * Reads rewards written in words into an OfferData. Parse splits the text at commas, and Add
 * chooses by the first word of each part what to add, with Names turning names into ids. Weapons
 * and gear go through RandomOrNamed, whose count of random items lasts as long as the RewardText,
 * so keys stay distinct over the cells of a row.
 */
#include "seed/RewardText.h"

#include "engine/json/Json.h"
#include "engine/values/Number.h"
#include "seed/FormulaText.h"

namespace {
// The number after the last one of kClasses in Names.cpp, which end at 4. A sixth class there
// would collide with it.
constexpr int kAnyClass = 5;

int Count(std::string_view text) {
    const auto count = ParseNumber<int>(text);
    if (!count) throw std::runtime_error("\"" + std::string(text) + "\" is no count");
    return *count;
}

// Looks the word up among the fields of OfferData, so an Int field can be written under its own
// name without a branch in Add. Null for other words.
int* CounterOf(OfferData& offer, std::string_view name) {
    const reflect::Field* field = reflect::recordOf<OfferData>.FindField(name);
    return field && field->type->kind == reflect::Kind::Int ? static_cast<int*>(field->In(&offer)) : nullptr;
}
}

OfferData RewardText::Parse(std::string_view text) {
    OfferData offer;
    for (const auto part : Split(text, ',')) Add(offer, Split(part, ' '));
    return offer;
}

void RewardText::Add(OfferData& offer, const std::vector<std::string_view>& words) {
    const std::string_view kind = words.empty() ? "" : words[0];
    // The branches test the number of words too, so "shard Mia" without a count reaches the throw
    // at the end instead of reading past the words.
    if (kind == "chest" && words.size() == 2) {
        offer.chests.Add(Chest(words[1]));
    } else if (kind == "shard" && words.size() == 3) {
        offer.shards.Add({m_Names.IdOf("DBHeroConfig", words[1]), Count(words[2])});
    } else if (kind == "badge" && words.size() == 3) {
        offer.badges.Add({words[1] == "any" ? kAnyClass : Names::ClassOf(words[1]), Count(words[2])});
    } else if (kind == "weapon" && words.size() > 1) {
        offer.weapons.Add(RandomOrNamed(words, "DBWeaponConfig", &WeaponItem::weapon_id));
    } else if (kind == "gear" && words.size() > 1) {
        offer.gears.Add(RandomOrNamed(words, "DBGearConfig", &GearItem::gear_id));
    } else if (kind == "medal" && words.size() == 2) {
        offer.medals.Add(Count(words[1]));
    } else if (kind == "token" && words.size() == 3) {
        offer.tokens[Text(words[1])] = Count(words[2]);
    } else if (int* counter = CounterOf(offer, kind); counter && words.size() == 2) {
        *counter = Count(words[1]);
    } else {
        throw std::runtime_error("\"" + std::string(kind) + "\" doesn't begin a reward as it stands here");
    }
}

ChestReward RewardText::Chest(std::string_view type) const {
    return {std::nullopt, Text(type), m_Names.IdOf("DBChestConfig", type)};
}

template <class Item>
Item RewardText::RandomOrNamed(const std::vector<std::string_view>& words, std::string_view record, int Item::*id) {
    Item item;
    if (words[1] != "any") {
        // "weapon Falcon 3" sets the id and level 3. A named item gets no key.
        item.*id = m_Names.IdOf(record, words[1]);
        if (words.size() > 2) item.level = Count(words[2]);
        return item;
    }
    if (words.size() > 2) item.rarity = Names::RarityOf(words[2]);
    if (words.size() > 3) {
        // Words are split at spaces, so the formula must be written without any.
        CheckFormula(words[3]);
        item.flevel = Text(words[3]);
    }
    // With the prefix from Members, the second random item in row 7 of DBOffer gets the key
    // "DBOffer_7_2".
    item.key = m_KeyPrefix + "_" + std::to_string(++m_RandomItems);
    return item;
}
