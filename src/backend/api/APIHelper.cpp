/*
 * Hands a routine to the APIService singleton, which runs it.
 */
#include "backend/api/APIHelper.h"

#include "backend/api/APIService.h"

RoutineId APIHelper::StartCoroutine(Routine routine) {
    return APIService::getInstance()->StartRoutine(std::move(routine));
}
