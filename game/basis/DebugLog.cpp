/*
 * Passes lines on to the engine's log, marked "[DEBUG]", and drops them while isOn is false.
 */
#include "game/basis/DebugLog.h"

#include "engine/core/Log.h"

void DebugLog::Log(const std::string& message) {
  if (isOn) Log::Info("[DEBUG] " + message);
}
void DebugLog::LogWarning(const std::string& message) {
  if (isOn) Log::Warning("[DEBUG] " + message);
}
void DebugLog::LogError(const std::string& message) {
  if (isOn) Log::Error("[DEBUG] " + message);
}
