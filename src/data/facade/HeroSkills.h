#pragma once
#include "data/models/HeroModel.h"
#include "data/records/CombatConfig.h"
#include "data/records/PlayerAccount.h"

// A skill's value at one level, as the skill screen shows it.
struct SkillValue {
    float base_value = 0;
    float bonus_value = 0;
    Text value_func; // of base and bonus
    Text value_desc; // key of a text
    Text value_type; // "%", "s" or none
    Text icon;
};

// Skills: their levels, the price of the next one, and what a level gives.
namespace DBHelper {
constexpr int MAX_SKILL_LEVEL = 50;

Shared<HeroSkill> GetHeroSkillFromDB(const DBHeroSkill& config); // none for a skill that the game doesn't know

// ---- levels
int GetHeroSkillLevel(HeroSkill& skill); // the lowest one while there is no save, or no hero yet
Row<DBPlayerHeroSkill> GetDBPlayerHeroSkillByNamecode(HeroSkill::NameCode nameCode);
void SavePlayerHeroSkill(const Row<DBPlayerHeroSkill>& skill);
void SetHeroSkillLevel(const HeroSkill& skill, int level);
bool CanUpgradeSkill(const HeroSkill& skill);
int GetHeroSkillRequire(int level); // skill points for the next level

// The save row mirrors all levels.
int GetSkillLevelFromGamedata(const Text& nameCode);
void SaveAllHeroSkill(const Row<DBGameData>& gameData = nullptr); // null: the player's
void LoadAllSkillFromGamedata(const Row<DBGameData>& gameData = nullptr);

// ---- what a level gives
std::optional<SkillValue> GetSkillValue(const HeroSkill& skill, const HeroModel& hero, int level);
float GetFinalSkillValue(const HeroSkill& skill, const HeroModel& hero, int level);
Map<Text, Text> GetFinalSkillValueText(const HeroSkill& skill, const HeroModel& hero, int level); // "desc", "value"
Text SkillStatLangStr(const HeroSkill& skill);

float GetBaseValueSkill(const HeroSkill& skill, const HeroModel& hero);
float GetBaseValuePassive(const HeroSkill& skill, float defaultValue);
float GetSkillDmgFromData(const HeroSkill& skill, float defaultValue, bool isPvP);
float GetBonusValueActiveSkill(const HeroSkill& skill, int level, std::string_view configKey, Text defaultSteps);
float GetBonusValuePassiveSkill(const HeroSkill& skill, int level);

}
