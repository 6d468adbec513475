// What a difficulty means for this song, and where lanes and rows of arrows stand.

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "game/ads/AdsManager.h"
#include "game/basis/ByDifficulty.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/AudioDeviceUtil.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"

// ---- Difficulty and timing ---------------------------------------------------------------------------

void GameController::LoadConfig() {
  LoadTapAreaPositionConfig();
  clock.baseBoxSpeed = GameConfig::DEFAULT_BOX_SPEED;
  LoadNoteTimeDelayConfig();
}

// The delay is looked up by the kind of output, and bluetooth is named only while latency
// adjustment is on. In a running game the notes are laid out again, since their delay has just
// changed.
void GameController::LoadNoteTimeDelayConfig() {
  std::string output;
  if (GameConfig::ADJUST_LATENCY_ENABLE >= 1) {
    const bool isBluetooth = AudioDeviceUtil::IsBluetoothOutput();
    DebugLog::Log("isConnectedBluetooth : " + ToText(isBluetooth));
    if (isBluetooth) output = "bluetooth";
  }
  timeNoteDelay = SettingController::GetTimeNoteDelay(output);
  if (isGameStarted) RelayoutNotes();
}

float GameController::GetSongSpeedFactor() const {
  const SongPtr song = musicController->currentSong;
  // Without a song the factor is 1, which leaves the speed as it is.
  return song ? song->GetSpeedMultiple(LevelController::ins->gameDifficultMode) : 1;
}

float GameController::GetStartSpeed() const {
  const LevelData* chart = musicController->levelData.Get();
  const float speed = (clock.baseBoxSpeed + (chart ? chart->offsetSpeed : 0)) * GetSongSpeedFactor() *
                      BoostEffectState::GetSpeedMultiplier();
  // minSpeed is a multiple of baseBoxSpeed, and 0 or less means no lower bound. With a base of 10,
  // an offset of 2 and both factors 1 the speed is 12; a minSpeed of 1.5 raises it to 15. The
  // bound comes last, so neither song nor boost can take the speed below it.
  const float minimum = mapData->mapDataConfigV2.GetCurrentConfig().minSpeed;
  return minimum > 0 ? std::max(speed, minimum * clock.baseBoxSpeed) : speed;
}

// The offset in GetStartSpeed comes from musicController->levelData, not from the chart passed in,
// so the two must be the same chart for the order to fit the speed.
void GameController::PrepareNoteSortingOrder(LevelData& chart) {
  chart.CalculateOffsetSortingOrderForEachNote(GetStartSpeed());
}

void GameController::ApplyDifficultyConfig(DifficultyMode difficulty) {
  run.health.hpBonusByLongNoteRatio = GameConfig::HP_BONUS_BY_LONG_NOTE_RATIO;
  const MapDataConfig& config = mapData->mapDataConfig;
  const auto choose = [difficulty](float easy, float normal, float hard, float hell) {
    return ByDifficulty(difficulty, easy, normal, hard, hell);
  };
  run.health.bfDamageReceivedRatio =
      choose(config.bfDamageReceivedRatioEasy, config.bfDamageReceivedRatioNormal,
             config.bfDamageReceivedRatioHard, config.bfDamageReceivedRatioHell);
  notes.minTimeBetweenTwoNote = choose(config.minTimeBetweenTwoNoteEasy, config.minTimeBetweenTwoNoteNormal,
                                       config.minTimeBetweenTwoNoteHard, config.minTimeBetweenTwoNoteHell);
  notes.minTimeBetweenTwoSpecialNote =
      choose(config.minTimeBetweenTwoSpecialNoteEasy, config.minTimeBetweenTwoSpecialNoteNormal,
             config.minTimeBetweenTwoSpecialNoteHard, config.minTimeBetweenTwoSpecialNoteHell);
  run.health.maxHealth =
      choose(config.maxHealthEasy, config.maxHealthNormal, config.maxHealthHard, config.maxHealthHell);
  ResetHpReduceWhenMissNote(difficulty);
  ResetHPReduceWhenPressWrongNote(difficulty);
  mapData->mapDataConfigV2.GetCurrentConfig().ApplyTo(*mapData);
}

// ---- Rows of arrows ----------------------------------------------------------------------------------

void GameController::LoadTapAreaPositionConfig() {
  // The first row's height depends on settings, banner and camera size, while the second's is a
  // constant.
  notes.first.tapAreaPositionY = CalculateTapAreaPositionY();
  notes.second.tapAreaPositionY = GameConfig::PERFECT_LINE_POS_Y;
}

float GameController::CalculateTapAreaPositionY() {
  // With notes that go upwards, neither the player's setting nor the banner counts.
  if (IsHasNoteDownToUp()) return GameConfig::LINE_POS_Y;
  const int setting = SettingController::TapAreaPositionSetting;
  const float size = camera.defaultMainCameraSize;
  if (setting == 3 && SettingController::HasCustomTapAreaPosition()) {
    // Where it was put on the screen, but above the score, and in the half that is pressed.
    constexpr float kScore = 1.15f, kArrow = 0.8f;
    // Turns pixels into world height: 0 is the bottom edge, -size, and the full height is +size.
    // With a size of 5, 192 of 1920 pixels give (0.2 - 1) * 5 = -4, which is raised to 1.15 - 5 =
    // -3.85. The upper bound is applied last, so it wins if a small camera makes the two cross.
    const float y = (2 * SettingController::CustomTapAreaPosition() / float(Screen::Height()) - 1) * size;
    return std::min(std::max(y, kScore - size), -kArrow) / RowRatio();
  }
  const float y = SettingController::TapAreaPosition();
  if (setting != 0 || !AdsManager::ins || !AdsManager::ins->IsBannerDisplayed()) return y;
  // The banner's share of the safe height. At 0.1 and a size of 5 its upper edge lies at 0.1 * 10
  // - 5 = -4; the offset is added to that, and the row is only ever raised by it, never lowered.
  const float banner = AdsManager::ins->GetBannerHeight() / Screen::SafeArea().height;
  return std::max(y, (banner * size * 2 - size + GameConfig::LINE_POS_Y_OFFSET_LOW) / RowRatio());
}

void GameController::RefreshTapAreaPosition() {
  notes.first.tapAreaPositionY = CalculateTapAreaPositionY();
  UpdateTapAreaPosition(0);
  KeepCompanionInSight();  // the health bar makes room for a low row
}

void GameController::SetPerfectAreaFromTapArea() { notes.perfectArea = notes.first.tTapArea; }

void GameController::ResetTapAreaLayer() {
  for (const Ref<SceneObject>& row : {notes.first.tTapArea, notes.second.tTapArea})
    if (row) CommonUtil::SetLayerRecursively(row.Get(), "Default");
}
