/*
 * Keeps the levels of hero skills and works out what a level is worth. Levels live in
 * DBPlayerHeroSkill rows, which the save row mirrors; a missing row is made from that mirror, and
 * a passive skill's row follows the hero's evolve. Values come from the table kWorths: BaseOf
 * gives the base, BonusOf what the level adds, and the entry's formula joins them. A skill without
 * an entry has no value, which the callers get as none, 0 or an empty map.
 */
#include "data/facade/HeroSkills.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rows.h"
#include "data/models/SkillCodes.h"
#include "data/tuning/HeroTuning.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/rules/Formulas.h"

namespace {

// The highest level, 50, makes five bands, so a full list of prices or bonuses has five entries.
constexpr int kBand = 10; // levels that share a price and a bonus for each level
// Bonus per level in each band, used where the settings have no list. All 50 levels add up to 10 *
// (0.02 + 0.015 + 0.01 + 0.005 + 0.003) = 0.53.
constexpr char kSteps[] = "0.02|0.015|0.01|0.005|0.003";

// The names in the formulas must be the ones GetFinalSkillValue hands to the parser. With a bonus
// of 0.4, a base of 10 gives 14 here, 6 with kShrinks and 10.4 with kAdds.
constexpr char kGrows[] = "base*(1+bonus)";
constexpr char kShrinks[] = "base*(1-bonus)";
constexpr char kAdds[] = "base+bonus";

// Where the base value of a skill is read from; BaseOf has one case for each.
enum class Base {
    CoolDown,
    Fixed,
    Time,          // the skill's "time"
    Damage,        // its "dmg", times the hero's damage a second
    DamageRatio,   // its "dmg" alone
    Passive,       // its "passive"
    PassiveDamage, // its "passive", times the hero's damage a second
};

// What a skill is worth. The number counts where the skill's own data has none.
struct Worth {
    // The key that WorthOf searches by; the first entry with it counts.
    HeroSkill::NameCode skill;
    Base base;
    // Ignored for Base::CoolDown, and the value itself for Base::Fixed.
    float number;
    // The last part of the setting's name: "blink" stands for "upgrade_value_blink".
    const char* steps; // the setting with the bonuses of an active skill; none: it grows as passive ones do
    const char* function;
    const char* description;
    // "%" marks a ratio, so 0.05 means 5 %. Null is a plain number, shown without decimals.
    const char* unit;
    const char* icon;
};
using enum HeroSkill::NameCode;
// A new skill needs an entry here before it shows any value. The steps, not the base, decide how
// it grows: SummonDragon reads its base from "dmg" as active skills do, but has no steps and so
// takes its bonus from the skill's "value".
constexpr Worth kWorths[] = {
    {Blink, Base::CoolDown, 0, "blink", kShrinks, "cooldown", "s", "cd_reduce"},
    {SilentSlash, Base::Damage, 0, "silent_slash", kGrows, "damage", nullptr, "atk"},
    {Critical, Base::Passive, 1, nullptr, kGrows, "crit_dmg", "%", "crit_dmg"},
    {Melt, Base::Time, 5, "melt", kGrows, "duration", "s", "cd_reduce"},
    {MegaBullet, Base::Damage, 1, "mega_bullet", kGrows, "damage", nullptr, "atk"},
    {FastReload, Base::Passive, 2, nullptr, kAdds, "time_reduce", "s", "cd_reduce"},
    {Grenade, Base::Damage, 1, "grenade", kGrows, "damage", nullptr, "atk"},
    {RocketLauncher, Base::Damage, 2, "rocket_launcher", kGrows, "damage", nullptr, "atk"},
    {Courage, Base::PassiveDamage, 2, nullptr, kGrows, "damage", nullptr, "atk"},
    {KiBarrier, Base::Fixed, 0.5f, "kibarrier", kAdds, "dmg_reduce", "%", "hp"},
    {KirinFist, Base::Damage, 1, "kirin_fist", kGrows, "damage", nullptr, "atk"},
    {SharpSense, Base::Passive, 0.05f, nullptr, kAdds, "dmg_reduce", "%", "hp"},
    {TrickKnife, Base::Damage, 1.75f, "trick_knife", kGrows, "damage", nullptr, "atk"},
    {Retreat, Base::Damage, 1.5f, "retreat", kGrows, "damage", nullptr, "atk"},
    {TricksterLoot, Base::Passive, 0.01f, nullptr, kAdds, "heal", "%", "hp"},
    {EnterSandman, Base::Time, 2, "enter_sandman", kGrows, "duration", "s", "cd_reduce"},
    {SmashingSolo, Base::Damage, 1.5f, "smashing_solo", kGrows, "damage", nullptr, "atk"},
    {StrongWill, Base::Passive, 0.15f, nullptr, kAdds, "stack_volume", "%", "hp"},
    {BerserkerRage, Base::Time, 5, "berserker_rage", kGrows, "duration", "s", "cd_reduce"},
    {Punish, Base::Time, 3, "punish", kGrows, "duration", "s", "cd_reduce"},
    {BerserkerThirst, Base::Passive, 0.1f, nullptr, kGrows, "life_steal", "%", "hp"},
    {FlashBang, Base::Fixed, 3, "flashbang", kGrows, "duration", "s", "cd_reduce"},
    {Chakram, Base::Damage, 1, "chakram", kGrows, "damage", nullptr, "cd_reduce"},
    {TakeAdvantage, Base::Passive, 2, nullptr, kGrows, "damage", "%", "atk"},
    {SplitShot, Base::Damage, 1, "split_shot", kGrows, "damage", nullptr, "atk"},
    {Hawkeye, Base::Damage, 1, "hawkeye", kGrows, "damage", nullptr, "atk"},
    {WeaponExpert, Base::Passive, 2, nullptr, kGrows, "damage", "%", "atk"},
    {BloodseekerRage, Base::Fixed, 0.1f, "bloodseeker_rage", kGrows, "heal", "%", "hp"},
    {SwampsOfDrainLiars, Base::Damage, 2, "swamps_of_drain_liars", kGrows, "damage", nullptr, "atk"},
    {Dracula, Base::Passive, 0.5f, nullptr, kAdds, "max_bonus_dmg", "%", "atk"},
    {LightningRod, Base::Damage, 3, "lightning_rod", kGrows, "damage", nullptr, "atk"},
    {ChemicalRage, Base::DamageRatio, 1, "chemical_rage", kAdds, "buff", "%", "atk"},
    {AliveAndKicking, Base::Passive, 0.1f, nullptr, kAdds, "heal", "%", "hp"},
    {FieryMinions, Base::Damage, 1.55f, "fiery_minions", kGrows, "damage", nullptr, "atk"},
    {PumpkinMayhem, Base::Damage, 1.4f, "pumpkin_mayhem", kGrows, "damage", nullptr, "atk"},
    {SearingBullets, Base::PassiveDamage, 0.5f, nullptr, kGrows, "damage", nullptr, "atk"},
    {SnowSpirit, Base::Damage, 1.15f, "snow_spirit", kGrows, "damage", nullptr, "atk"},
    {IceArrow, Base::Damage, 3.5f, "ice_arrow", kGrows, "damage", nullptr, "atk"},
    {Snowtime, Base::PassiveDamage, 1.5f, nullptr, kGrows, "damage", nullptr, "atk"},
    {IceFlower, Base::Damage, 2, "ice_flower", kGrows, "damage", nullptr, "atk"},
    {ChillingTouch, Base::Damage, 1, "chilling_touch", kGrows, "damage", nullptr, "atk"},
    {SummonDragon, Base::Damage, 0.5f, nullptr, kGrows, "damage", nullptr, "atk"},
    {LuckShield, Base::CoolDown, 0, "luck_shield", kShrinks, "cooldown", "s", "atk"},
    {RollTheDice, Base::CoolDown, 0, "roll_the_dice", kShrinks, "cooldown", "s", "atk"},
    {Lucky, Base::Passive, 0.2f, nullptr, kAdds, "crit_chance", "%", "atk"},
};

const Worth* WorthOf(const HeroSkill& skill) {
    const auto found = std::ranges::find(kWorths, skill.m_NameCode, &Worth::skill);
    return found == std::end(kWorths) ? nullptr : found;
}

// The skill's own data goes before the entry's number. A Grenade without "dmg" takes 1, so for a
// hero with 200 damage a second its base is 200. The values for PvP are not used here.
float BaseOf(const Worth& worth, const HeroSkill& skill, const HeroModel& hero) {
    switch (worth.base) {
        case Base::CoolDown:
            return skill.m_CoolDown;
        case Base::Fixed:
            return worth.number;
        case Base::Time:
            return skill.m_SkillData.Get("time", worth.number);
        case Base::Damage:
            return DBHelper::GetSkillDmgFromData(skill, worth.number, false) * hero.GetDPS();
        case Base::DamageRatio:
            return DBHelper::GetSkillDmgFromData(skill, worth.number, false);
        case Base::Passive:
            return DBHelper::GetBaseValuePassive(skill, worth.number);
        case Base::PassiveDamage:
            return DBHelper::GetBaseValuePassive(skill, worth.number) * hero.GetDPS();
    }
    return 0;
}

float BonusOf(const Worth& worth, const HeroSkill& skill, int level) {
    if (!worth.steps) return DBHelper::GetBonusValuePassiveSkill(skill, level);
    // KiBarrier adds its bonus to a ratio of 0.5, so it has smaller steps: all 50 levels give 0.26
    // and a reduction of 0.76, where kSteps would give 1.03, more than the whole damage.
    const char* steps = worth.skill == KiBarrier ? "0.01|0.007|0.005|0.003|0.001" : kSteps;
    return DBHelper::GetBonusValueActiveSkill(skill, level, std::string("upgrade_value_") + worth.steps, steps);
}

// Can still be null while nobody plays, so callers check the result.
Row<DBGameData> OrThePlayers(const Row<DBGameData>& gameData) { return gameData ? gameData : DBHelper::GetGameData(); }

}

