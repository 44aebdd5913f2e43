#pragma once
#include "data/models/HeroModel.h"

// Models of owned heroes, weapons and gear by uid, kept in step with their rows: every save of such rows tells it.
// Rows of other types have no models here.
namespace ModelCaches {
template <class T>
void RowSaved(const Row<T>&) {}
void RowSaved(const Row<DBPlayerHero>& hero);
void RowSaved(const Row<DBPlayerWeapon>& weapon);
void RowSaved(const Row<DBPlayerGear>& gear);

template <class T>
void TableReplaced() {}
template <>
void TableReplaced<DBPlayerHero>();
template <>
void TableReplaced<DBPlayerWeapon>();
template <>
void TableReplaced<DBPlayerGear>();

void Clear();
}
