#pragma once
#include "data/models/ZombieModel.h"

// Enemies and bosses as configured, always read anew. A missing one is none.
namespace DBHelper {
Row<DBEnemyConfig> GetDBEnemyById(int enemyId);
Row<DBEnemyConfig> GetDBEnemyByClass(const Text& enemyClass);
Row<DBEnemyConfig> GetDBEnemyByBossClass(const Text& bossClass);
Shared<ZombieModel> GetZombieModelFromDBEnemy(const Row<DBEnemyConfig>& config);
Shared<ZombieModel> GetZombieModelById(int enemyId);
Shared<ZombieModel> GetZombieModelByClass(const Text& enemyClass);
Shared<ZombieModel> GetZombieModelByBossClass(const Text& bossClass);
Shared<ZombieModel> GetZombieModelByNameCode(const Text& nameCode);
List<Shared<ZombieModel>> GetListZombies();
}
