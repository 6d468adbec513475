#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/ui/ScrollList.h"
#include "game/catalogue/songs/Song.h"

class DownloadButtonUI;
class HighScore;
class Image;
class ImageLoader;
class ListSongController;
class SelectMode;
class TabHeader;
class Text;

// A song in a list: what it is called, how well it was played, and all that can be done with it.
class SongUI : public ScrollCell {
 public:
  Ref<Text> indexTxt, songNameTxt, singerTxt;
  Ref<TabHeader> favoriteStar;   // chosen: it is a favourite
  Ref<SceneObject> unlockGroup;  // what only an unlocked song has
  Ref<SceneObject> iconLock;
  Ref<SceneObject> unlockButton;  // for ads …
  Ref<Text> numAdsRemainText;
  Ref<SceneObject> unlockByCoinObject;  // … or coins
  Ref<Text> numCoinNeedText;
  Ref<Image> mainBackground;
  std::vector<Color> backgroundColor{{}, {}};  // locked, unlocked

  // ---- All of these may be missing ----
  Ref<TabHeader> chosenMark;         // it is the one that the list plays a taste of …
  Ref<SceneObject> btnPreviewMusic;  // … if it has one; this opens the music player with it
  Ref<Image> avatar;                 // the opponent
  Ref<ImageLoader> backgroundImageLoader;
  Ref<SelectMode> selectMode;  // a difficulty of its own
  Ref<DownloadButtonUI> downloadButton;
  Ref<HighScore> highScore;                // else the one on UnlockGroup/Highscore
  Ref<SceneObject> songLeaderboardButton;  // beside it: who did even better
  Ref<SceneObject> gNewIcon;
  Ref<SceneObject> songOption;  // opens the options of an unlocked song
  Ref<Text> weekTxt, difficultyTxt;
  Ref<SceneObject> btnPreviewRecorded;  // to the mixes that the player has kept of a loop song
  Ref<Text> bpmTxt;
  Ref<Image> ratingImage;
  std::vector<Ref<Sprite>> ratingSprites;  // by RatingLevel

  Event<> onClickSong;                     // the player wants to do something with it
  GameMode gameMode = GameMode::FreePlay;  // set before SetInfo
  SongPtr song;
  Ref<ListSongController> listSongController;  // that it stands in, if any

  virtual void SetInfo(const std::string& label, SongPtr newSong, Ref<ListSongController> list = {});
  void RefreshCellView() override;
  void SetChosen(bool chosen);

  void OnBtnPlayClick();  // only chooses it
  void Play() { Play(song); }
  // For whoever was opened from this row: in a window of another size, it may show another song by now.
  void Play(SongPtr wanted);
  void StartPlaySong(const SongPtr& wanted);  // all questions about it are answered
  void viewAdsToUnlock();
  void OnClickUnlockByCoin();
  void DownloadSong();
  void OnClickCustomSongOptionPopup();
  void OnClickPreviewSong();
  void toggleLikeSong();
  void OnClickPreviewRecorded();
  void ShowLeaderBoard();
  // To be played, without coins or ads.
  static bool IsOpen(const Song& song, GameMode mode);
  static bool IsForCoins(const Song& song);
  // Of a song that advertises: it has a page, and nothing to play.
  static void OpenAdSongLink(const Song& song);

  FIELDS(indexTxt, songNameTxt, singerTxt, favoriteStar, unlockGroup, iconLock, unlockButton,
         numAdsRemainText, unlockByCoinObject, numCoinNeedText, mainBackground, backgroundColor, chosenMark,
         btnPreviewMusic, avatar, backgroundImageLoader, selectMode, downloadButton, highScore,
         songLeaderboardButton, gNewIcon, songOption, weekTxt, difficultyTxt, btnPreviewRecorded, bpmTxt,
         ratingImage, ratingSprites, onClickSong)
  ACTIONS(OnBtnPlayClick, Play, viewAdsToUnlock, OnClickUnlockByCoin, DownloadSong,
          OnClickCustomSongOptionPopup, OnClickPreviewSong, toggleLikeSong, OnClickPreviewRecorded,
          ShowLeaderBoard)

 protected:
  // Voices counts in its own way. True when it was the last one to unlock the song.
  virtual bool CountWatchedAd(const Song& wanted);

  void updateSongStatus(bool unlocked, int adsRemaining);

 private:
  void LoadGameScene(const SongPtr& wanted);
  void ShowTexts(const std::string& label);
  void ShowHighScore();
  void ShowBackground();
  void SetRating(int rating);
  GameMode ModeToPlay(const Song& wanted) const;
  DifficultyMode Difficulty() const;

  void PrepareMapThen(SongPtr wanted, std::function<void()> action);
  void UnlockByAds(SongPtr wanted);
  void StartSong(const SongPtr& wanted);
  void RefreshRows();
};
