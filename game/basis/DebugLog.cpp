#include "game/basis/DebugLog.h"

#include "engine/core/Log.h"
#include "game/save/SaveStore.h"

void DebugLog::Log(const std::string& message) {
  if (SaveStore::isDebugMode) Log::Info("[DEBUG] " + message);
}
void DebugLog::LogWarning(const std::string& message) {
  if (SaveStore::isDebugMode) Log::Warning("[DEBUG] " + message);
}
void DebugLog::LogError(const std::string& message) {
  if (SaveStore::isDebugMode) Log::Error("[DEBUG] " + message);
}
