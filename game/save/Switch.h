#pragma once

#include "game/save/Setting.h"

// A setting that the player turns on and off. Its row on the screen of settings knows only its key.
struct Switch : Setting<bool> {
  Switch(const char* key, bool byDefault);
  using Setting::operator=;

  static const Switch* Find(const std::string& key);
};
