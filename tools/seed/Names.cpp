/*
 * Turns the names in tables into the numbers that rows store, and throws for names that nothing
 * has. The constructor reads the tables once and fills the lookups: keys of texts, ids by record,
 * classes of heroes, and outfits by class and rarity. After that the lookups are only read. The
 * constant tables decide what a column holds: kKinds lists columns with a fixed set of names,
 * kReferences those that point to rows of another record, and kTextColumns those with keys of
 * texts.
 */
#include "seed/Names.h"

#include <span>

#include "engine/values/Number.h"

namespace {
// In these lists a name's place is its number, so Tanker is 0 and Merc is 4. Moving a name changes
// the number that is stored for it.
constexpr std::string_view kClasses[] = {"Tanker", "Hitman", "Sniper", "Assault", "Merc"};
constexpr std::string_view kRarities[] = {"Common", "UnCommon", "Rare", "Epic", "Legendary"};
// Weapon has to stay first, because AddToOutfits files weapons under 0.
constexpr std::string_view kSlots[] = {"Weapon", "Helmet", "Gloves", "Armor", "Bag", "Belt", "Boots"};

struct Kinds {
    std::string_view column;
    std::span<const std::string_view> names;
};
// Matched by the column alone, whatever the record.
constexpr Kinds kKinds[] = {
    {"hero_class", kClasses},  {"require_class", kClasses}, {"offer_class", kClasses}, {"rarity", kRarities},
    {"input_type", kRarities}, {"output_type", kRarities},  {"slot", kSlots},
};

// What other rows refer to, and the column that names it.
struct Named {
    // Where id and name are the same column, other rows can refer to the row only by its number.
    std::string_view record, id, name;
};
constexpr Named kNamed[] = {
    {"DBHeroConfig", "heroId", "hero_name_code"},
    {"DBWeaponConfig", "weaponId", "name_code"},
    {"DBGearConfig", "gearId", "name_code"},
    {"DBChestConfig", "chestId", "chest_type"},
    {"DBTutorial", "tutorialId", "name_code"},
    {"DBEvent", "eventId", "name_code"},
    {"DBActConfig", "actId", "actId"},
    {"DBMissionConfig", "missionId", "missionId"},
    {"DBChallengePack", "packId", "packId"},
    {"DBDailyMission", "dailyMissionId", "dailyMissionId"},
};

struct Reference {
    std::string_view column, to;
    // Lets a cell say 0 without a row of that number.
    bool mayBeNone = false; // 0
};
constexpr Reference kReferences[] = {
    {"hero_ref_id", "DBHeroConfig"},
    {"special_hero", "DBHeroConfig", true},
    {"act_ref_id", "DBActConfig"},
    {"mission_ref_id", "DBMissionConfig"},
    {"hard_mode_require", "DBMissionConfig", true},
    {"normal_require", "DBMissionConfig", true},
    {"pack_ref_id", "DBChallengePack"},
    {"tutorial_ref_id", "DBTutorial"},
    {"daily_mission_ref_id", "DBDailyMission"},
    {"eventId", "DBEvent"},
};

struct TextColumn {
    std::string_view record, column;
};
constexpr TextColumn kTextColumns[] = {
    {"DBHeroConfig", "desc"},       {"DBHeroConfig", "passive_desc"},
    {"DBHeroSkill", "desc"},        {"DBActConfig", "desc"},
    {"DBMissionConfig", "desc"},    {"DBRoomConfig", "room_name"},
    {"DBRoomConfig", "desc"},       {"DBRoomConfig", "lock_msg"},
    {"DBChestConfig", "desc"},      {"DBChallengePack", "desc"},
    {"DBChallengeMission", "desc"}, {"DBDailyMissionTask", "format"},
    {"DBOffer", "title"},           {"DBOffer", "desc"},
    {"DBShopItem", "label"},
};

int PlaceOf(std::string_view name, std::span<const std::string_view> names) {
    // Each of the fixed lists takes "none" as well, which is stored as -1. Other names must match
    // exactly, capitals included.
    if (name == "none") return -1;
    for (std::size_t i = 0; i < names.size(); i++)
        if (names[i] == name) return static_cast<int>(i);
    throw std::runtime_error("there is no \"" + std::string(name) + "\"");
}
}

