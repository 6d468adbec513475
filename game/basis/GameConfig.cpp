/*
 * Defines the configuration fields and makes them reachable by name. The list in
 * GameConfigFields.def is read three times, with a different FIELD each time: for the definitions,
 * for the table of pointers and for Reset. Find looks a name up in a map built from that table and
 * the aliases; LoadSettings uses it to write JSON values straight into the fields.
 */
#include "game/basis/GameConfig.h"

#include <cstdio>
#include <unordered_map>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/storage/JsonFields.h"

// Not in the header: with ccache, another default is then compiled here alone.
#define FIELD(type, name, remoteKey, ...) decltype(GameConfig::name) GameConfig::name = __VA_ARGS__;
#include "game/basis/GameConfigFields.def"
#undef FIELD

namespace {

struct Alias {
  const char *alias, *name;
};

// Each name on the right must be a field, or map.at throws at the first Find.
constexpr Alias kAliases[] = {
    {"MOBILE_AD_ADS_EXPIRED_MINUTES", "ADNET_ADS_EXPIRED_MINUTES"},
    {"MOBILE_AD_ADS_VOLUME", "ADNET_ADS_VOLUME"},
    {"MOBILE_AD_BANNER_ID", "ADNET_BANNER_ID"},
    {"MOBILE_AD_BANNER_NO_REFRESH_ID", "ADNET_BANNER_NO_REFRESH_ID"},
    {"MOBILE_AD_FULL_ID", "ADNET_FULL_ID"},
    {"MOBILE_AD_REWARD_ID", "ADNET_REWARD_ID"},
    {"MOBILE_AD_REWARD_FULL_ID", "ADNET_REWARD_FULL_ID"},
    {"MOBILE_AD_OPEN_ADS_ID", "ADNET_OPEN_ADS_ID"},
    {"SOVRANT_ADS_ID", "MEDIATION_ADS_ID"},
    {"USE_QUEN_ADS_BANNER", "USE_QUIL_ADS_BANNER"},
    {"IS_GET_BANNER_FROM_ENGINE_CLOUD", "IS_GET_BANNER_FROM_ENGINE"},
};

OnReset reset(&GameConfig::Reset);

}  // namespace

int GameConfig::GAME_VERSION_INT() {
  // Parts that are missing stay 0: "6.1" is 610. A part above 9 carries over: "6.0.12" is 612.
  int a = 0, b = 0, c = 0;
  std::sscanf(GAME_VERSION_STR.c_str(), "%d.%d.%d", &a, &b, &c);
  return a * 100 + b * 10 + c;
}

const std::vector<GameConfig::Field>& GameConfig::Fields() {
  static const std::vector<Field> fields = {
#define FIELD(type, name, remoteKey, ...) {#name, remoteKey, &name},
#include "game/basis/GameConfigFields.def"
#undef FIELD
  };
  return fields;
}

// The map is built once. Its keys and pointers stay valid, since the names are literals and the
// table doesn't change afterwards.
const GameConfig::Field* GameConfig::Find(std::string_view name) {
  static const auto byName = [] {
    std::unordered_map<std::string_view, const Field*> map;
    for (const Field& field : Fields()) map[field.name] = &field;
    for (const Alias& alias : kAliases) map[alias.alias] = map.at(alias.name);
    return map;
  }();
  const auto found = byName.find(name);
  return found == byName.end() ? nullptr : found->second;
}

void GameConfig::LoadSettings() {
  const auto* file = Resources::Load<TextAsset>("settings/game");
  if (!file) return;
  std::string problem;
  const Json settings = Json::Parse(file->text, &problem);
  if (!problem.empty()) Log::Error("settings/game.json: " + problem);
  for (const auto& [name, value] : settings.Members()) {
    const Field* field = Find(name);
    // visit picks the FromJson for the field's type; an unknown name ends the test before that.
    const bool isRead = field && std::visit([&](auto* into) { return FromJson(value, *into); }, field->value);
    if (!isRead) Log::Error("settings/game.json: " + name + " can't be set");
  }
}

// Values from settings/game.json are lost too, until LoadSettings runs again.
void GameConfig::Reset() {
#define FIELD(type, name, remoteKey, ...) name = type(__VA_ARGS__);
#include "game/basis/GameConfigFields.def"
#undef FIELD
}
