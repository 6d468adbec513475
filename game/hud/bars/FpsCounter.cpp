/*
 * Rewrites one text whenever the refresh interval has passed, and leaves it alone in between or
 * while hidden. Debug mode adds memory and the song that was current at the start.
 */
#include "game/hud/bars/FpsCounter.h"

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/services/Device.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"

REGISTER(FpsCounter);

void FpsCounter::Start() {
  ShowFPS(SettingController::IsShowFPSStatus());
  if (SaveStore::isDebugMode && LevelController::ins) debugSong = LevelController::ins->GetCurrentSong();
}

void FpsCounter::ShowFPS(bool on) {
  isShown = on;
  _fpsText->Object()->SetActive(on);
}

void FpsCounter::Frame() {
  // Measured in real time, so that Time::scale has no say in it.
  if (!isShown || Time::real <= nextRefreshTime_) return;
  nextRefreshTime_ = Time::real + _hudRefreshRate;
  const bool hasLines = LevelController::ins && LevelController::ins->IsPCMode();
  // The rate comes from the latest frame alone, not from an average: 0.02 s gives about 50.
  std::string text = "v" + GameConfig::GAME_VERSION_STR + (hasLines ? "\nFPS: " : " FPS: ") +
                     std::to_string(TruncToInt(1 / Time::realDelta));
  if (SaveStore::isDebugMode) {
    const auto megabytes = [](int64_t bytes) { return std::to_string(bytes / 1048576) + "MB"; };
    text += "\nAvaiableMem: " + megabytes(MemoryAvailable()) + "\nUseMem: " + megabytes(MemoryInUse());
    if (debugSong) {
      const std::string address = debugSong->AssetUrl();
      const size_t host = address.find(".com/");
      // Keeps what follows the host, 5 being the length of ".com/"; an address without it is shown
      // whole.
      text += "\n" + debugSong->songName + "\n" +
              (host == std::string::npos ? address : address.substr(host + 5));
    }
  }
  _fpsText->text = text;
}
