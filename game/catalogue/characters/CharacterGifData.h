#pragma once
// A character drawn by GIF pictures from the web, one for each animation. Kept as JSON in the data folder.

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "game/catalogue/characters/CloudAsset.h"

struct GifAnimation : ICloudAsset {
  std::string name;  // "Idle", "Sing0", "danceLeft" …
  std::string url;
  float speed = 1;
  float scale = 1;
  float xOffset = 0;
  float yOffset = 0;
  bool isAdded = false;  // by the game: the maker's record hasn't got it

  const std::string& Id() const override { return name; }
  const std::string& CloudAssetUrl() const override { return url; }
  void SetCloudAssetUrl(const std::string& to) override { url = to; }

  FIELDS(name, url, speed, scale, xOffset, yOffset)
};

struct CharacterGifData {
  std::string id;
  std::vector<GifAnimation> animations;
  std::vector<float> footPosition;  // x, y
  std::string health_icon_url;      // one to three pictures side by side
  std::string health_icon_die_url;
  bool is_boyfriend = false;          // looks to the left, as the player's character does
  std::vector<int> healthbar_colors;  // red, green, blue up to 255
  std::vector<int> miss_colors;
  std::vector<float> camera_position;  // x, y
  float sing_duration = 0;
  float scale = 1;
  float speed = 1;
  int danceEveryNumBeats = 2;

  static std::optional<CharacterGifData> LoadById(const std::string& id);
  static CharacterGifData FromJson(const std::string& text);
  // None, and why in `error`, when the text is no such record: it may have been pasted from anywhere.
  static std::optional<CharacterGifData> FromJson(const std::string& text, std::string& error);
  std::string ToJson() const;
  bool Save() const;
  void DeleteCachedGifs() const;
  bool IsDownloaded() const;
  const GifAnimation* Find(const std::string& animation) const;
  Vec2 FootPosition() const;
  bool isGFOnly() const;                        // it can't sing
  static bool IsLocal(const std::string& url);  // on this disk already: not to be kept once more
  // Of a GIF or a face: where the file is then; empty when it can't be had.
  static Routine<std::string> Fetch(std::string url);

  FIELDS(id, animations, footPosition, health_icon_url, health_icon_die_url, is_boyfriend, healthbar_colors,
         miss_colors, camera_position, sing_duration, scale, speed, danceEveryNumBeats)
};
