/*
 * Switches the parts of the song screen on and off as a song goes through its intro, count-in,
 * play, pause, game over and result, and fills in the score line. Nearly all of it reads or drives
 * the current GameController, while buttons and other classes call in from outside.
 * StartAnimation() and EndAnimation() belong together, as do the pause and its resume or exit,
 * because the second undoes what the first has hidden, moved or stopped. Waiting steps, such as
 * the count-in and the way out, run as coroutines.
 */
#include "game/hud/GameUI.h"

#include "engine/animation/Animator.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/video/VideoPlayer.h"
#include "game/ads/AdsManager.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/hud/bars/FpsCounter.h"
#include "game/hud/bars/HealthBar.h"
#include "game/hud/bars/MusicTimeBar.h"
#include "game/hud/over/GameOverController.h"
#include "game/hud/over/ReplayGame.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/IntroData.h"
#include "game/stage/maps/MapData.h"

REGISTER(GameUI);

namespace {

// Needs a living GameController. Code that may run without one, such as ShowScore() from Wake(),
// tests THIS first.
GameController& Game() { return *GameController::THIS; }

void Show(const Ref<SceneObject>& object, bool shown) {
  if (object) object->SetActive(shown);
}

bool IsLesson() {
  const LevelController* level = LevelController::ins.Get();
  const SongPtr song = level ? level->GetCurrentSong() : nullptr;
  return song && song->id == Song::TutorialId && level->gameMode == GameMode::StoryMode;
}

}  // namespace

void GameUI::Wake() { ApplyHudVisibility(); }

// ---- What shows when ---------------------------------------------------------------------------------

void GameUI::ApplyHudVisibility() {
  for (const Ref<SceneObject>& object : listStartGame) {
    if (!object) continue;
    // The time bar and the health bar each follow a setting of their own; other objects in the
    // list are shown regardless.
    const bool isHidden = (object->Get<MusicTimeBar>() && !SettingController::IsShowSongLengthStatus()) ||
                          (object->Get<HealthBar>() && !SettingController::IsShowHUD);
    object->SetActive(!isHidden);
  }
  if (SaveStore::isFirstTutorialPlay) Show(buttonPause, false);
  ShowScore(true);
}

void GameUI::ShowScore(bool shown) {
  // In a game for two the score line stays hidden, whatever the caller asks for.
  const bool isForTwo = GameController::THIS && Game().isTwoVeskerMode;
  if (textInfo) textInfo->Object()->SetActive(shown && SettingController::IsShowHUD && !isForTwo);
}

void GameUI::HideHud() {
  for (const Ref<SceneObject>& object : listStartGame) Show(object, false);
  ShowScore(false);
  Show(Game().notes.first.tTapArea, false);
  Show(Game().notes.second.tTapArea, false);
}

void GameUI::StartAnimation() {
  Show(gButtonSkip, true);
  Show(gButtonSkipTutorial, false);  // one button to skip at a time
  HideHud();
  const Ref<MapData> map = Game().mapData;
  // The video is parked far off rather than switched off, and EndAnimation() brings it back.
  if (map && map->videoPlayer) map->videoPlayer->Object()->SetPosition({999, 999, 999});
}

void GameUI::EndAnimation() {
  constexpr float kBelowScreen = -10;
  HideSkipButton();
  // Takes the place of the skip button hidden just above, but only in the story mode's tutorial
  // song, and not once that is over.
  Show(gButtonSkipTutorial, IsLesson() && !Game().IsOver());
  ApplyHudVisibility();
  for (const Ref<SceneObject>& row : {Game().notes.first.tTapArea, Game().notes.second.tTapArea}) {
    // A row that is already showing keeps its place. One that was hidden starts below the screen,
    // so that UpdateTapAreaPosition() can bring it from there to its place.
    if (!row || row->IsActiveSelf()) continue;
    const Vec3 place = row->LocalPosition();
    row->SetLocalPosition({place.x, kBelowScreen, place.z});
    row->SetActive(true);
  }
  Game().UpdateTapAreaPosition(0.5f);
  const Ref<MapData> map = Game().mapData;
  if (map && map->videoPlayer) map->ResetVideoPlayerPositionToDefault();
  AdsManager::SetBanner(false);
}

