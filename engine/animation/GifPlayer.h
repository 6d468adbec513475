#pragma once
// Plays an animated GIF on a sprite renderer. Each has a name of its own in the whole game, and is gone with
// its renderer.

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Gif.h"
#include "engine/core/Ref.h"
#include "engine/graphics/SpriteRenderer.h"

class GifPlayer : public Referable {
 public:
  float speed = 1;

  // From the start. The player that has this name already goes on with its own GIF, so that none need be given.
  static GifPlayer* Play(std::shared_ptr<const Gif> gif, SpriteRenderer& renderer, const std::string& name);
  static GifPlayer* Find(const std::string& name);
  static void Clear(const std::string& name);
  static void ClearAll();

  float Length() const { return ends_.empty() ? 0 : ends_.back(); }  // in seconds, at speed 1
  void Stop();                                                       // waits at the first frame
  bool IsPlaying() const { return isPlaying_; }

 private:
  friend struct GifPlayers;

  void Take(std::shared_ptr<const Gif> gif);
  void Step(float seconds);
  void Show();

  std::string name_;
  Ref<SpriteRenderer> renderer_;
  std::shared_ptr<const Gif> gif_;
  std::vector<float> ends_;  // of each frame
  size_t shown_ = 0;
  std::unique_ptr<TextureSprite> sprite_;  // of the frame that is shown
  float time_ = 0;
  bool isPlaying_ = false;
};
