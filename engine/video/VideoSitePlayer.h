#pragma once
// Plays a video by its address: a file of the web, or one that is here. The VideoPlayer of its object has the
// picture, the time and the length. The pages of video sites are no videos: they fail to load, and whoever
// asked for one goes on without.

#include <string>

#include "engine/scene/Component.h"

class VideoPlayer;

class VideoSitePlayer : public Component {
 public:
  Event<> onReady;
  Event<> onLoadError;
  Event<> onSeekCompleted;

  // Then comes onReady or onLoadError, in a later frame.
  void Preload(const std::string& address);
  void Play();
  void Pause();
  void Seek(float seconds);

  FIELDS(onReady, onLoadError, onSeekCompleted)

 private:
  Ref<VideoPlayer> player_;
};
