#pragma once
// Plays videos of a video site by their address. Computers have no such player: here every video fails to
// load, and whoever asked for one goes on without.

#include <string>

#include "engine/scene/Component.h"

class VideoSitePlayer : public Component {
 public:
  Event<> onReady;
  Event<> onLoadError;
  Event<> onSeekCompleted;

  // Then comes onReady or onLoadError, in a later frame.
  virtual void Preload(const std::string& address);
  virtual void Play() {}
  virtual void Pause() {}
  virtual void Seek(float /*seconds*/) {}

  FIELDS(onReady, onLoadError, onSeekCompleted)
};
