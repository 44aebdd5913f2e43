/*
 * Builds an arena hero from one line of words, looking up his id and his outfit by name and
 * putting one level on all his items. Mistakes found here are thrown without a place.
 */
#include "seed/TeamText.h"

#include "engine/values/Number.h"

static int Number(std::string_view text) {
    const auto number = ParseNumber<int>(text);
    if (!number || *number < 1) throw std::runtime_error("\"" + std::string(text) + "\" is no number above 0");
    return *number;
}

DBArenaHero TeamText::Parse(const Names& names, std::string_view text) {
    // Each single blank separates, so a doubled one adds an empty word and shifts those after it.
    const auto words = Split(text, ' ');
    if (words.size() < 4 || words.size() > 5)
        throw std::runtime_error("a hero is a name, his level, the rarity and level of his items, and stars");
    DBArenaHero hero{.heroId = names.IdOf("DBHeroConfig", words[0]),
                     .level = Number(words[1]),
                     .evolve = words.size() > 4 ? Number(words[4]) : 1,
                     .hero_items = List<DBArenaHeroItem>::Empty()};
    for (const auto& [slot, item] : names.OutfitOf(words[0], words[2]))
        hero.hero_items.Add({slot, item, Number(words[3])});
    return hero;
}
