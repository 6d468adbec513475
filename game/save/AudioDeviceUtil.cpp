#include "game/save/AudioDeviceUtil.h"

#include <algorithm>

#include "engine/audio/Audio.h"

bool AudioDeviceUtil::IsBluetoothOutput() {
  return std::ranges::any_of(Audio::Outputs(), [](const AudioOutput& output) {
    return output.kind == AudioOutputKind::BluetoothCalls || output.kind == AudioOutputKind::BluetoothMusic;
  });
}
