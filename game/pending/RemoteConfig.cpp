/*
 * Typed lookups ignore the key and give back the caller's fallback, so GetRemoteInt with a
 * fallback of 5 returns 5.
 */
#include "game/online/RemoteConfig.h"

std::string RemoteConfig::GetRemoteString(const std::string&, const std::string& fallback) { return fallback; }
int RemoteConfig::GetRemoteInt(const std::string&, int fallback) { return fallback; }
float RemoteConfig::GetRemoteFloat(const std::string&, float fallback) { return fallback; }
Color RemoteConfig::GetRemoteColor(const std::string&, Color fallback) { return fallback; }
std::string RemoteConfig::KeyText(RemoteKey) { return {}; }
// Stays false after LoadNewConfig, so don't block on it.
bool RemoteConfig::IsRemoteConfigsReady() { return false; }
void RemoteConfig::LoadNewConfig() {}
