#include "game/play/music/RhythmDataConverter.h"

#include <algorithm>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioDecoder.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/storage/Preferences.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/SaveStore.h"

REGISTER(RhythmDataConverter);

namespace {

constexpr char kMapKey[] = "MAP-InUseCharacter";
constexpr char kOwnMap[] = "default-map";
constexpr float kFade = 0.5f;

// Runs on when the menu is gone.
Routine<> LoadPlayScene() {
  const auto load = Scenes::LoadInBackground(LevelController::GetSceneGameName());
  while (load && !load->IsDone()) {
    AlphaLoading::Instance()->ShowCustomLoadingText(std::to_string(int(load->Progress() * 100)) + "%");
    co_await NextFrame();
  }
  AlphaLoading::Instance()->EndLoading(kFade);
}

void GoToPlayScene() { CoroutineFunction::Instance()->StartRoutine(LoadPlayScene()); }

}  // namespace

// ---- The player's music ------------------------------------------------------------------------------

void RhythmDataConverter::StartLoadData(std::string file) { StartRoutine(ConvertRoutine(std::move(file))); }

Routine<> RhythmDataConverter::ConvertRoutine(std::string file) {
  AlphaLoading::Instance()->StartLoading(kFade);
  co_await NextFrame();
  clip_ = AudioClip::FromFile(file);
  if (clip_) {
    auto onsets = std::make_shared<int>(-1);
    Background::Run([onsets, sound = clip_->Data()] { *onsets = CountOnsets(*sound); });
    while (*onsets < 0) co_await NextFrame();
    Log::Info("Onset count " + std::to_string(*onsets));
    AudioManager2::Instance()->PlaySFX("confirmMenu");
    openMapSelect.Invoke();
    AnalyticsService::Instance().GameEvents.DesignEvent("DataConvert:end-load-data", 1);
  }
  AlphaLoading::Instance()->EndLoading(kFade);
}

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
      const float sample = (frame.left + frame.right) / 65536.f;
      energy += sample * sample / kStep;
    }
    float average = 0;
    for (const float earlier : lastSecond) average += earlier / kSecond;
    const bool isLoud = energy > average * kRise + kSilence;
    onsets += isLoud && !wasLoud;
    wasLoud = isLoud;
    lastSecond[i % kSecond] = energy;
  }
  return onsets;
}

// ---- Into the song -----------------------------------------------------------------------------------

void RhythmDataConverter::OnMapChosen() {
  const auto start = Bind([this] {
    StartRoutine(StartGameRoutine());
    AnalyticsService::Instance().GameEvents.DesignEvent("DataConvert:start-game", 1);
  });
  const auto noAd = [] {
    Log::Info("No ads avaiable now");
    ToastManager::Instance()->showToast(TextTranslator::Instance()->GetCurrentLanguageTextByContentDefault(
        "No ads or network is not available, please try again later"));
  };
  AdsManager::ins->ShowRewardedAd(start, noAd);
}

Routine<> RhythmDataConverter::StartGameRoutine() {
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  AlphaLoading::Instance()->StartLoading(kFade);
  co_await Seconds(1);

  LevelController& levels = *LevelController::ins;
  std::string songId = Preferences::GetText(kMapKey, kOwnMap);
  if (songId.empty() || songId == kOwnMap) {
    const SongPtr song = levels.SetRandomSong();
    if (!song) {
      AlphaLoading::Instance()->EndLoading(kFade);
      co_return;
    }
    songId = song->id;
    Preferences::SetText(kMapKey, songId);
  }
  levels.StartGame(GameMode::FreePlay, songId);
  levels.customAudioClip = clip_;
  levels.customAudioSongId = songId;
  levels.isCustomSong = true;

  if (SaveStore::GetPlayGameCount() < GameConfig::TIME_PLAY_GAME_SHOW_CHANGE_SCREEN_ADS) {
    GoToPlayScene();
    co_return;
  }
  AdsManager::ins->ShowAdsAndLoading(
      false,
      [](bool isShown) {
        if (!isShown) GoToPlayScene();
      },
      &GoToPlayScene);
}
