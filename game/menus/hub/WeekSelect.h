#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class BPMTick;
class BannerAds;
class Character;
class HighScore;
class SelectMode;
class Text;

// How a week looks: the template weekselect/ID, or weekselect/Default.
class WeekSelectItem : public Component {
 public:
  std::vector<Ref<Text>> listTrack;  // shows as many as there are songs
  Ref<Character> character;

  FIELDS(listTrack, character)
};

// The story: one week at a time, to be started or unlocked. LevelController::currentWeek is the one that
// shows.
class WeekSelect : public Component {
 public:
  static inline Ref<WeekSelect> ins;

  Ref<Text> title, listTitle;  // of the screen, and of the list of all weeks
  Ref<HighScore> highScore;
  std::vector<Ref<Text>> listTracks;  // of the item that shows
  Ref<Text> currentWeek;              // its title
  Ref<Text> tryWeekText;
  Ref<Text> lockText;  // how a locked week opens
  Ref<SceneObject> gNextWeek, gPrevWeek;
  Ref<SceneObject> gLockWeek, gStartGame;  // one of them shows
  Ref<BannerAds> bannerAds;
  Ref<SceneObject> tWeekItemHolder;
  Ref<BPMTick> bPMTick;
  Ref<SelectMode> selectMode;
  Ref<SceneObject> btnDownloadWeek;
  Ref<WeekSelectItem> currentItem, defaultItem;

  void Wake() override { ins = this; }
  void Start() override;
  void Enable() override { Refresh(); }
  void Destroy() override;

  void NextWeek();
  void PrevWeek();
  void SelectWeek(int week);
  void Refresh();
  void DownloadWeekData();

  FIELDS(title, listTitle, highScore, currentWeek, tryWeekText, lockText, gNextWeek, gPrevWeek, gLockWeek,
         gStartGame, bannerAds, tWeekItemHolder, bPMTick, selectMode, btnDownloadWeek, currentItem,
         defaultItem)
  ACTIONS(NextWeek, PrevWeek, SelectWeek, Refresh, DownloadWeekData)

 private:
  bool ShowWeek();  // false: there is nothing to show
  bool ShowBanner();
  void ShowOtherGame(bool isShown);
  void ShowItem(const std::string& weekId);
  void ShowTracks(const SongList& songs);
  void ShowHowItOpens();
  void ShowDownloadButton(const std::string& weekId);
  void OnSongDataChanged();
  Routine<> DownloadWeek();

  std::string shownWeekId_;
  int songDataListener_ = 0;
};
