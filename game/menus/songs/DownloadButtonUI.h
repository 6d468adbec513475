#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

// On the button that fetches a song to be played offline. It is seen while there is something to fetch.
class DownloadButtonUI : public Component {
 public:
  Ref<SceneObject> iconLoading;  // turns while the download runs

  void Refresh(const SongPtr& song);
  void OfferDownload();
  // For an ad. Nothing comes of it, nor of the question, once the asker is gone.
  static void Offer(Component& asker, std::function<void()> download);

  FIELDS(iconLoading)
  ACTIONS(OfferDownload)

 private:
  static void Download(const SongPtr& song);

  SongPtr song_;  // in a list, another one after a while
};
