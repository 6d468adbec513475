#include "game/selection/SettingController.h"

float SettingController::GetTimeNoteDelay(const std::string&) { return 0; }
void SettingController::SetTimeNoteDelay(float, const std::string&) {}
float SettingController::GetMapZoomSetting(const std::string&) { return 0; }
void SettingController::SetMapZoomSetting(const std::string&, float) {}
float SettingController::CustomTapAreaPosition() { return 0; }
void SettingController::SetCustomTapAreaPosition(float) {}
float SettingController::TapAreaPosition() { return 0; }
int SettingController::FPS() { return 0; }
void SettingController::StoreFPS(int) {}
int SettingController::maxFPS() { return 0; }
std::string SettingController::CurrentLanguageCode() { return {}; }
std::string SettingController::CurrentLanguageName() { return {}; }
void SettingController::SettingDefaultLanguage() {}
void SettingController::SetFPS() {}
void SettingController::ApplyVolume() {}
void SettingController::ApplySetting() {}
template <class T>
Setting<T>::operator T() const { return configured ? *configured : fallback; }
template <class T>
void Setting<T>::operator=(T) const {}
template struct Setting<bool>;
template struct Setting<int>;
template struct Setting<float>;
