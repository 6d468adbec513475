#pragma once
// The faces of a singer who is made of GIFs. They are there for as long as somebody keeps them.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/graphics/Sprite.h"

struct CharacterGifData;

struct GifFaces {
  Ref<Sprite> calm, losing, winning;  // may all be the same; none without a picture
  std::vector<std::unique_ptr<Sprite>> pictures;
  std::vector<std::string> broken;  // files that hold none

  static Routine<std::shared_ptr<const GifFaces>> Load(CharacterGifData record);
  // One to three stand side by side in the first file; the second one holds another losing face.
  static Routine<std::shared_ptr<const GifFaces>> Read(std::string all, std::string losing);
};
