/*
 * Changes what a hero is busy with: the row is saved first, then its uid is handed to the
 * backend's tasks.
 */
#include "economy/heroes/BusyHero.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Heroes.h"

Row<DBPlayerHero> OfflineLogic::SetWork(const Text& heroUid, HeroWork work) {
    const auto hero = DBHelper::GetDBPlayerHeroById(heroUid);
    if (!hero) return nullptr;
    hero->busy_status = static_cast<int>(work);
    DBHelper::SavePlayerHero(hero);
    TaskCreator::AddTaskUpdateHeroId(hero->uid);
    return hero;
}
