#pragma once

#include <memory>
#include <optional>

#include "engine/core/Math.h"
#include "engine/graphics/Bitmap.h"
#include "engine/scene/Component.h"
#include "game/modes/frost/TexelGrid.h"

class Camera;
class LogicTrigger;
class Texture;
class TextureSprite;

// A sprite that a finger rubs, as large as the BoxCollider of its object. It works on a copy of the picture.
class RubbedTexture : public Component {
 public:
  int brushRadius = 10;              // in texels
  Vec2 offsetTouch;                  // in the world
  Ref<SceneObject> circleTransform;  // goes with the finger; may be missing
  Ref<LogicTrigger> onComplete;      // each stroke from there on triggers it again

  void Start() override;
  void Frame() override;
  void Destroy() override;

  FIELDS(brushRadius, offsetTouch, circleTransform, onComplete)

 protected:
  virtual float Threshold() const = 0;  // the share of it that completes the game
  virtual void Prepare(std::vector<uint8_t>& /*rgba*/) {}
  virtual void Change(std::vector<uint8_t>& rgba, int texel) = 0;

 private:
  const Camera* View() const;
  void Stroke(Vec2 from, Vec2 to);
  bool Rub(Vec2 world);  // did it change?

  int64_t pixels_ = 0;  // that its picture takes of what all may have
  Bitmap picture_;      // as it is by now
  std::unique_ptr<TextureSprite> copy_;
  Ref<Texture> texture_;  // of the copy
  std::optional<TexelGrid> grid_;
  int finger_ = -1;  // that rubs; none
  Vec2 last_;        // where it was
};

// Rubbed away, like frost from a window.
class EraseTexture : public RubbedTexture {
 public:
  float transparentThreshold = 0.9f;

  FIELDS_OF(RubbedTexture, transparentThreshold)

 protected:
  float Threshold() const override { return transparentThreshold; }
  void Change(std::vector<uint8_t>& rgba, int texel) override;
};

// Painted in: not seen at first.
class FillTexture : public RubbedTexture {
 public:
  float fillThreshold = 0.9f;

  FIELDS_OF(RubbedTexture, fillThreshold)

 protected:
  float Threshold() const override { return fillThreshold; }
  void Prepare(std::vector<uint8_t>& rgba) override;
  void Change(std::vector<uint8_t>& rgba, int texel) override { rgba[texel * 4 + 3] = alpha_[texel]; }

 private:
  std::vector<uint8_t> alpha_;
};
