#include "engine/video/VideoSitePlayer.h"

#include "engine/core/Background.h"
#include "engine/core/Log.h"

REGISTER(VideoSitePlayer);

void VideoSitePlayer::Preload(const std::string& address) {
  Log::Warning("no player for videos of sites: " + address);
  Background::Run([] {}, Bind([this] { onLoadError.Invoke(); }));
}
