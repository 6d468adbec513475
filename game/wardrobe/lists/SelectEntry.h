#pragma once

#include <memory>
#include <string>

#include "engine/core/Ref.h"

class CharacterResource;
class Sprite;

// One thing to choose: a character, a skin, a stage or the music of a song.
struct SelectEntry {
  std::string id;
  std::string name;
  std::string by;  // who sings it, if it is a song
  std::string description;
  Ref<Sprite> sprite;
  int coin = 0;                     // 0: an ad unlocks it
  bool canUnlockByAds = true;       // false: only events give it
  Ref<CharacterResource> resource;  // none for stages and songs

  Ref<Sprite> Picture() const;  // that of its resource may come later
  static SelectEntry Of(const Ref<CharacterResource>& resource);
  bool Matches(const std::string& lowerCaseSearch) const;
};

using SelectEntryPtr = std::shared_ptr<const SelectEntry>;

// What a character costs at its place in the list, counted from 0.
int CharacterPrice(int place, bool canUnlockByAds);

// The buttons below a previewed thing.
struct SelectButtons {
  bool use = false;
  bool coin = false;
  bool ads = false;
  bool event = false;  // leads there

  static SelectButtons For(const SelectEntry& entry, bool isUnlocked, bool isInUse);
  bool operator==(const SelectButtons&) const = default;
};
