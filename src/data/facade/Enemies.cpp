/*
 * Turns configured enemy rows into ZombieModel objects. The getters differ in the key they search
 * by, and all models come from GetZombieModelFromDBEnemy, which passes a missing row on as null.
 * Nothing is kept here: each call queries again and builds new models, so two callers don't share
 * one.
 */
#include "data/facade/Enemies.h"

#include "data/models/EnemyKinds.h"
#include "data/store/DBQueries.h"
#include "engine/values/EnumName.h"

namespace DBHelper {

Row<DBEnemyConfig> GetDBEnemyById(int enemyId) { return DBQueries::GetEnemyConfigById(enemyId); }
Row<DBEnemyConfig> GetDBEnemyByClass(const Text& enemyClass) { return DBQueries::GetEnemyConfigByClass(enemyClass); }
Row<DBEnemyConfig> GetDBEnemyByBossClass(const Text& bossClass) {
    return DBQueries::GetEnemyConfigByBossClass(bossClass);
}

Shared<ZombieModel> GetZombieModelFromDBEnemy(const Row<DBEnemyConfig>& config) {
    if (!config) return nullptr;
    const auto enemy = std::make_shared<ZombieModel>();
    enemy->m_EnemyId = config->enemyId;
    enemy->m_Name = config->name;
    enemy->m_Desc = config->desc;
    // Bosses share the class "Boss" and are told apart by their name_code. A code that BossClass
    // doesn't know gives None, so such a boss has neither class.
    if (config->enemy_class == "Boss") {
        enemy->m_Class = EnemyClass::None;
        enemy->m_BossClass = EnumOf<BossClass>(config->name_code).value_or(BossClass::None);
    } else {
        // A class name that isn't in EnemyClass falls back to Runner, so a misspelt row still
        // gives an ordinary enemy.
        enemy->m_Class = EnumOf<EnemyClass>(config->enemy_class).value_or(EnemyClass::Runner);
    }
    enemy->m_Range = config->range;
    enemy->m_RangeDetect = config->range_detect;
    enemy->m_CoolDownATK = config->cool_down;
    enemy->m_HP = config->hp;
    enemy->m_RunSpeed = config->speed;
    enemy->m_TimeUpdate = config->time_delay_action;
    enemy->m_Dmg = config->dmg;
    enemy->m_EnemyData = config->data;
    return enemy;
}
Shared<ZombieModel> GetZombieModelById(int enemyId) {
    // Ids start at 1; 0 and below mean no enemy and cost no query.
    return enemyId > 0 ? GetZombieModelFromDBEnemy(GetDBEnemyById(enemyId)) : nullptr;
}
Shared<ZombieModel> GetZombieModelByClass(const Text& enemyClass) {
    return GetZombieModelFromDBEnemy(GetDBEnemyByClass(enemyClass));
}
Shared<ZombieModel> GetZombieModelByBossClass(const Text& bossClass) {
    return GetZombieModelFromDBEnemy(GetDBEnemyByBossClass(bossClass));
}
Shared<ZombieModel> GetZombieModelByNameCode(const Text& nameCode) {
    return GetZombieModelFromDBEnemy(DBQueries::GetEnemyConfigByNameCode(nameCode));
}
List<Shared<ZombieModel>> GetListZombies() {
    auto enemies = List<Shared<ZombieModel>>::Empty();
    for (const auto& config : DBQueries::GetEnemyConfigs()) enemies.Add(GetZombieModelFromDBEnemy(config));
    return enemies;
}

}
