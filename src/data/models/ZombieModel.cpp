/*
 * Derives an enemy's stats from the configuration of its kind, found by class name, and fills in
 * missing bullet values.
 */
#include "data/models/ZombieModel.h"

#include "data/models/EnemyKinds.h"
#include "data/state/GameDataManager.h"
#include "engine/templates/Values.h"
#include "engine/values/EnumName.h"
#include "framework/rules/StatFormula.h"

// Templates say which kind of enemy they are.
REFLECT(ZombieModel, m_EnemyId, m_Name, m_Desc, m_Class, m_BossClass, m_MoveType, m_AttackType, m_FireType, IS_ELITE,
        m_HP, m_Dmg, m_CoolDownATK, m_RunSpeed, m_WalkSpeed, m_Range, m_RangeDetect, m_Evolve, m_DEF, m_TimeUpdate,
        m_PosSpawn, m_EnemyData)
REFLECT(ZombieBulletModel, m_BulletSpeed, m_BulletRange, m_CollideWithGround, m_Dam)
static const TemplateValues::Named<EnemyClass, BossClass, MoveType, AttackType, FireType> s_Named;

Text ZombieModel::GetEnemyClass() const { return Text(IsBoss() ? EnumName(m_BossClass) : EnumName(m_Class)); }

// A class other than None wins over the boss class, so a boss must have None as its class to
// survive a Clone.
void ZombieModel::Normalize() {
    if (m_Class != EnemyClass::None) m_BossClass = BossClass::None;
}

Shared<ZombieModel> ZombieModel::CalcStats() const {
    const auto stats = GameDataManager::GetEnemyData(GetEnemyClass());
    // An enemy without configuration keeps its own stats, unscaled.
    if (!stats) return Clone();
    if (IsBoss()) {
        // Without this, the next Normalize would clear the boss class.
        stats->m_Class = EnemyClass::None;
        stats->m_BossClass = m_BossClass;
    }
    // The level stays 1, so only evolve scales HP and damage. Spawn position and other values of
    // this enemy aren't carried over.
    stats->m_HP = GameUtils::CalcStat(stats->m_HP, 1, m_Evolve);
    stats->m_Dmg = GameUtils::CalcStat(stats->m_Dmg, 1, m_Evolve);
    stats->m_Evolve = m_Evolve;
    return stats;
}

// A bullet left at its zero defaults gets damage 100, range 6 and speed 6.
void ZombieBulletModel::Normalize() {
    if (m_Dam <= 0) m_Dam = 100;
    if (m_BulletRange <= 0) m_BulletRange = 6;
    if (m_BulletSpeed <= 0) m_BulletSpeed = 6;
}
