/*
 * Builds the rich text about set bonuses from the bonus table, for a hero's whole outfit or for a
 * single item's class. Both ways format the bonuses with Line and colour what counts with Lit.
 * Without a table the text is empty.
 */
#include "hero_screens/items/SetBonusText.h"

#include "data/models/BonusSetItem.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"

namespace {

constexpr int kSmallSet = 3, kWholeSet = 5;

// The stat's number is its place in this list, so the order matters; a number outside it gets no
// name.
Text NameOfStat(int stat) {
    constexpr const char* kNames[] = {"hp",         "attack",    "crit_dmg",   "crit_chance",
                                      "move_speed", "cd_reduce", "max_bullet", "reload_reduce"};
    return stat >= 0 && stat < int(std::size(kNames)) ? LanguageUtils::GetLocalizeShort(kNames[stat]) : Text("");
}

Text Line(const BonusSetItem& table, HeroClass gearClass, int count) {
    Text line;
    for (const auto& [stat, value] : table.GetBonus(gearClass, count)) {
        if (!line.empty()) line += ", ";
        // Values below 1 are shares: 0.5 for stat 1 reads as 50% attack, while 20 for stat 0 reads
        // as 20 hp.
        line += (value < 1 ? ToText(value * 100) + "% " : ToText(value) + " ") + NameOfStat(stat);
    }
    return line;
}

Text Lit(const Text& text, bool counts) { return counts ? Text("<color=lime>" + text + "</color>") : text; }
// True for 3 and 4; at 5 the whole set's line is lit instead.
bool HasSmallSet(int worn) { return worn >= kSmallSet && worn < kWholeSet; }

}

Text SetBonusText::OfHero(const HeroModel& hero) {
    const auto table = BonusSetItem::GetBonusSetItem();
    if (!table) return "";
    // The first class with at least three pieces is told, and the loop ends there.
    for (const auto& [gearClass, worn] : hero.GetListSetItem()) {
        if (worn < kSmallSet) continue;
        const bool isWhole = worn >= kWholeSet;
        const Text count = std::to_string(worn);
        // With 4 worn, 4/3 and the small bonus are green; with 5, only 5/5 and the whole bonus
        // are.
        return LanguageUtils::GetLocalizeShort("Set gears bonus") + "\n" + Text(EnumName(gearClass)) + " " +
               Lit("(" + count + "/3)", !isWhole) + " (" + Lit(count + "/5", isWhole) + ")\n" +
               Lit(Line(*table, gearClass, kSmallSet) + "\n", !isWhole) +
               Lit(Line(*table, gearClass, kWholeSet), isWhole);
    }
    return "";
}

Text SetBonusText::OfItem(HeroClass gearClass, int worn) {
    const auto table = BonusSetItem::GetBonusSetItem();
    if (!table) return "";
    const auto line = [&](int count) -> Text {
        const Text bonus = Line(*table, gearClass, count);
        if (bonus.empty()) return bonus;
        const Text items = LanguageUtils::GetLocalizeShort("{0} {1} items");
        return "    - " + MyUtils::FillText(items, {std::to_string(count), Text(EnumName(gearClass))}) + ": " + bonus;
    };
    return LanguageUtils::GetLocalizeShort("Set item bonuses") + " (" + std::to_string(worn) + "/5):\n" +
           Lit(line(kSmallSet), HasSmallSet(worn)) + "\n" + Lit(line(kWholeSet), worn == kWholeSet);
}
