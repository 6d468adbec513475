/*
 * Reads recorded notes from JSON, drops the unusable ones and finds the one for a wanted note. The
 * constructor sorts by key, on which FindRegion relies; if nothing is left, the average stays 0
 * and FindRegion returns null.
 */
#include "game/singers/SoundFont.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/DebugLog.h"

SoundFontData::SoundFontData(const std::string& json, const std::string& name) {
  FromJson(Json::Parse(json), Items);
  std::erase_if(Items, [](const SFZItem& item) { return item.key == -1 && item.pitch_keycenter == 0; });
  const auto hasKey = [](const SFZItem& item) { return item.key != -1; };
  // A single item with a key is enough to drop those without, so afterwards either all have one or
  // none has.
  if (std::ranges::any_of(Items, hasKey)) std::erase_if(Items, std::not_fn(hasKey));
  if (Items.empty()) {
    DebugLog::LogError("ERROR SOUNDFONT " + name);
    return;
  }

  int64_t sum = 0;
  for (const SFZItem& item : Items) sum += item.GetKey();
  averageKey = int(sum / int64_t(Items.size()));
  if (averageKey == 0) averageKey = Items.front().GetKey();
  std::ranges::stable_sort(Items, {}, &SFZItem::key);
  Log::Info("Sfz item count " + std::to_string(Items.size()) + " average key " + std::to_string(averageKey));
}

const SFZItem* SoundFontData::FindRegion(int note) const {
  if (Items.empty()) return nullptr;
  const auto first = [this](auto fits) -> const SFZItem* {
    const auto found = std::ranges::find_if(Items, fits);
    return found == Items.end() ? nullptr : &*found;
  };
  if (const auto* same = first([=](const SFZItem& item) { return item.key == note; })) return same;
  if (const auto* around =
          first([=](const SFZItem& item) { return item.lokey <= note && note <= item.hikey; }))
    return around;
  const auto* above = first([=](const SFZItem& item) { return item.key >= note; });
  return above ? above : &Items.back();
}

// Up to 12 away a note stays as it is. Note 84 against key 60 is 24 above and becomes 60 + 23 % 12
// + 1 = 72; note 85 becomes 61.
int FoldNote(int note, int key) {
  if (note - key > 12) return key + (note - key - 1) % 12 + 1;
  if (note - key < -12) return key - (key - note - 1) % 12 - 1;
  return note;
}
