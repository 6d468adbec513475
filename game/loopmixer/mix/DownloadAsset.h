#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

// Fetches one template out of a bundle from the web.
class DownloadAsset : public Component {
 public:
  bool isDownloaded = true;  // what ships with the game is
  std::string url;           // of the bundle
  std::string id;            // of the template in it
  Event<> onDownloaded, onFailed, onStartDownload;
  bool isShowFullLoading = false;

  void Download();
  virtual void OnDownloaded(Ref<SceneObject> loaded);
  void OnFailed();

  FIELDS(isDownloaded, url, id, onDownloaded, onFailed, onStartDownload, isShowFullLoading)
  ACTIONS(Download)

 private:
  Routine<> Load();

  RoutineHandle<> loading_;
};
