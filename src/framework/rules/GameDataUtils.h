#pragma once
#include "engine/values/Map.h"
#include "engine/values/Text.h"

enum class GearType : std::int32_t;
enum class HeroClass : std::int32_t;
struct DBGameData;
struct DBHeroEquipment;
struct MaterialData;

namespace MyUtils {
// The token counters of the save row; the caller saves it.
void AddTokens(DBGameData& gameData, const Map<Text, int>& tokens);
void ReduceTokens(DBGameData& gameData, const Map<Text, int>& tokens, int time); // never below 0

Text GetCurrentGearId(const DBHeroEquipment* heroEquipment, GearType gearType); // uid; empty when the slot is
int GetMaterialNum(const MaterialData& materialData, int type);
bool CompareMission(const Text& m1, const Text& m2); // is m1 further than m2, whatever the difficulty?
Text getHeroClassShortName(HeroClass heroClass);
Text RandomName();
Text GetCurrentRuntimePlatform();

double ConvertBytesToMb(std::int64_t bytes);
double ConvertKbToMb(std::int64_t kilobytes);
}
