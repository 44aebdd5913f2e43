#include "services/HMGameLog.h"

#include "framework/SimpleLog.h"

namespace HMGameLog {
void DoLogFirebase(const Text& eventName, const Map<Text, Text>& data) { SimpleLog::LogEvent(eventName, data); }
void SetUserProperty(const Text& name, const Text& value) { SimpleLog::Log("User property:", name, value); }
void CheckUserSegment(DBGameData& gameData) { SetUserProperty("user_segment", gameData.data->user_segment); }
}
