#pragma once
// A drawing that is turned into pixels at the size in which it is seen, so that it is sharp on every screen.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Sprite.h"

class SvgSprite final : public Sprite {
 public:
  // From a pack: it may take long to draw, and so isn't seen until that is done, beside the game.
  bool isGuest = false;
  // While somebody asks for what is to be drawn ahead.
  static inline bool isPlanning = false;

  // None when the text is no drawing with a size.
  static SvgSprite* Make(std::string svg);

  Vec2 Size() const override { return size_; }
  Picture At(float scale) const override;
  void ReleaseMemory() override {
    versions_.clear();
    coming_ = nullptr;  // which may have been meant for a song that is over
  }

 private:
  struct Version {
    float scale;
    int lastUse;  // frame
    std::unique_ptr<Texture> texture;
    float stretchedFor = 0;  // seconds in a row …
    int lastStretched = 0;   // … up to this frame
  };

  struct Coming {
    float scale = 1;
    Bitmap bitmap;
    bool isDone = false;
  };

  ImageSize PixelsAt(float scale) const;
  // What draws it at that scale: on any thread, and however long the sprite lives.
  std::function<Bitmap()> DrawerFor(float scale) const;
  Version* Fitting(float scale) const;
  Version* Add(float scale, Bitmap bitmap) const;
  void DrawBeside(float scale) const;
  void TakeDrawn() const;

  std::shared_ptr<const std::string> svg_;
  Vec2 size_;
  float stretch_ = 1;  // how far a picture may be enlarged before it is drawn anew
  mutable std::vector<Version> versions_;
  mutable std::shared_ptr<Coming> coming_;
};
