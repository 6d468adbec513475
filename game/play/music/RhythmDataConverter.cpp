/*
 * Opens a sound file the player brings, counts its onsets in the background and then asks for a
 * choice of stage. Once that is made, an ad is asked for, and StartGame enters the chosen or a
 * random song with the clip in its options. The clip is kept in clip_ between these steps, so the
 * file has to be loaded before the choice. The onset count goes to the log and doesn't touch the
 * chart.
 */
#include "game/play/music/RhythmDataConverter.h"

#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioDecoder.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/storage/Preferences.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/scene/SceneController.h"

REGISTER(RhythmDataConverter);

namespace {

constexpr char kMapKey[] = "MAP-InUseCharacter";
constexpr char kOwnMap[] = "default-map";
constexpr float kFade = 0.5f;

}  // namespace

// ---- The player's music ------------------------------------------------------------------------------

void RhythmDataConverter::StartLoadData(std::string file) { StartRoutine(ConvertRoutine(std::move(file))); }

Routine<> RhythmDataConverter::ConvertRoutine(std::string file) {
  AlphaLoading::Instance()->StartLoading(kFade);
  co_await NextFrame();
  clip_ = AudioClip::FromFile(file);
  if (clip_) {
    // -1 means not counted yet, as a count is 0 or more.
    auto onsets = std::make_shared<int>(-1);
    Background::Run([onsets, sound = clip_->Data()] { *onsets = CountOnsets(*sound); });
    while (*onsets < 0) co_await NextFrame();
    Log::Info("Onset count " + std::to_string(*onsets));
    AudioManager2::Instance()->PlaySFX("confirmMenu");
    openMapSelect.Invoke();
    AnalyticsService::Instance().GameEvents.DesignEvent("DataConvert:end-load-data", 1);
  }
  // Reached after a failed file too, so the overlay goes away, but no choice is opened.
  AlphaLoading::Instance()->EndLoading(kFade);
}

// Measures the energy of short blocks and counts those that rise clearly above the average of
// about the last second. At 44100 frames a second, that would be 43 blocks of 1024 frames.
int CountOnsets(const AudioData& sound) {
  constexpr int kStep = 1024, kSecond = kFrameRate / kStep;
  constexpr float kRise = 1.5f, kSilence = 1e-5f;
  if (sound.IsSilent()) return 0;
  AudioDecoder decoder(sound);
  std::vector<AudioFrame> frames(kStep);
  std::vector<float> lastSecond(kSecond);
  int onsets = 0;
  bool wasLoud = false;
  for (int64_t i = 0; i * kStep < sound.Frames(); ++i) {
    decoder.Read(frames.data(), kStep);
    float energy = 0;
    for (const AudioFrame& frame : frames) {
      // The mean of both channels, scaled from 16 bits to between -1 and 1: 16384 on both sides
      // gives 0.5.
      const float sample = (frame.left + frame.right) / 65536.f;
      energy += sample * sample / kStep;
    }
    float average = 0;
    for (const float earlier : lastSecond) average += earlier / kSecond;
    // After an average of 0.01 a block needs more than 0.01501. The small constant keeps faint
    // noise after silence from counting.
    const bool isLoud = energy > average * kRise + kSilence;
    // Only the change from quiet to loud counts, so a sound that stays loud over several blocks is
    // one onset.
    onsets += isLoud && !wasLoud;
    wasLoud = isLoud;
    // Stored after the comparison, so that a block isn't measured against itself. It takes the
    // place of the oldest one.
    lastSecond[i % kSecond] = energy;
  }
  return onsets;
}

// ---- Into the song -----------------------------------------------------------------------------------

void RhythmDataConverter::OnMapChosen() {
  AdsManager::AskForReward(Bind([this] { StartGame(); }));
}

void RhythmDataConverter::StartGame() {
  AnalyticsService::Instance().GameEvents.DesignEvent("DataConvert:start-game", 1);
  LevelController& levels = *LevelController::ins;
  const std::string chosen = Preferences::GetText(kMapKey, kOwnMap);
  const bool isAny = chosen.empty() || chosen == kOwnMap;
  // An empty or default choice draws a song at random; otherwise the stored id must be in the
  // list, or nothing starts.
  const SongPtr song = isAny ? levels.SetRandomSong() : SongLists::Find(levels.listAllSongs, chosen);
  auto* scene = Scenes::FindFirst<SceneController>();
  if (!song || !scene) return Log::Error("there is no song to play the music to: " + chosen);
  // Written once a song and a scene are found, so a song drawn at random is stored as the choice
  // too.
  Preferences::SetText(kMapKey, song->id);
  EnterGame(*scene, {.song = song, .options = {.customAudioClip = clip_, .isCustomSong = true}});
}
