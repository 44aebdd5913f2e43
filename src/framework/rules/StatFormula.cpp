#include "framework/rules/StatFormula.h"

#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "framework/rules/Formulas.h"

namespace GameUtils {

float CalcStat(float base_stat, int level, int evolve) {
    return static_cast<float>(MyUtils::GetStatsFunc()({base_stat, double(level), double(evolve)}));
}
float CalcPowerItem(float basePower, int level, int evolve) { return CalcStat(basePower, level, evolve); }
float CalcTotalPower(float totalDmgPerShell, float rate, float reloadTime, int bullets) {
    const float round = static_cast<float>(bullets) / rate + reloadTime; // a magazine and its reload, in seconds
    return (45 - 45 / round * reloadTime) * totalDmgPerShell / 100;
}
float CalcDPS(float dmgPerShell, float rate) { return dmgPerShell * rate; }
float CalcCritDmg(float dmg, float crit) { return dmg * (1 + crit / 100); }
bool CalcCanCritDmg(float critChance) { return static_cast<float>(Random::Range(0, 100)) <= critChance; }

float CalcEnemyDetectRange(float weaponRange, float /*heroDetectRange*/) {
    constexpr float kAutoShotRange = 35;
    const bool shootsByItself = GameConfigManager::getInstance()->CF_AUTO_SHOT && !GameDataManager::IsPvP();
    return shootsByItself ? kAutoShotRange : weaponRange;
}

}
