#pragma once
// A medley: at set times of one long song its stage gives way to the next one, which was loaded meanwhile.
// The song's own stage stays as a shell, and is told who sings.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class AlphaLoading;

struct TimingMap {
  float time = 0;  // of the song
  std::string mapId;
  Ref<SceneObject> map;  // once loaded
  bool isMissing = false;

  FIELDS(time, mapId)
};

class AllModLoader : public Component {
 public:
  std::vector<TimingMap> listMapId;
  int mapPoolSize = 5;  // loaded ahead, with the current one
  bool isLoadMapDone = false;
  int currentIndex = 0;
  bool isSwitching = false;

  void Enable() override;
  void Frame() override;
  void Disable() override;

  void SetCurrentMap();
  TimingMap* GetCurrentMap();
  TimingMap* GetNextMap();  // none after the last

  FIELDS(listMapId, mapPoolSize)

 private:
  Routine<> LoadMaps(bool showsProgress);
  Routine<> SwitchMap();
  void ShowStageAgain();

  Ref<SceneObject> shown_;
  Ref<AlphaLoading> shade_;  // over the stage while it isn't ready
};
