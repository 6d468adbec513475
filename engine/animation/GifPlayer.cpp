/*
 * Keeps all GIF players in one list, found by name, and steps them in the Animate stage. Play
 * finds or makes the player and starts it; Step moves its time round the GIF's length, and Show
 * turns the frame of that time into a sprite, made anew only when the frame changes.
 */
#include "engine/animation/GifPlayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Stage.h"
#include "engine/core/Time.h"

struct GifPlayers {
  std::vector<std::unique_ptr<GifPlayer>> all;

  void Step() {
    // Goes first, so that no player is stepped whose renderer is gone.
    std::erase_if(all, [](const auto& player) { return !player->renderer_; });
    for (const auto& player : all) player->Step(Time::delta);
  }
};

namespace {

GifPlayers players;
OnStage step(Stage::Animate, [] { players.Step(); });
OnReset reset([] { GifPlayer::ClearAll(); });

}  // namespace

GifPlayer* GifPlayer::Find(const std::string& name) {
  for (const auto& player : players.all)
    if (player->name_ == name) return player.get();
  return nullptr;
}

void GifPlayer::Clear(const std::string& name) {
  std::erase_if(players.all, [&name](const auto& player) { return player->name_ == name; });
}

void GifPlayer::ClearAll() { players.all.clear(); }

GifPlayer* GifPlayer::Play(std::shared_ptr<const Gif> gif, SpriteRenderer& renderer,
                           const std::string& name) {
  GifPlayer* player = Find(name);
  if (!player) {
    player = players.all.emplace_back(std::make_unique<GifPlayer>()).get();
    player->name_ = name;
  }
  if (!player->gif_ && gif) player->Take(std::move(gif));
  player->renderer_ = &renderer;
  player->isPlaying_ = true;
  player->time_ = 0;
  player->Show();
  return player;
}

void GifPlayer::Take(std::shared_ptr<const Gif> gif) {
  gif_ = std::move(gif);
  float end = 0;
  for (const GifFrame& frame : gif_->frames) ends_.push_back(end += frame.seconds);
}

void GifPlayer::Stop() {
  isPlaying_ = false;
  time_ = 0;
  sprite_ = nullptr;  // where it isn't seen, it needs no graphics memory
  Show();
}

void GifPlayer::Show() {
  if (ends_.empty() || !renderer_) return;
  // The first frame that ends after time_. With ends 0.1, 0.3 and 0.6, time 0.1 gives frame 1;
  // leaving the last end out of the search keeps a time of 0.6 at frame 2, not beyond it.
  const size_t frame = size_t(std::upper_bound(ends_.begin(), ends_.end() - 1, time_) - ends_.begin());
  if (!sprite_ || frame != shown_) {
    shown_ = frame;
    const Bitmap& image = gif_->frames[frame].image;
    const auto copy = [gif = gif_, frame] { return gif->frames[frame].image; };
    sprite_ = std::make_unique<TextureSprite>();
    sprite_->Own(std::unique_ptr<Texture>(Texture::Make(image.width, image.height, copy)));
    // At scale 0.5 the image has half the pixels each way, so half as many per unit keep its size
    // in the world.
    sprite_->pixelsPerUnit *= gif_->scale;
  }
  renderer_->sprite = sprite_.get();
}

void GifPlayer::Step(float seconds) {
  const float time = time_ + seconds * speed;
  if (!isPlaying_ || ends_.empty() || !renderer_ || !renderer_->IsActive() || !std::isfinite(time)) return;
  // Rounding down also wraps a negative speed: at length 0.6, time -0.1 becomes 0.5.
  time_ = time - std::floor(time / Length()) * Length();
  Show();
}
