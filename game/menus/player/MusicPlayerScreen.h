#pragma once

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/Tween.h"
#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class AudioClip;
class AudioSource;
class Image;
class Slider;
class Text;

// Slides in over the menus and plays tastes of their songs, one after the other. It plays on out of sight.
class MusicPlayerScreen : public Component {
 public:
  static inline Ref<MusicPlayerScreen> ins;

  enum Repeat : int { PLAY_REPEAT_NONE, PLAY_REPEAT_ONE, PLAY_REPEAT_ALL };

  Ref<SceneObject> container;
  Ref<AudioSource> audioSource;
  Ref<SceneObject> btnPlay, btnPause;  // one of them shows
  Ref<Image> btnRandomImage, btnRepaeatImage;
  Ref<Text> repeatTypeTxt, songNameTxt, songTimeTxt;
  Ref<Slider> songPlayProgress;
  Color offColor{0.5f, 0.5f, 0.5f, 1};
  SongPtr currentSong;

  void Wake() override { ins = this; }
  void Start() override;
  void FixedStep() override;
  void Destroy() override;

  void Play(SongPtr song);
  bool IsPlaying() const { return isPlaying_; }
  void ChangeVolume(float volume);

  void OnClickButtonShow();
  void OnClickButtonHide();  // only out of sight
  void Hide();               // it is over, and the menu's music comes back
  void OnClickButtonPlay();
  void OnClickButtonPause();
  void OnClickButtonNext(bool showAd);
  void OnClickButtonPrevious();
  void OnClickButtonRandomMusic();
  void OnClickButtonRepeatMusic();
  void OnSongProgressChanged(float seconds);  // the player drags

  FIELDS(container, audioSource, btnPlay, btnPause, btnRandomImage, btnRepaeatImage, repeatTypeTxt,
         songNameTxt, songTimeTxt, songPlayProgress, offColor)
  ACTIONS(OnClickButtonShow, OnClickButtonPlay, OnClickButtonPause, OnClickButtonNext, OnClickButtonPrevious,
          OnClickButtonRandomMusic, OnClickButtonRepeatMusic, OnClickButtonHide, OnSongProgressChanged, Hide)

 private:
  SongList PlayList() const;
  SongPtr Neighbour(int step) const;  // none: there is no other
  SongPtr AnyOther() const;
  Routine<> Load(std::string url);
  void GiveUp();
  static void GiveBackMusic();
  void Forget();
  void SetPlaying(bool playing);
  void ShowModes();
  void ShowTime(float seconds);
  void EndTrack();
  void SlideTo(bool isShown);

  bool isPlaying_ = false;
  TweenHandle slide_;
  RoutineHandle<> loadRoutine_;
  int volumeListener_ = 0;
};
