#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/scene/Component.h"

class SpriteRenderer;
class TextAsset;

// Cuts an image as its sheet says, and plays the pieces one after the other, to see whether they fit.
class VeskSpriteConverter : public Component {
 public:
  Ref<SpriteRenderer> spriteRenderer;
  Ref<Texture> texture;
  Ref<TextAsset> textAsset;  // <SubTexture name="idle0000" x="0" y="0" width="80" height="120"/> …
  float animTime = 0.1f;     // seconds for each

  void Start() override { StartRoutine(PlaySprites()); }
  Routine<> PlaySprites();

  // Pieces stand on the middle of their lower edge. None, and why in `error`, when the sheet can't be read.
  static std::vector<std::unique_ptr<Sprite>> Convert(Texture& texture, const std::string& xml,
                                                      std::string& error);

  FIELDS(spriteRenderer, texture, textAsset, animTime)

 private:
  std::vector<std::unique_ptr<Sprite>> sprites_;
};
