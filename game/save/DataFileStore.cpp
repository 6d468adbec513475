#include "game/save/DataFileStore.h"

#include "engine/core/Log.h"
#include "engine/storage/Files.h"

namespace {

// None for a name that leads out of the folder.
std::optional<std::string> PathOf(const std::string& name) {
  const std::string file = name + ".dat";
  if (Files::IsPlainName(file)) return Files::Data() + "/" + file;
  Log::Error("No name for a data file: " + name);
  return {};
}

}  // namespace

bool DataFileStore::Write(const std::string& name, const std::string& type, const Json& data) {
  const auto path = PathOf(name);
  return path && Files::Write(*path, Json::Object({{"type", type}, {"data", data}}).Print());
}

Json DataFileStore::Read(const std::string& name, const std::string& type) {
  const auto path = PathOf(name);
  const auto text = path ? Files::Read(*path) : std::nullopt;
  if (!text) return {};
  std::string error;
  const Json file = Json::Parse(*text, &error);
  if (!error.empty()) {
    Log::Error(*path + " is damaged, and kept beside: " + error);
    Files::Replace(*path, *path + ".damaged");  // out of the way of the next Save
  }
  return file["type"].AsText() == type ? file["data"] : Json();
}

void DataFileStore::Delete(const std::string& name) {
  if (const auto path = PathOf(name)) Files::Delete(*path);
}
