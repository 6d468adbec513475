/*
 * Writes records as JSON files that also name the kind of data inside, and checks that kind before
 * handing the data back. A file that can't be used is logged and moved out of the way, and Read
 * then returns a null Json, which Load takes as none.
 */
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

// "list of record". Classes may be renamed without a loss, so their names don't count.
std::string KindOf(const FieldType& type) {
  // All numbers are one kind and an optional counts as what it holds, so a field type can change
  // from int to float and old files still load. A list of optional ints gives "list of number".
  switch (type.kind) {
    case FieldKind::Bool:
    case FieldKind::Int:
    case FieldKind::Long:
    case FieldKind::Float:
    case FieldKind::Double:
    case FieldKind::Enum: return "number";
    case FieldKind::Text: return "text";
    case FieldKind::List: return "list of " + KindOf(*type.element);
    case FieldKind::Map: return "map of " + KindOf(*type.element);
    case FieldKind::Optional: return KindOf(*type.element);
    default: return "record";
  }
}

}  // namespace

bool DataFileStore::Write(const std::string& name, const FieldType& type, const Json& data) {
  const auto path = PathOf(name);
  return path && Files::Write(*path, Json::Object({{"type", KindOf(type)}, {"data", data}}).Print());
}

Json DataFileStore::Read(const std::string& name, const FieldType& type) {
  const auto path = PathOf(name);
  // A missing file is a normal case, so nothing is logged or set aside.
  if (!path || Files::IsMissing(*path)) return {};
  const auto text = Files::Read(*path);
  std::string problem = text ? "" : "it can't be read";
  const Json file = text ? Json::Parse(*text, &problem) : Json();
  // Compared only if reading and parsing went well, so the first problem is the one reported.
  if (problem.empty() && file["type"].AsText() != KindOf(type))
    problem = "it holds a " + file["type"].AsText();
  if (!problem.empty()) SetAside(name, {problem});
  return problem.empty() ? file["data"] : Json();
}

void DataFileStore::SetAside(const std::string& name, const std::vector<std::string>& errors) {
  const std::string path = PathOf(name).value_or("");
  // Needs at least one error. With three, the log shows the first and "and 2 more".
  const size_t more = errors.size() - 1;
  Log::Error(path + " is damaged, and kept beside: " + errors.front() +
             (more ? ", and " + std::to_string(more) + " more" : ""));
  Files::SetAside(path);
}

void DataFileStore::Delete(const std::string& name) {
  if (const auto path = PathOf(name)) Files::Delete(*path);
}
