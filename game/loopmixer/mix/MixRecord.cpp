/*
 * Packs a recorded mix into a short text, unpacks such a text again, and judges whether a single
 * action can be played. Packing prints JSON, drops blanks and swaps long field names for short
 * ones; unpacking swaps them back before parsing. Both directions walk the same table, so a new
 * pair there serves both.
 */
#include "game/loopmixer/mix/MixRecord.h"

#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/core/Replace.h"
#include "engine/storage/JsonFields.h"

namespace {

struct Shortening {
  std::string_view name, brief;
};
constexpr Shortening kShortenings[] = {
    {"actionTrackingDatas", "a000"}, {"actionType", "a001"}, {"slotIndex", "a002"},
    {"characterIndex", "a003"},      {"time", "a004"},       {"songId", "a005"}};

}  // namespace

float MixRecord::RoundedTime(float seconds) { return float(RoundTo(seconds, 2)); }

std::string MixRecord::CompressActionTrackingData(const std::string& songId, MixActions actions) {
  // The actions came by value, so the caller's recording keeps its exact times; 1.2345 goes into
  // the text as 1.23.
  for (auto& action : actions) action.time = RoundedTime(action.time);
  std::string text = ToJson(LoopGameActionTrackingDataWrapper{songId, std::move(actions)}).Print();
  std::erase_if(text, [](char c) { return c == ' ' || c == '\n' || c == '\r'; });
  for (const auto& [name, brief] : kShortenings) text = Replaced(std::move(text), name, brief);
  return text;
}

bool MixRecord::DecompressActionTrackingData(std::string text, LoopGameActionTrackingDataWrapper& mix) {
  for (const auto& [name, brief] : kShortenings) text = Replaced(std::move(text), brief, name);
  const Json json = Json::Parse(text);
  LoopGameActionTrackingDataWrapper read;
  // Read into a local first: `mix` is replaced only after both checks pass.
  if (!json.IsObject() || !FromJson(json, read)) return false;
  mix = std::move(read);
  return true;
}

bool MixRecord::IsPlayable(const LoopGameActionTrackingData& action, int slots, int icons) {
  if (!std::isfinite(action.time)) return false;
  // With 7 slots, 0 to 6 pass; 7 and the default -1 fail.
  const bool hasSlot = action.slotIndex >= 0 && action.slotIndex < slots;
  const bool hasIcon = action.characterIndex >= 0 && action.characterIndex < icons;
  switch (action.actionType) {
    case LoopGameActionType::OnClick: return hasSlot && hasIcon;
    case LoopGameActionType::ToggleMute:
    case LoopGameActionType::ToggleSolo: return hasSlot;
    case LoopGameActionType::Finish:
    case LoopGameActionType::OnHorror:
    case LoopGameActionType::RestartAll: return true;
  }
  return false;
}