Names::Names(const std::vector<TextTable>& tables) {
    for (const TextTable& table : tables)
        for (const TextRow& row : table.rows)
            if (const Cell* key = row.Find("name_code"); key && table.record == "DBGameLanguage")
                m_TextKeys.insert(key->text);
    for (const TextTable& table : tables)
        for (const Named& named : kNamed) {
            if (named.record != table.record) continue;
            for (const TextRow& row : table.rows) {
                const Cell* id = row.Find(named.id);
                const auto number = id ? ParseNumber<int>(id->text) : std::nullopt;
                // The throw ends the constructor, so the first bad id leaves no Names at all, and
                // Reader::MakeRows then makes no rows.
                if (!number) throw ContentError(row.place, "needs a number as its " + std::string(named.id));
                auto& ids = m_Ids[table.record];
                // A row is filed under the text of its number and under its name, so a reference
                // may use either.
                ids[id->text] = *number;
                if (const Cell* name = row.Find(named.name)) ids[name->text] = *number;
                AddToOutfits(table.record, row, *number);
            }
        }
}

// Called for each row of the records in kNamed; it takes what the cells of the row allow and
// passes over the rest.
void Names::AddToOutfits(std::string_view record, const TextRow& row, int number) {
    const Cell *hero = row.Find("hero_name_code"), *heroClass = row.Find("hero_class"), *rarity = row.Find("rarity");
    if (hero && heroClass) m_Classes[hero->text] = heroClass->text;
    const Cell* slot = row.Find("slot");
    // Gear is known by its slot cell. A weapon counts only when it has no special_type.
    const bool isWorn = slot || (record == "DBWeaponConfig" && !row.Find("special_type"));
    // The key joins class and rarity, such as "Assault Rare". Since emplace keeps what is there,
    // the first row for a slot wins, and the order of rows decides who wears what.
    if (isWorn && heroClass && rarity)
        m_Outfits[heroClass->text + " " + rarity->text].emplace(slot ? PlaceOf(slot->text, kSlots) : 0, number);
}

const std::map<int, int>& Names::OutfitOf(std::string_view hero, std::string_view rarity) const {
    const auto heroClass = m_Classes.find(hero);
    // An unknown hero and a rarity without items both end in m_Outfits.end(), and so in the same
    // throw.
    const auto outfit =
        heroClass == m_Classes.end() ? m_Outfits.end() : m_Outfits.find(heroClass->second + " " + std::string(rarity));
    if (outfit != m_Outfits.end()) return outfit->second;
    throw std::runtime_error("nothing " + std::string(rarity) + " is made for \"" + std::string(hero) + "\"");
}

int Names::IdOf(std::string_view record, std::string_view name) const {
    if (const auto ids = m_Ids.find(record); ids != m_Ids.end())
        if (const auto id = ids->second.find(name); id != ids->second.end()) return id->second;
    throw std::runtime_error("no row of " + std::string(record) + " is called \"" + std::string(name) + "\"");
}

// No value means that the cell holds no name, and Members::SetValue then reads it as JSON.
std::optional<int> Names::NumberFor(std::string_view record, std::string_view column, std::string_view text) const {
    for (const Kinds& kinds : kKinds)
        if (kinds.column == column) return PlaceOf(text, kinds.names);
    // This has to come before the references: eventId is the id of DBEvent itself, but a reference
    // in other records.
    for (const Named& named : kNamed)
        if (named.record == record && named.id == column) return std::nullopt; // its own id, not a reference
    // Where none is allowed, "0" gives 0 without a lookup. Elsewhere "0" is looked up like a name
    // and throws unless a row has that number.
    for (const Reference& reference : kReferences)
        if (reference.column == column) return reference.mayBeNone && text == "0" ? 0 : IdOf(reference.to, text);
    return std::nullopt;
}

void Names::CheckText(std::string_view record, std::string_view column, std::string_view key) const {
    // Columns that aren't listed pass with whatever text they hold.
    for (const TextColumn& texts : kTextColumns)
        if (texts.record == record && texts.column == column && !m_TextKeys.contains(key))
            throw std::runtime_error("DBGameLanguage has no such text");
}

int Names::ClassOf(std::string_view name) { return PlaceOf(name, kClasses); }
int Names::RarityOf(std::string_view name) { return PlaceOf(name, kRarities); }
