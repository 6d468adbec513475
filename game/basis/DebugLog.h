#pragma once
// Lines that only help to find faults: they are written while the debug mode is on.

#include <string>

namespace DebugLog {

inline bool isOn = false;  // the debug mode

void Log(const std::string& message);
void LogWarning(const std::string& message);
void LogError(const std::string& message);

}  // namespace DebugLog
