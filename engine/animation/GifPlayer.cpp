#include "engine/animation/GifPlayer.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <utility>

#include "engine/animation/Gif.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"

// What the other thread works on.
struct GifPlayer::Loading {
  std::string file;
  Gif gif;
  std::atomic<float> progress = 0;
  std::atomic<bool> isUnwanted = false;
};

struct GifPlayers {
  std::vector<std::unique_ptr<GifPlayer>> all;

  void Step() {
    std::erase_if(all, [](const auto& player) { return !player->renderer_; });
    // Callbacks may start or clear players.
    std::vector<Ref<GifPlayer>> walked;
    for (const auto& player : all) walked.push_back(player.get());
    for (const Ref<GifPlayer>& player : walked)
      if (player) player->Step(Time::delta);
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

GifPlayer* GifPlayer::Play(std::string file, SpriteRenderer& renderer, const std::string& name,
                           OnProgress onProgress, OnError onError) {
  GifPlayer* player = Find(name);
  if (!player) {
    player = players.all.emplace_back(std::make_unique<GifPlayer>()).get();
    player->name_ = name;
  }
  player->renderer_ = &renderer;
  player->onProgress_ = std::move(onProgress);
  player->onError_ = std::move(onError);
  player->isPlaying_ = true;
  player->time_ = 0;
  if (player->frames_.empty()) {
    player->Load(std::move(file));
  } else {
    player->Show();
  }
  return player;
}

GifPlayer::~GifPlayer() {
  if (loading_) loading_->isUnwanted = true;
}

void GifPlayer::Load(std::string file) {
  if (loading_) loading_->isUnwanted = true;
  loading_ = std::make_shared<Loading>();
  loading_->file = std::move(file);
  const auto decode = [loading = loading_] {
    loading->gif = DecodeGif(loading->file, [&loading](float share) {
      loading->progress = share;
      return !loading->isUnwanted;
    });
  };
  Background::Run(decode, [loading = loading_, self = Ref<GifPlayer>(this)] {
    if (self && self->loading_ == loading) self->Take(*loading);
  });
}

void GifPlayer::Take(Loading& loading) {
  Gif gif = std::move(loading.gif);
  loading_ = nullptr;
  for (const GifFrame& frame : gif.frames) {
    auto sprite = std::make_unique<TextureSprite>();
    const Bitmap& image = frame.image;
    sprite->Own(std::unique_ptr<Texture>(Texture::Make(image.width, image.height, image.rgba.data())));
    length_ += frame.seconds;
    frames_.push_back({std::move(sprite), length_});
  }
  if (gif.error.empty()) return Show();
  isPlaying_ = false;
  onProgress_ = nullptr;
  if (const OnError onError = std::exchange(onError_, nullptr)) return onError(gif.error);
  Log::Warning("GIF \"" + name_ + "\": " + gif.error);
}

void GifPlayer::Stop() {
  isPlaying_ = false;
  time_ = 0;
  Show();
}

void GifPlayer::Show() {
  if (frames_.empty() || !renderer_) return;
  const auto isOver = [this](const Frame& frame) { return frame.end <= time_; };
  renderer_->sprite = std::find_if_not(frames_.begin(), frames_.end() - 1, isOver)->sprite.get();
}

void GifPlayer::Step(float seconds) {
  if (onProgress_) {
    const bool isReady = !frames_.empty();
    const float share = isReady ? 1 : std::min(loading_->progress.load(), 0.99f);
    const OnProgress onProgress = onProgress_;
    if (isReady) onProgress_ = nullptr;
    const Ref<GifPlayer> self = this;
    onProgress(share);
    if (!self) return;
  }
  const float time = time_ + seconds * speed;
  if (!isPlaying_ || frames_.empty() || !renderer_ || !renderer_->IsActive() || !std::isfinite(time)) return;
  time_ = time - std::floor(time / length_) * length_;
  Show();
}
