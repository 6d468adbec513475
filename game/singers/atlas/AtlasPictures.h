#pragma once
// The image of an atlas animation, cut into its pictures.

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "game/singers/atlas/AtlasRecords.h"

namespace Atlas {

struct SpriteEntry {
  Ref<Sprite> sprite;
  std::string name;
  bool rotated = false;  // stands upright once it is flipped both ways
};

// Each hangs at its upper left corner. None, and why in `error`, when the image has no such places.
std::vector<std::unique_ptr<Sprite>> CutPictures(const Texture& image, const std::vector<SubSprite>& places,
                                                 std::string& error);

// By name; none, and why in `error`, when two have one name, or the map turns one that is not there.
std::map<std::string, SpriteEntry> SpriteSlice(const std::vector<Ref<Sprite>>& sprites,
                                               const std::vector<SubSprite>& places, std::string& error);

// How many images of an atlas lie in the folder.
int SpriteCount(const std::string& folder);

}  // namespace Atlas
