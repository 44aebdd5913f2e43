#include "backend/APILogger.h"

#include "framework/SimpleLog.h"

void HMAPILogger::LogTime(const Text& path, float time) { SimpleLog::Log("API Log", path, time); }
