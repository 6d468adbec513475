/*
 * Brings a song's play up, takes it down again and carries it over a change of audio device. Wake
 * makes the controller known, then Start finds the current song and hands it to initGame, which
 * sets up the run, the settings and the cameras before it starts the loading routine. Listeners
 * are added last and removed in Destroy. When the audio output changes, play halts, rolls back and
 * counts down again once the player has confirmed.
 */
#include "game/play/song/GameController.h"

#include "engine/app/DebugConsole.h"
#include "engine/audio/Audio.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/graphics/DrawAhead.h"
#include "engine/services/Analytics.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/Skills.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/dialog/Dialog.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/BannerArea.h"
#include "game/hud/GameUI.h"
#include "game/online/PlayCounts.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameContainerController.h"
#include "game/save/SaveStore.h"
#include "game/stage/TutorialController.h"

REGISTER(GameController);

// These are static and so outlive any one controller; a reset has to put them back by hand.
static OnReset reset([] {
  GameController::notDie = GameController::debugChangeCharacter = false;
  GameController::debugCharacterIndex = 0;
});

// Null also while the controller exists but has no mapData yet, so callers have to check the
// result.
GameController* GameController::RunningSong() {
  auto* song =
      GameStatic::ins ? dynamic_cast<GameController*>(GameStatic::ins->gameController.Get()) : nullptr;
  return song && song->mapData ? song : nullptr;
}

void GameController::Wake() {
  SceneController::Wake();
  THIS = this;
  // Destroy leaves this hook in place, so it tests its reference before it reads touches.
  Dialog::isHeld = [game = Ref(this)] { return game && !game->touches.canTouchedNote; };
  if (SaveStore::isDebugMode) DebugConsole::Register("dst", "Debug Skip Time", this, &DebugSkipTimeStatic);
  LogLoadTime("Time loaded scene game");
}

void GameController::Start() {
  if (GameConfig::AUTO_PLAY) {
    const Vec3 place = bottom1Transform->LocalPosition();
    const float line = isNoteDownToUp ? GameConfig::PERFECT_LINE_POS_Y : -2.85f;
    bottom1Transform->SetLocalPosition({place.x, line, place.z});
    // Read after the move above, since the exit is the world position that results from the new
    // local one.
    notes.Side(isNoteDownToUp).exit = bottom1Transform->Position().y;
  }
  const SongPtr song = LevelController::ins ? LevelController::ins->GetCurrentSong() : nullptr;
  if (!song) {
    Log::Error("there is no song to play");
    // Leaves before anything that needs a song, such as the loading routine and the listeners, is
    // set up.
    return GoToHome();
  }
  DataTransaction::Instance()->songScore = 0;  // of this play nothing counts yet
  UnloadUnusedMapAssets();
  AudioManager2::Instance()->StopBGM();  // before the talk's may begin
  initGame(song);
  gameUI->UpdateScoreInfo();
  Analytics::Design(StatisticsName());
  BindLaneKeys();
  if (BannerArea::ins)
    bannerListener_ = BannerArea::ins->onSizeChanged.Add([this] { RefreshTapAreaPosition(); });
  audioListener_ = Audio::OnOutputChanged().Add([this] { OnAudioOutputChanged(); });
  if (AdsManager::ins && AdsManager::ins->IsBannerNoRefreshInGameEnable()) AdsManager::SetBanner(true);
}

void GameController::Destroy() {
  // Tweens and listeners that refer to this object have to go with it, or they would call into a
  // destroyed controller.
  Tweens::Kill(Self());
  if (musicController) musicController->Dispose();
  if (BannerArea::ins) BannerArea::ins->onSizeChanged.Remove(bannerListener_);
  Audio::OnOutputChanged().Remove(audioListener_);
  // The time scale is global: a changed value would carry over into the next scene.
  Time::scale = 1;
}

std::string GameController::StatisticsName() const {
  // Needs a LevelController; Start calls this only after it got a song from one.
  const LevelController& level = *LevelController::ins;
  return NameOf(level.gameMode) + "_song_index_" + std::to_string(level.currentSongId);
}

void GameController::LogLoadTime(const std::string& what) const {
  if (!LevelController::ins) return;
  DebugLog::Log(what + " : " + ToText(float(Time::real) - LevelController::ins->timeStartLoadGame));
}

// ---- A new song --------------------------------------------------------------------------------------

void GameController::BeginRun(const Song& song) {
  SetPlayRecord(CreatePlayRecord(song));
  // A bot play stays a bot play even with AUTO_PLAY on, because it is asked first.
  run.playedBy = LevelController::ins->isBotPlay ? PlayedBy::Bot
                 : GameConfig::AUTO_PLAY         ? PlayedBy::Skill
                                                 : PlayedBy::Player;
  songID = song.id;
  isDataSwap = song.isDataSwap;
  GetPool("", false);
  GetPool("", true);
  camera.TakeDrawnSizes();
}

void GameController::initGame(SongPtr song) {
  // Has to come before the rest, as it sets the songID that is compared and counted below.
  BeginRun(*song);
  isCustomSong = !LevelController::ins->IsWholeSong();
  DataTransaction::Instance()->hasCustomSong = isCustomSong;
  LoadConfig();
  FitCamerasToScreen();  // first, so that pictures are drawn for the size that they will have
  DrawAhead::place = {mapCamera, background};
  loadingRoutine_ = StartRoutine(LoadGameRoutine(song));
  if (songID == Song::TutorialId && LevelController::ins->gameMode == GameMode::StoryMode)
    Object()->GetOrAdd<TutorialController>();
  // Inside a GameContainerController the play was already counted by its BeginSong, and would
  // count twice.
  if (!Object()->GetInParents<GameContainerController>()) PlayCounts::CountTimePlaySong(songID);
}

PlayRecordPtr GameController::CreatePlayRecord(const Song& song) {
  return std::make_shared<PlayRecord>(song.id, song.week, song.weekId,
                                      LevelController::ins->gameDifficultMode);
}

// ---- The sound goes to another device ----------------------------------------------------------------

void GameController::OnAudioOutputChanged() {
  LoadNoteTimeDelayConfig();  // each output has its own
  // The new delay is loaded in any case, but only a song that plays or counts down has to be
  // interrupted.
  if (!isPlaying() && !countDownRoutine.IsRunning()) return;
  // OnAudioChangeConfirmed goes on only from PREPARING, so the state has to be set before the
  // popup, or the direct call without one, can lead there.
  Halt(GameState::PREPARING);
  musicController->PauseMusic();
  RollBackPlay();
  CommonPopup* popup = CommonPopup::ins();
  if (!popup) return OnAudioChangeConfirmed();
  popup->Show("", Translated("You have just changed audio device output, please wait a moment to continue"),
              {{Translated("OK"), Bind([this] { OnAudioChangeConfirmed(); })}}, false);
}

void GameController::OnAudioChangeConfirmed() {
  if (CommonPopup* popup = CommonPopup::ins()) popup->Hide();
  // The state may have changed while the popup was open, so all is checked again; if something
  // isn't ready, the popup closes and no countdown begins here.
  if (!isPreparing() || !animations.isDone || !musicController->CanStartGame()) return;
  isGameStarted = true;
  BeginCountDown(false);
}
