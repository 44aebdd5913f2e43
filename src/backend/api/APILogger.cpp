/*
 * Writes a request's path and duration to SimpleLog under "API Log".
 */
#include "backend/api/APILogger.h"

#include "framework/objects/SimpleLog.h"

void HMAPILogger::LogTime(const Text& path, float time) { SimpleLog::Log("API Log", path, time); }
