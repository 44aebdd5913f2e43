#include "data/facade/ModelCaches.h"

// No models are kept yet: each is built anew.
namespace ModelCaches {
void RowSaved(const Row<DBPlayerHero>&) {}
void RowSaved(const Row<DBPlayerWeapon>&) {}
void RowSaved(const Row<DBPlayerGear>&) {}
template <>
void TableReplaced<DBPlayerHero>() {}
template <>
void TableReplaced<DBPlayerWeapon>() {}
template <>
void TableReplaced<DBPlayerGear>() {}
void Clear() {}
}
