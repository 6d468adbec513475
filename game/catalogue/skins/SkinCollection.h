#pragma once
// Skins for what is seen in a song: notes, health bar, touch effects, texts. Each kind has a catalogue, which
// a newer one from the cloud may replace.

#include <string>
#include <vector>

#include "game/catalogue/characters/CharacterResource.h"

// One skin. Its template is the asset of its id: in a bundle from the web, or built in.
class CustomObjectResource : public CharacterResource {
 public:
  std::string GetDisplayName() const override;  // in the player's language
};

class CustomObjectCollection : public Asset {
 public:
  std::vector<Ref<CustomObjectResource>> collection;
  std::string cloudAssetUrl;  // of a newer catalogue

  Ref<CustomObjectResource> Find(const std::string& id) const;  // in any case

  FIELDS(collection, cloudAssetUrl)
};

struct SkinKind {
  const char* catalogue;         // resource path
  const char* bundleAssetName;   // of the catalogue in its cloud bundle
  const char* items;             // folder of skins that no catalogue has
  const std::string* cloudUrl;   // in place of the catalogue's own
  const char* prefix;            // of stored keys
  const char* defaultId;         // the game's own look
  const int* enabled = nullptr;  // above 0; none: always

  bool IsEnabled() const { return !enabled || *enabled > 0; }
  std::string InUseId() const;
  bool HasCustom() const { return IsEnabled() && InUseId() != defaultId; }

  static const SkinKind Note, HealthBar, TouchEffect, ComboText, ComboTextEachTurn, CountDownStartGame;
};
