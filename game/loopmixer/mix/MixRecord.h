#pragma once
// What a player did in a loop mix, action by action: to be played back, kept, and handed on as a short text.

#include <string>
#include <vector>

#include "engine/core/Fields.h"

// On a slot with an icon: OnClick, ToggleMute and ToggleSolo. The others are about the whole mix.
NAMED_ENUM(LoopGameActionType, OnClick, ToggleMute, ToggleSolo, Finish, OnHorror, RestartAll)

struct LoopGameActionTrackingData {
  LoopGameActionType actionType = LoopGameActionType::OnClick;
  float time = 0;  // seconds since the recording began
  int slotIndex = -1;
  int characterIndex = -1;  // of the icon
  bool isPlay = false;      // was played back; not stored

  FIELDS(actionType, time, slotIndex, characterIndex)
};

using MixActions = std::vector<LoopGameActionTrackingData>;

struct LoopGameActionTrackingDataWrapper {
  std::string songId;
  MixActions actionTrackingDatas;

  FIELDS(songId, actionTrackingDatas)
};

// A mix on its way from an upright screen to a wide one, or back.
struct TurningMix {
  MixActions stage;  // what brings its singers back
  int loopIndex = 0;
  bool isRecording = false;
  MixActions recorded;  // until now …
  float seconds = 0;    // … in so long, with the rest of the loop: it goes on with the next one
  bool isSaved = false;
};

namespace MixRecord {

float RoundedTime(float seconds);  // to hundredths
// The text that players share: JSON with short names, without blanks.
std::string CompressActionTrackingData(const std::string& songId, MixActions actions);
// Anything may come from a clipboard. False, and nothing in `mix`, for what is no mix.
bool DecompressActionTrackingData(std::string text, LoopGameActionTrackingDataWrapper& mix);
// Can it be played in a mix with so many slots and icons?
bool IsPlayable(const LoopGameActionTrackingData& action, int slots, int icons);

}  // namespace MixRecord
