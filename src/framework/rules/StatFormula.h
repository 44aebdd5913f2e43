#pragma once

// The arithmetic that every stat of heroes, weapons, gear and enemies goes through.
namespace GameUtils {
float CalcStat(float base_stat, int level, int evolve);
float CalcPowerItem(float basePower, int level, int evolve);
float CalcTotalPower(float totalDmgPerShell, float rate, float reloadTime, int bullets);
float CalcDPS(float dmgPerShell, float rate);
float CalcCritDmg(float dmg, float crit); // crit in percent
bool CalcCanCritDmg(float critChance);    // in percent; drawn anew each time
float CalcEnemyDetectRange(float weaponRange, float heroDetectRange);
}