void GameUI::HideSkipButton() { Show(gButtonSkip, false); }

void GameUI::ApplySetting() {
  // During the intro the HUD has to stay hidden, so a changed setting waits for EndAnimation().
  if (Game().animations.isDone) ApplyHudVisibility();  // else it comes back when they are over
  if (FpsCounter::ins) FpsCounter::ins->ShowFPS(SettingController::IsShowFPSStatus());
  MusicPlayer& music = *Game().musicController->musicPlayer;
  music.SetVolume(false, 1);
  music.SetVolume(true, 1);
}

// ---- Score line --------------------------------------------------------------------------------------

void GameUI::UpdateScoreInfo() {
  const LevelController& level = *LevelController::ins;
  const char* song = "{3} | {4} | Speed:x{5:0.#}";
  // The order decides: a bot's run is labelled as such even in practice mode, and both leave out
  // score, misses, accuracy and rating.
  if (Game().run.playedBy == PlayedBy::Bot) return ShowScoreInfo(std::string("BOT PLAY\n") + song);
  if (level.IsPracticeMode()) return ShowScoreInfo(std::string("PRACTICE MODE\n") + song);
  ShowScoreInfo(std::string(song) + "{6}Score:{0} | Misses:{1} | Accuracy:{2}% | Rating:{7}");
  // Put in front after the pattern is filled in, as ShowScoreInfo() replaces the whole text. It
  // also returns early without a label, hence the test here.
  if (textInfo && Game().run.playedBy == PlayedBy::Skill)
    textInfo->text = "<color=#00ff00>" + Translated("AUTO PLAY") + "</color>\n" + textInfo->text;
}

void GameUI::ShowScoreInfo(const std::string& english) {
  if (!textInfo) return;
  const LevelController& level = *LevelController::ins;
  const SongPtr song = level.GetCurrentSong();
  // Marks are matched as plain text, so a pattern has to spell them exactly as here, including the
  // format in {5:0.#}. Only the first occurrence of each is replaced, and a mark that the pattern
  // lacks is passed over.
  const std::pair<const char*, std::string> facts[] = {
      {"{0}", TextUtil::FormatThousands(level.currentScore + Game().run.score)},
      {"{1}", std::to_string(Game().run.hits.missCount)},
      {"{2}", ToText(Game().GetAccuracy())},
      {"{3}", song ? SingerName(*song) : ""},
      {"{4}", song ? song->songName : ""},
      {"{5:0.#}", UpToDecimals(Game().GetSpeedRate(), 1)},
      {"{6}", level.gameMode == GameMode::FreePlayLandscape ? " | " : "\n"},
      {"{7}", Translated(Game().GetRatingFC())}};
  // Translated with the marks still in it, so that the key stays the same whatever the numbers
  // are.
  std::string text = Translated(english);
  for (const auto& [mark, fact] : facts)
    if (const size_t at = text.find(mark); at != std::string::npos)
      text.replace(at, std::string_view(mark).size(), fact);
  textInfo->text = text;
}

// ---- Count-in ----------------------------------------------------------------------------------------

void GameUI::StartGameCount(float untilMusic) {
  // Two counts at once would both drive the same introData.
  countDownRoutine.Stop();
  countDownRoutine = StartRoutine(CountDownRoutine(untilMusic));
}

void GameUI::StopGameCount() {
  // The object is hidden here because a stopped routine never reaches its own last line.
  if (countDownRoutine.IsRunning() && introData) introData->Object()->SetActive(false);
  countDownRoutine.Stop();
}

