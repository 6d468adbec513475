#pragma once
// The one table of tuning constants and feature switches. The remote configuration changes many of them at
// start, so read a value each time that it is needed.

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/Math.h"

class GameConfig {
 public:
  using Text = std::string;
  using TextList = std::vector<std::string>;
  using FloatList = std::vector<float>;
  using IntGrid = std::vector<std::vector<int>>;

#define FIELD(type, name, ...) static type name;
#include "game/basis/GameConfigFields.def"
#undef FIELD

  // "6.0.0" is 600; parts above 9 run into the next one.
  static int GAME_VERSION_INT();

  // ---- Fields by name, for content and the remote configuration ----
  using Value = std::variant<int*, float*, bool*, Text*, Color*, Vec3*, TextList*, FloatList*, IntGrid*>;
  struct Field {
    const char* name;
    const char* remoteKey;  // "" when it can't be changed from afar
    Value value;
  };
  static const std::vector<Field>& Fields();
  // Also under the names that older content uses. None when there is no such field.
  static const Field* Find(std::string_view name);
  // Everything back to its default.
  static void Reset();
  // What settings/game.json says: links and keys that each deployment has of its own.
  static void LoadSettings();
};
