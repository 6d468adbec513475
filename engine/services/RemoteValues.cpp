/*
 * Looks up texts by key in one Json object, loaded from the settings at first use and kept until
 * the reset. Set writes into that same object, so a test's value replaces the file's. Get gives
 * the fallback for a missing key, and for every key while the values don't count as fetched.
 */
#include "engine/services/RemoteValues.h"

#include <optional>

#include "engine/assets/Resources.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/storage/Json.h"

namespace {

std::optional<Json> values;
bool fetched = true;

OnReset reset([] {
  values.reset();
  fetched = true;
});

Json& Values() {
  if (values) return *values;
  values = Json::Object();
  if (const TextAsset* file = Resources::Load<TextAsset>("settings/remote")) {
    std::string problem;
    values = Json::Parse(file->text, &problem);
    if (!problem.empty()) Log::Error("settings/remote.json: " + problem);
  }
  return *values;
}

// Month and day; the new year may lie between the two.
bool IsSeason(const std::string& from, const std::string& until) {
  const std::string today = DateTime::Now().Text("MM-dd");
  // Texts in this form compare like dates. From 12-01 until 01-07, 12-25 passes by the first test
  // and 01-03 by the second, while 01-07 itself is out.
  return from < until ? from <= today && today < until : from <= today || today < until;
}

}  // namespace

bool RemoteValues::AreFetched() { return fetched; }
void RemoteValues::SetFetched(bool now) { fetched = now; }
void RemoteValues::Set(std::string_view key, std::string value) { Values().Set(key, std::move(value)); }

std::string RemoteValues::Get(std::string_view key, std::string_view fallback) {
  const Json* value = fetched ? std::as_const(Values()).Find(key) : nullptr;
  if (!value) return std::string(fallback);
  if (!value->Has("from")) return value->AsText();
  return (*value)[IsSeason((*value)["from"].AsText(), (*value)["until"].AsText()) ? "is" : "else"].AsText();
}
