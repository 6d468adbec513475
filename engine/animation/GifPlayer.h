#pragma once
// Plays an animated GIF on a sprite renderer. Each has a name of its own in the whole game, and is gone with
// its renderer.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/graphics/SpriteRenderer.h"

class GifPlayer : public Referable {
 public:
  using OnProgress = std::function<void(float)>;
  using OnError = std::function<void(const std::string&)>;

  float speed = 1;

  // Plays the file from its start, as soon as it is decoded. The player that has this name already plays the
  // frames that it has, and the file is not looked at. `onProgress` hears shares up to 1, which means ready;
  // `onError` why the file can't be played. Neither is called before the next frame.
  static GifPlayer* Play(std::string file, SpriteRenderer& renderer, const std::string& name,
                         OnProgress onProgress = {}, OnError onError = {});
  static GifPlayer* Find(const std::string& name);
  // Frees its frames.
  static void Clear(const std::string& name);
  static void ClearAll();

  float Length() const { return length_; }  // in seconds, at speed 1; 0 until decoded
  void Stop();                              // waits at the first frame
  bool IsPlaying() const { return isPlaying_; }

  ~GifPlayer() override;

 private:
  friend struct GifPlayers;
  struct Frame {
    std::unique_ptr<TextureSprite> sprite;
    float end;  // when the next one comes
  };
  struct Loading;

  void Load(std::string file);
  void Take(Loading& loading);
  void Step(float seconds);
  void Show();

  std::string name_;
  Ref<SpriteRenderer> renderer_;
  std::vector<Frame> frames_;
  std::shared_ptr<Loading> loading_;
  OnProgress onProgress_;
  OnError onError_;
  float length_ = 0;
  float time_ = 0;
  bool isPlaying_ = false;
};
