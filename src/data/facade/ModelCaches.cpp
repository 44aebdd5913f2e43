/*
 * Ties each of the three model caches to the function that reads its rows and the one that builds
 * a model from a row, and empties them together with the list of configured heroes.
 */
#include "data/facade/ModelCaches.h"

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"

namespace DBHelper {
ModelsByUid<DBPlayerHero, HeroModel> cache_ListHeroes{&GetListPlayerHeros, &GetHeroFromPlayerHero};
ModelsByUid<DBPlayerWeapon, WeaponModel> cache_ListWeapons{&GetPlayerWeapons, &GetWeaponFromPlayerWeapon};
ModelsByUid<DBPlayerGear, GearModel> cache_ListGears{&GetPlayerGears, &GetGearFromPlayerGear};
List<Shared<HeroModel>> m_listConfigHeros;
}

void ModelCaches::Clear() {
    DBHelper::cache_ListHeroes.Clear();
    DBHelper::cache_ListWeapons.Clear();
    DBHelper::cache_ListGears.Clear();
    DBHelper::m_listConfigHeros = nullptr;
}
