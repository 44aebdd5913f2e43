/*
 * Changes token counters, compares mission progress and supplies small lookups, names and size
 * conversions for game data. The token functions change the passed row in memory only. Progress
 * texts go through ReadProgress, whose exception CompareMission turns into a log entry and a
 * false.
 */
#include "framework/rules/GameDataUtils.h"

#include "data/records/PlayerAccount.h"
#include "data/records/PlayerInventory.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"

namespace {

struct Progress {
    int act, mission;
};
// Reads act and mission and ignores what follows a second underscore: "3_5_1" gives act 3 and
// mission 5. For "3_5" the second search finds nothing, and the huge length that results makes
// substr run to the end of the text.
Progress ReadProgress(const Text& text) {
    const auto first = text.find('_'), second = text.find('_', first + 1);
    if (first == std::string::npos) throw std::invalid_argument("no mission progress: " + text);
    const auto act = ReadInt(text.substr(0, first));
    const auto mission = ReadInt(text.substr(first + 1, second - first - 1));
    if (!act || !mission) throw std::invalid_argument("no mission progress: " + text);
    return {*act, *mission};
}

}

namespace MyUtils {

void AddTokens(DBGameData& gameData, const Map<Text, int>& tokens) {
    for (const auto& [name, amount] : tokens) gameData.tokens[name] = AddHeld(gameData.tokens.Get(name), amount);
}
void ReduceTokens(DBGameData& gameData, const Map<Text, int>& tokens, int time) {
    for (const auto& [name, amount] : tokens) {
        int& count = gameData.tokens[name];
        // The product is formed in 64 bits, so a large time cannot overflow an int. Taking 3 times
        // 4 from a count of 10 leaves 0, not -2.
        count = std::max(AddHeld(count, -std::int64_t(time) * amount), 0);
    }
}

Text GetCurrentGearId(const DBHeroEquipment* heroEquipment, GearType gearType) {
    // Finds which member holds the uid for this slot; without such a member, or without equipment,
    // the result is an empty text.
    const auto uid = DBHeroEquipment::UidOfSlot(static_cast<int>(gearType));
    return heroEquipment && uid ? heroEquipment->*uid : Text("");
}
int GetMaterialNum(const MaterialData& materialData, int) { return materialData.m; }

bool CompareMission(const Text& m1, const Text& m2) {
    // Any progress, even an empty one, counts as further than none.
    if (m2.empty()) return true;
    try {
        const Progress a = ReadProgress(m1), b = ReadProgress(m2);
        // The mission decides only within the same act: "2_1" is further than "1_9". Equal
        // progress is not further.
        return a.act != b.act ? a.act > b.act : a.mission > b.mission;
    } catch (const std::invalid_argument& e) {
        Log::Error(e.what());
        return false;
    }
}

Text getHeroClassShortName(HeroClass heroClass) {
    switch (heroClass) {
        case HeroClass::Tanker:
            return "Tank";
        case HeroClass::Hitman:
            return "Hit";
        case HeroClass::Sniper:
            return "Snip";
        case HeroClass::Assault:
            return "Ass";
        default:
            // Classes without a case of their own get the first three letters of their enum name.
            return Text(EnumName(heroClass).substr(0, 3));
    }
}

Text RandomName() {
    static constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    std::string name;
    // Each of the 8 characters is drawn on its own, so they may repeat, and nothing here makes a
    // name unique.
    for (int i = 0; i < 8; i++) name += kLetters[static_cast<std::size_t>(Random::Range(0, std::ssize(kLetters)))];
    return name;
}
Text GetCurrentRuntimePlatform() { return "android"; }

// The first division by 1024 turns bytes into kilobytes, the second those into megabytes: 3145728
// becomes 3072, then 3.
double ConvertBytesToMb(std::int64_t bytes) { return ConvertKbToMb(bytes) / 1024; }
// Computed as a float, so counts above 16777216 may be rounded.
double ConvertKbToMb(std::int64_t kilobytes) { return static_cast<float>(kilobytes) / 1024; }

}
