/*
 * Makes a table of the waiting changes, with autoincremented ids.
 */
#include "data/records/UpdateTask.h"

REFLECT(DBUpdateTask, id, name_code, type, data, status, retry_count, by_itself)

TABLE(DBUpdateTask, .isAutoincrement = true)
