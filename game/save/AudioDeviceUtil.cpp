/*
 * Tells whether sound goes out over Bluetooth, for calls or for music.
 */
#include "game/save/AudioDeviceUtil.h"

#include "engine/audio/Audio.h"

bool AudioDeviceUtil::IsBluetoothOutput() {
  const AudioOutputKind kind = Audio::Output().kind;
  return kind == AudioOutputKind::BluetoothCalls || kind == AudioOutputKind::BluetoothMusic;
}