namespace DBHelper {

Shared<HeroSkill> GetHeroSkillFromDB(const DBHeroSkill& config) {
    // A code that the enum doesn't know ends up as None too, so both cases are logged and skipped
    // below.
    const auto nameCode = EnumOf<HeroSkill::NameCode>(config.name_code).value_or(None);
    if (nameCode == None) {
        Log::Caught("configuration", "there is no skill " + config.name_code);
        return nullptr;
    }
    const auto skill = std::make_shared<HeroSkill>(nameCode, config.cool_down);
    skill->m_Name = config.name;
    skill->m_Charge = ToInt(config.charge);
    skill->m_RequireAim = config.require_aim;
    skill->m_RequireJoystick = config.require_joystick;
    skill->m_SkillData = config.data;
    skill->m_Desc = config.desc;
    skill->m_CoolDownPvPMin = config.data.Get("cd_pvp_min");
    skill->m_CoolDownPvPMax = config.data.Get("cd_pvp_max");
    // The skill doesn't know its hero yet. GetHeroFromConfig fills that in afterwards, and owned
    // heroes then have their skill levels updated once more.
    skill->GetLevelFromDB();
    skill->Normalize();
    return skill;
}

// ---- levels

int GetHeroSkillLevel(HeroSkill& skill) {
    const bool isPassive = skill.IsPassive();
    // The lowest level is 1 for a passive skill, which works from the start, and 0 for an active
    // one, which has to be raised first.
    if (skill.m_HeroNameCode.empty() || !Database::IsOpen()) return isPassive ? 1 : 0;
    if (skill.m_Class == HeroClass::Ship) return 0; // the jet's can't be raised, and get no row
    const auto row = GetDBPlayerHeroSkillByNamecode(skill.m_NameCode);
    if (!isPassive) return row->level;
    const auto hero = GetDBPlayerHeroByNamecode(skill.m_HeroNameCode);
    if (!hero) return 1;
    // A passive skill isn't bought: its level is the hero's evolve. The row is brought up to date
    // when it differs, so for a hero at evolve 3 a row with level 2 is saved as 3. Asking for a
    // level can therefore write.
    if (row->level != hero->evolve) {
        SetHeroSkillLevel(skill, hero->evolve);
        skill.m_Level = hero->evolve;
    }
    return hero->evolve;
}

// Never gives null. A skill without a row takes its level from the save's mirror, so progress
// survives the loss of the table.
Row<DBPlayerHeroSkill> GetDBPlayerHeroSkillByNamecode(HeroSkill::NameCode nameCode) {
    const Text name(EnumName(nameCode));
    if (auto known = GetItemByKey<DBPlayerHeroSkill>(name)) return known;
    const auto row = std::make_shared<DBPlayerHeroSkill>();
    row->name_code = name;
    row->level = GetSkillLevelFromGamedata(name);
    if (GetGameData()) SavePlayerHeroSkill(row); // else nobody plays yet
    return row;
}
void SavePlayerHeroSkill(const Row<DBPlayerHeroSkill>& skill) { AddNewItem(skill); }
void SetHeroSkillLevel(const HeroSkill& skill, int level) {
    // Fetches the row or makes it, so a skill can be set that never had one.
    const auto row = GetDBPlayerHeroSkillByNamecode(skill.m_NameCode);
    row->level = level;
    SavePlayerHeroSkill(row);
}

bool CanUpgradeSkill(const HeroSkill& skill) {
    // Passive skills rise with the hero instead of by points, and the skills of a hero that isn't
    // owned can't be raised.
    if (skill.IsPassive() || skill.m_Level >= MAX_SKILL_LEVEL || !GetDBPlayerHeroByNamecode(skill.m_HeroNameCode))
        return false;
    const auto gameData = GetGameData();
    // Only compares; the points are not taken here.
    return gameData && gameData->data && gameData->data->skillpoint >= GetHeroSkillRequire(skill.m_Level);
}
int GetHeroSkillRequire(int level) {
    // The price belongs to the level that is left: levels 0 to 9 use entry 0, and level 10 entry
    // 1. The limit keeps level 50 in the last band, 49 / 10 = 4, instead of a sixth one.
    const int band = std::min(level, MAX_SKILL_LEVEL - 1) / kBand;
    return ToInt(GetConfigNumber(Tuning::UPGRADE_HERO_SKILL_REQUIRE, band));
}

int GetSkillLevelFromGamedata(const Text& nameCode) {
    const auto gameData = GetGameData();
    return gameData && gameData->data ? gameData->data->hero_skill.Get(nameCode) : 0;
}
// Copies the rows into the save row's map, but doesn't store the save row. Entries of skills that
// have no row stay as they are.
void SaveAllHeroSkill(const Row<DBGameData>& gameData) {
    const auto save = OrThePlayers(gameData);
    if (!save || !save->data) return;
    for (const auto& row : GetList<DBPlayerHeroSkill>()) save->data->hero_skill[row->name_code] = row->level;
}
void LoadAllSkillFromGamedata(const Row<DBGameData>& gameData) {
    const auto save = OrThePlayers(gameData);
    // A save without the map leaves the rows alone; reading on would lose their levels.
    if (!save || !save->data || save->data->hero_skill.IsNull()) return;
    for (const auto& row : GetList<DBPlayerHeroSkill>()) row->level = save->data->hero_skill.Get(row->name_code);
}

// ---- what a level gives

std::optional<SkillValue> GetSkillValue(const HeroSkill& skill, const HeroModel& hero, int level) {
    // Stays none for a skill outside the table, which tells it from a skill whose value is 0.
    const Worth* worth = WorthOf(skill);
    if (!worth) return std::nullopt;
    return SkillValue{.base_value = BaseOf(*worth, skill, hero),
                      .bonus_value = BonusOf(*worth, skill, level),
                      .value_func = worth->function,
                      .value_desc = std::string("skill_stat_desc_") + worth->description,
                      .value_type = worth->unit,
                      .icon = std::string("ic_stat_") + worth->icon};
}
float GetFinalSkillValue(const HeroSkill& skill, const HeroModel& hero, int level) {
    const auto value = GetSkillValue(skill, hero, level);
    if (!value) return 0;
    // The values must come in the order of the names. SharpSense with its base of 0.05 and a
    // "value" of 0.01 has a bonus of 0.02 at level 3, which makes 0.07.
    return static_cast<float>(MyUtils::ParseFunc(
        value->value_func, std::vector<std::string>{"base", "bonus"})({value->base_value, value->bonus_value}));
}
Map<Text, Text> GetFinalSkillValueText(const HeroSkill& skill, const HeroModel& hero, int level) {
    const Worth* worth = WorthOf(skill);
    if (!worth) return Map<Text, Text>::Empty();
    const Text unit = worth->unit;
    const float value = GetFinalSkillValue(skill, hero, level);
    Text shown = Decimals(value, 0, 0);
    // Ratios are multiplied for display alone: 0.07 is shown as 7 with two decimals, while
    // GetFinalSkillValue keeps the ratio.
    if (unit == "%") shown = Decimals(value * 100, 2, 2) + " %";
    if (unit == "s") shown = Decimals(value, 2, 2) + " s";
    return {{"desc", std::string("skill_stat_desc_") + worth->description}, {"value", shown}};
}
// This key is made from the skill's own code, unlike value_desc, which uses the description in the
// table and is shared by many skills.
Text SkillStatLangStr(const HeroSkill& skill) {
    return ToLower("skill_stat_desc_" + std::string(EnumName(skill.m_NameCode)));
}

float GetBaseValueSkill(const HeroSkill& skill, const HeroModel& hero) {
    const Worth* worth = WorthOf(skill);
    return worth ? BaseOf(*worth, skill, hero) : 0;
}
float GetBaseValuePassive(const HeroSkill& skill, float defaultValue) {
    return skill.m_SkillData.Get("passive", defaultValue);
}
// The two modes have separate entries. If "dmg_pvp" is absent, the default counts and not "dmg".
float GetSkillDmgFromData(const HeroSkill& skill, float defaultValue, bool isPvP) {
    return skill.m_SkillData.Get(isPvP ? "dmg_pvp" : "dmg", defaultValue);
}

// Adds up the bonus band by band, as tax brackets do. Level 25 with kSteps gives 10 * 0.02 + 10 *
// 0.015 + 5 * 0.01 = 0.4, and level 0 gives 0. Levels above the highest add nothing.
float GetBonusValueActiveSkill(const HeroSkill&, int level, std::string_view configKey, Text defaultSteps) {
    const List<float> steps =
        ReadNumbers(GetConfigString(configKey, defaultSteps.empty() ? Text(kSteps) : std::move(defaultSteps)));
    float bonus = 0;
    for (int reached = 0; reached < std::min(level, MAX_SKILL_LEVEL); reached += kBand) {
        const int band = reached / kBand;
        // A list that is too short ends the sum: the bands before it still count, and the missing
        // one is logged.
        if (band >= steps.Count()) {
            Log::Caught("configuration", std::string(configKey) + " has no entry " + std::to_string(band));
            break;
        }
        bonus += steps[static_cast<std::size_t>(band)] * static_cast<float>(std::min(level - reached, kBand));
    }
    return bonus;
}
float GetBonusValuePassiveSkill(const HeroSkill& skill, int level) {
    // Level 1 is the base itself, so the bonus starts with level 2.
    return skill.m_SkillData.Get("value") * static_cast<float>(level - 1);
}

}