// On the beat, so that the music comes in with "Go". It won't wait for a slow one, which leaves out its first steps.
Routine<> GameUI::CountDownRoutine(float untilMusic) {
  constexpr int kGo = 4;
  constexpr float kTooLate = -0.1f;
  const float beat = Game().musicController->timePerBeat;
  TakeCountIn();
  if (!introData) co_return;
  // A fixed point in time, from which each step works out its wait anew, so late frames don't add
  // up.
  const double go = Time::now + untilMusic;
  for (int step = 1; step <= kGo; ++step) {
    // With a beat of 0.5 and 1.5 seconds until the music, the steps come at 0, 0.5, 1 and 1.5.
    // With only 1 second, step 1 would be due at -0.5 and is skipped, and step 2 comes at once.
    const float wait = float(go - (kGo - step) * beat - Time::now);
    if (wait < kTooLate) continue;
    co_await Seconds(wait);
    introData->Show(step, beat);
  }
  // "Go" stays for one beat before it is hidden.
  co_await Seconds(beat);
  introData->Object()->SetActive(false);
}

// That of the stage, or else the usual one.
void GameUI::TakeCountIn() {
  const Ref<MapData> map = Game().mapData;
  introData = gStartGameCountDown ? gStartGameCountDown->Get<IntroData>() : nullptr;
  if (map && map->introAsset) {
    // The copy replaces the template in the map's field, so the next count-in on this stage finds
    // it and makes no second one.
    if (map->introAsset->Object()->IsTemplate())
      map->introAsset = Instantiate(map->introAsset, map->Object());
    introData = map->introAsset;
  }
  if (!introData) return;
  introData->Object()->SetActive(true);
  introData->Show(0, 0);
  // The usual count-in keeps the place and scale it has; only the stage's own is set up below.
  // Past this line map can't be null.
  if (introData != (map ? map->introAsset : nullptr)) return;
  introData->Object()->SetPosition({});
  // Undoes the scale of the stage that it hangs under: on a stage scaled by 2 it gets half its
  // originScale.
  introData->Object()->SetLocalScale(introData->originScale / map->Object()->LocalScale().x);
}

// ---- Pause -------------------------------------------------------------------------------------------

void GameUI::OnPauseButtonClick(Ref<SceneObject> pauseScreen) {
  pauseScreen->SetActive(true);
  Game().PauseGame();
  AdsManager::SetBanner(true);
  // Stops whatever runs on scaled time. Both ways out of the pause have to set the scale again.
  Time::scale = 0;
}

// Whoever turns away from the window finds the song paused, also when it only begins, or goes on, meanwhile.
void GameUI::Frame() { PauseWhileAway(); }
void GameUI::Away(bool /*isAway*/) { PauseWhileAway(); }

void GameUI::PauseWhileAway() {
  if (!AppOpenAdsManager::Instance()->IsPlayerAway() || !buttonPause || !GameController::THIS) return;
  // OnPauseButtonClick() needs the pause screen as an argument, so this goes through the button.
  // The running countdown counts as well, or a song could begin while nobody is there.
  if (Game().isPlaying() || Game().countDownRoutine.IsRunning()) buttonPause->Get<Button>()->Click();
}

void GameUI::OnPauseScreenPlayButtonClick(Ref<SceneObject> pauseScreen) {
  // Back to the song's own speed, which need not be 1. The game itself goes on only in the
  // callback of ShowBetween().
  Time::scale = Game().gameSpeed;
  pauseScreen->SetActive(false);
  AudioManager2::Instance()->StopBGM();
  AdsManager::ShowBetween(true, Bind([] { Game().ResumeGame(); }));
  AdsManager::SetBanner(false);
}

void GameUI::OnPauseScreenExitButtonClick() {
  // The pause has left the scale at 0, and gameSpeed has no meaning outside a song.
  Time::scale = 1;
  Game().GoToHome();
  BoostEffectState::Reset();
}

// ---- Game over and revival ---------------------------------------------------------------------------

