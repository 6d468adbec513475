/*
 * Reads the settings on first use and hands out the same object from then on. A missing file
 * leaves the defaults, and errors are logged without stopping the game.
 */
#include "game/online/Backend.h"

#include <optional>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/storage/JsonFields.h"

namespace {

std::optional<BackendSettings> settings;
// Empties the settings on a reset, so that the next call reads the file again.
OnReset reset([] { settings.reset(); });

}  // namespace

BackendSettings& Backend() {
  if (settings) return *settings;
  settings.emplace();
  const auto* file = Resources::Load<TextAsset>("settings/backend");
  if (!file) return *settings;
  JsonReading reading{.authored = true};
  std::string problem;
  FromJson(Json::Parse(file->text, &problem), *settings, reading);
  // A file that doesn't parse is reported by that one problem, not by the field errors that follow
  // from it.
  if (!problem.empty()) reading.errors = {problem};
  for (const std::string& error : reading.errors) Log::Error("settings/backend.json: " + error);
  // Paths are appended with their own slash, so a host that ends in one or more loses them here.
  for (std::string* host : {&settings->host, &settings->backupFiles, &settings->avatars, &settings->country,
                            &settings->time, &settings->hits})
    while (host->ends_with('/')) host->pop_back();
  return *settings;
}
