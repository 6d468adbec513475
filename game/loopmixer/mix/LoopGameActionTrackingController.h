#pragma once

#include "engine/scene/Component.h"
#include "game/loopmixer/mix/MixRecord.h"

// Records what the player does in a loop mix, and plays it back by doing the same again.
class LoopGameActionTrackingController : public Component {
 public:
  static inline Ref<LoopGameActionTrackingController> instance;
  static LoopGameActionTrackingController* Instance();  // of the current mix

  bool isTracking = false, isReplaying = false;
  bool isPreviewingRecorded = false;  // also after its end, until the player leaves it
  float currentTime = 0, maxTime = 0;
  int replayIndex = 0;
  MixActions actions;
  bool isSaved = false;  // they are in the list

  static bool IsRecordActionTrackingEnable();
  static bool HasRecordedData(const LoopGameActionTrackingDataWrapper* mix);  // of the current song

  void Init();
  void Frame() override;

  // ---- Recording ----
  void StartTracking();
  void AddActionTrackingData(LoopGameActionType type, int slotIndex, int characterIndex);
  void StopTracking();
  bool CanStopTracking() const;

  // ---- Playing back ----
  void StartReplaying();
  void StopReplaying();
  void PlayAction(LoopGameActionTrackingData& action);
  // Those who were there from the beginning come one by one, but sing together.
  bool IsOpening() const {
    return isReplaying && replayIndex < int(actions.size()) && actions[replayIndex].time <= 0;
  }

  // ---- Keeping and sharing ----
  bool SaveRecordedAction(const std::string& songId);
  void ShareRecordedAction(const std::string& songId) { ShareRecordedAction(songId, actions); }
  static void ShareRecordedAction(const std::string& songId, const MixActions& actions);
};
