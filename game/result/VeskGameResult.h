#pragma once

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class AudioClip;
class BannerAds;
class CoinAnimationController;
class CoinRewardInfo;
class NumberRunning;
class ScrollView;
class SongUI;
class Text;

// The panel after a song: won or lost, the score, how well each note was hit, the coins, and the ways on.
class VeskGameResult : public Component {
 public:
  Ref<Text> txtResult;  // written line by line
  Ref<Text> txtScore;
  Ref<Text> txtSongName;
  bool isShown = false;  // all lines are there
  Ref<SceneObject> btnHome, btnNext, btnUnlockAndNext, btnReplay, btnUnlockAndReplay, btnUnlockByCoinAndNext;
  Ref<SceneObject> btnReplayPractice;    // may be missing
  Ref<SceneObject> gReplayLit;           // on btnReplay where nothing leads on; may be missing
  Ref<Text> txtNumAdsRemainCurrentSong;  // "x2"
  Ref<Text> txtNumAdsRemainNextSong;
  Ref<Text> txtNumCoinNeedNextSong;
  Ref<SceneObject> gNewHighScore;
  Ref<SceneObject> gSumOfRun;  // beside the score, where earlier songs count, too; may be missing

  // ---- All of these may be missing ----
  Ref<Text> gameResultText;
  Ref<CoinRewardInfo> coinRewardInfo;
  Ref<CoinAnimationController> coinAnimationController;
  Ref<NumberRunning> accuracyNumberRunning;
  Ref<SceneObject> buttonLeaderboard, buttonLeaderboardPP;
  Ref<SceneObject> groupLose, groupWin;
  Ref<SceneObject> groupPerfect, groupExcellent, groupGreat, groupGood, groupPoor;
  Ref<SceneObject> groupPractice;  // in place of a badge
  Ref<AudioClip> bgmNormal, bgmPerfect, bgmPoor;
  Ref<ScrollView> container;  // for songs to play next, each made from the first of these or its mode's own
  Ref<SongUI> songPrefab, landscapeSongPrefab, shootingSongPrefab;
  Ref<BannerAds> banner;  // for another game, by the song's week

  void Start() override;
  void Enable() override;

  // ---- Buttons ----
  void OnClickBtnHome();
  virtual void OnClickBtnNext();
  virtual void OnClickBtnReplay();
  void OnClickBtnReplayPractice();
  virtual void OnClickBtnUnlockAndNext();
  void OnClickButtonUnlockByCoinAndNext();
  void OnClickBtnUnlockAndReplay();
  void ShowSongLeaderboard();

  FIELDS(txtResult, txtScore, txtSongName, btnHome, btnNext, btnUnlockAndNext, btnReplay, btnUnlockAndReplay,
         btnUnlockByCoinAndNext, btnReplayPractice, gReplayLit, txtNumAdsRemainCurrentSong,
         txtNumAdsRemainNextSong, txtNumCoinNeedNextSong, gNewHighScore, gSumOfRun, gameResultText,
         coinRewardInfo, coinAnimationController, accuracyNumberRunning, buttonLeaderboard,
         buttonLeaderboardPP, groupLose, groupWin, groupPerfect, groupExcellent, groupGreat, groupGood,
         groupPoor, groupPractice, bgmNormal, bgmPerfect, bgmPoor, container, songPrefab, landscapeSongPrefab,
         shootingSongPrefab, banner)
  ACTIONS(OnClickBtnHome, OnClickBtnNext, OnClickBtnReplay, OnClickBtnReplayPractice, OnClickBtnUnlockAndNext,
          OnClickButtonUnlockByCoinAndNext, OnClickBtnUnlockAndReplay, ShowSongLeaderboard)

 protected:
  virtual void SetupButtons();
  virtual Routine<> ShowResultCor();
  void ShowResultMood();
  void ShowCoins();
  void ShowRecommendedSongs(SongPtr song);
  void UnlockNextSongByCoin();
  void UnlockNextSongByAds();
  void UnlockCurrentSongByAds();

 private:
  void AskForReview();
  void PostStoryScore();
  void SetupBoards();
  void ShowScore();
  void OnAccuracyCountDone();
  void WatchAdFor(SongPtr song, std::function<void()> play);
};
