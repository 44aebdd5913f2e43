#pragma once
#include <map>
#include <optional>
#include <set>
#include <string>

#include "seed/TableText.h"

// Tables speak of heroes, weapons, classes and rarities by name; rows hold their numbers.
class Names {
public:
    explicit Names(const std::vector<TextTable>& tables);

    // The number that a cell of this column means, when the column holds one that has a name. Throws, with what is
    // wrong, for a name or a number that nothing has.
    std::optional<int> NumberFor(std::string_view record, std::string_view column, std::string_view text) const;
    int IdOf(std::string_view record, std::string_view name) const;
    // Throws for a key without a text, when the column holds keys of texts.
    void CheckText(std::string_view record, std::string_view column, std::string_view key) const;
    // The first weapon and the gear that a hero's class has in this rarity: their numbers by slot.
    const std::map<int, int>& OutfitOf(std::string_view hero, std::string_view rarity) const;
    static int ClassOf(std::string_view name);
    static int RarityOf(std::string_view name);

private:
    void AddToOutfits(std::string_view record, const TextRow& row, int number);

    std::set<std::string, std::less<>> m_TextKeys;
    std::map<std::string, std::map<std::string, int, std::less<>>, std::less<>> m_Ids; // by record, by name and number
    std::map<std::string, std::string, std::less<>> m_Classes;                         // by hero
    std::map<std::string, std::map<int, int>, std::less<>> m_Outfits;                  // by class and rarity
};
