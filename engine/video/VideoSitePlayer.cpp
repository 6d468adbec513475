/*
 * Hands its calls on to the VideoPlayer of the same object, which the first Preload finds or adds
 * and whose events it passes on; before that, Play, Pause and Seek do nothing.
 */
#include "engine/video/VideoSitePlayer.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Background.h"
#include "engine/scene/SceneObject.h"
#include "engine/video/VideoPlayer.h"

REGISTER_FOR_PACKS(VideoSitePlayer);

void VideoSitePlayer::Preload(const std::string& address) {
  // Listeners are added just once, or each further Preload would multiply the events.
  if (!player_) {
    player_ = Object()->GetOrAdd<VideoPlayer>();
    player_->onPrepared.Add(Bind([this] { onReady.Invoke(); }));
    player_->onError.Add(Bind([this](const std::string&) { onLoadError.Invoke(); }));
    player_->onSeekCompleted.Add(Bind([this] { onSeekCompleted.Invoke(); }));
  }
  player_->clip = nullptr;
  player_->address = address;
  // Prepare would return without an event here, so onReady is sent through an empty job, after
  // this call.
  if (player_->IsPrepared()) return Background::Run([] {}, Bind([this] { onReady.Invoke(); }));
  player_->Prepare();
}

void VideoSitePlayer::Play() {
  if (player_) player_->Play();
}

void VideoSitePlayer::Pause() {
  if (player_) player_->Pause();
}

void VideoSitePlayer::Seek(float seconds) {
  if (player_) player_->SetTime(seconds);
}
