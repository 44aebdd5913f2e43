/*
 * Makes a table of the told states, with autoincremented ids.
 */
#include "data/records/ToldSave.h"

REFLECT(DBToldSave, id, state)

TABLE(DBToldSave, .isAutoincrement = true)
