#pragma once

#include "engine/scene/SceneObject.h"
#include "game/catalogue/songs/Song.h"

class DownloadButtonUI;
class Image;
class InputField;
class SelectMode;
class Text;
class UiRect;

// How one song is to be played this time: whose part, where the notes go, how hard, from when to when, and by
// whom.
class SongOptionPopup : public Component {
 public:
  static inline Ref<SongOptionPopup> ins;

  Ref<SceneObject> container;
  Ref<Text> songNameText;
  // Both singers, in the looks of the chosen one and of the other.
  Ref<Image> character1Enable, character1Disable, character2Enable, character2Disable;
  Ref<SceneObject> noteDirection;  // only where notes can rise
  Ref<SceneObject> noteUpEnable, noteDownEnable;
  Ref<SelectMode> selectMode;
  Ref<InputField> startTime, endTime;  // in seconds
  Ref<SceneObject> botPlayEnable;
  Ref<SceneObject> buttonPlay, buttonPlayByAds;
  Ref<Text> guideText;
  Ref<DownloadButtonUI> downloadButton;  // these two may be missing
  Ref<SceneObject> redownloadButton;
  std::vector<Ref<SceneObject>> forNotes;  // what a mix has no use for …
  Ref<UiRect> frame;                       // … and round all of it
  float height = 1300, heightForMix = 460;

  void Wake() override { ins = this; }

  static bool HasOptions(const Song& song);
  void Show(SongPtr song, GameMode mode);
  void Hide();
  void OnResetAll();

  void OnSelectCharacter1() { SelectSide(false); }
  void OnSelectCharacter2() { SelectSide(true); }
  void OnSelectNoteUp() { SelectDirection(true); }
  void OnSelectNoteDown() { SelectDirection(false); }
  void OnSelectBotPlay() { SelectBotPlay(!botPlaySelected_); }
  void OnStartEndTimeValueChanged() { RefreshPlayButtons(); }

  void Play();
  void PlayWithAds();  // opens all options of the song for good
  void ReDownloadSong();
  void DownloadSong();
  void OpenStoryMode();

  FIELDS(container, songNameText, character1Enable, character1Disable, character2Enable, character2Disable,
         noteDirection, noteUpEnable, noteDownEnable, selectMode, startTime, endTime, botPlayEnable,
         buttonPlay, buttonPlayByAds, guideText, downloadButton, redownloadButton, forNotes, frame, height,
         heightForMix)
  ACTIONS(Hide, OnResetAll, OnSelectCharacter1, OnSelectCharacter2, OnSelectNoteUp, OnSelectNoteDown,
          OnSelectBotPlay, OnStartEndTimeValueChanged, Play, PlayWithAds, ReDownloadSong, DownloadSong,
          OpenStoryMode)

 private:
  void SelectSide(bool rival);
  void SelectDirection(bool up);
  void SelectBotPlay(bool bot);
  bool IsCustom() const;
  void RefreshPlayButtons();
  void ShowRedownloadButton();
  Routine<> FetchAnew(SongPtr song);

  SongPtr currentSong_;
  GameMode currentGameMode_ = GameMode::FreePlay;
  bool swapSelected_ = false, noteUpSelected_ = false, botPlaySelected_ = false;
};