void GameUI::ShowGameOverScreen(Ref<Animator> custom) {
  // Without a game over screen the revival popup takes its part, and nothing here is hidden.
  if (!gGameOver) return Game().CheckAndShowRevivalPopup();
  auto* screen = gGameOver->Get<GameOverController>();
  const Ref<Character> player = Game().mapData->myPlayer;
  // A custom animator takes over the screen's animation. Otherwise the screen is told where the
  // player's character stands.
  if (custom) {
    screen->animator = custom;
    custom->Object()->SetActive(true);
  } else if (player) {
    screen->charPosStart = player->Object()->Position();
  }
  HideSkipButton();
  Show(gReplayAutoScreen, false);
  Show(gReplayScreen, false);
  Show(gGameOver, true);
  // The score line is spared even when it is in the list, so the result of the run can still be
  // read.
  for (const Ref<SceneObject>& object : listStartGame)
    if (!textInfo || object != textInfo->Object()) Show(object, false);
}

void GameUI::ShowReplayScreen() {
  const bool isPractice = LevelController::ins->IsPracticeMode();
  const bool isFree = !isPractice && ReplayGame::IsFree();
  // The ad screen comes only if all of this holds; in practice mode, with a free replay or with no
  // ad ready, it is the plain one.
  const bool hasAd = !isPractice && !isFree && GameConfig::REPLAY_DIALOG_TYPE == 0 && gReplayAutoScreen &&
                     AdsManager::ins && AdsManager::ins->IsRewardedInterstitialAdReady();
  Show(hasAd ? gReplayAutoScreen : gReplayScreen, true);
  if (isFree) SaveStore::isReplayScreenShown = true;  // the screen has looked at it
}

void GameUI::ShowAdsRewardToRevival() {
  const auto endLoading = [] { AlphaLoading::Instance()->EndLoading(0.5f); };
  // The failure closes neither replay screen, so the player can still choose there after the
  // message.
  const auto fail = [endLoading] {
    CommonPopup::ins()->Show(Translated("Error"),
                             Translated("No ads or network is not available, please try again later"),
                             {{Translated("OK"), [] { CommonPopup::ins()->Hide(); }}}, true);
    endLoading();
  };
  if (!AdsManager::ins) return fail();
  // Each of the three handlers has to end the loading overlay; the one for the reward does so
  // within OnRevivalAdRewarded().
  AdsManager::ins->ShowRewardedAd(Bind([this] { OnRevivalAdRewarded(); }), fail, Bind([endLoading] {
                                    Game().gameOver();
                                    endLoading();
                                  }));
}

void GameUI::OnRevivalAdRewarded() {
  Show(gReplayAutoScreen, false);
  Show(gReplayScreen, false);
  Game().Revival(false);
  AlphaLoading::Instance()->EndLoading(0.5f);
  AudioManager2::Instance()->StopBGM();
}

void GameUI::OnRevivalAdSkipped() { Game().gameOver(); }

void GameUI::OnBtnReplayClick() { StartRoutine(LeaveRoutine(true)); }
void GameUI::OnBtnHomeClick() { StartRoutine(LeaveRoutine(false)); }

Routine<> GameUI::LeaveRoutine(bool replay) {
  AudioManager2::Instance()->StopBGM();
  AudioManager2::Instance()->PlaySFX("gameOverEnd");
  if (auto* screen = gGameOver ? gGameOver->Get<GameOverController>() : nullptr; screen && screen->animator)
    screen->animator->SetTrigger("Confirm");
  // Loading is started before the wait, so that it can use the time of the animation; the level
  // itself is changed only afterwards.
  if (replay) Game().StartLoadNextLevel();
  co_await Seconds(GameConfig::ANIM_TIME);
  replay ? Game().ReplayLevel() : Game().GoToHome();
}

// ---- Result and week ---------------------------------------------------------------------------------

void GameUI::ShowResultScreen() {
  Show(gGameResult, true);
  HideSkipButton();
  // Takes the tap rows away too, unlike ShowGameOverScreen(), which hides only the listed objects.
  HideHud();
}

void GameUI::ShowWeekClearScreen() {
  Show(gWeekClear, true);
  Show(gGameResult, false);
  // Nothing waits for this ad: the week screen is already up, so the callback is empty.
  AdsManager::ShowBetween(false, [] {});
}
