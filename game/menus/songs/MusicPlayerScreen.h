/*
 * Declares a music player that code reaches through a static reference and the interface through
 * the handlers listed in ACTIONS. Play takes the song to be heard, the buttons pause, skip,
 * shuffle or repeat, and the slider reports its position in seconds.
 */
#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class AudioSource;
class Image;
class Slider;
// A declaration is enough here, since a shared_ptr may name an incomplete type.
class Song;
class Text;

// Slides in over the song lists and plays previews of their songs, one after the other.
class MusicPlayerScreen : public Component {
 public:
  static inline Ref<MusicPlayerScreen> ins;

  Ref<SceneObject> container;
  Ref<AudioSource> audioSource;
  Ref<SceneObject> btnPlay, btnPause;  // one of them shows
  Ref<Image> btnRandomImage, btnRepaeatImage;
  Ref<Text> repeatTypeTxt, songNameTxt, songTimeTxt;
  Ref<Slider> songPlayProgress;
  // A default only, as it is listed in FIELDS with the widgets.
  Color offColor{0.5f, 0.5f, 0.5f, 1};

  void OnClickButtonShow();
  void Play(std::shared_ptr<Song> song);
  bool IsPlaying() const;
  void ChangeVolume(float volume);

  void OnClickButtonPlay();
  void OnClickButtonPause();
  // Whoever calls this decides about the ad through the argument.
  void OnClickButtonNext(bool showAd);
  void OnClickButtonPrevious();
  void OnClickButtonRandomMusic();
  void OnClickButtonRepeatMusic();
  void OnClickButtonHide();
  void OnSongProgressChanged(float seconds);
  void Hide();

  FIELDS(container, audioSource, btnPlay, btnPause, btnRandomImage, btnRepaeatImage, repeatTypeTxt,
         songNameTxt, songTimeTxt, songPlayProgress, offColor)
  ACTIONS(OnClickButtonShow, OnClickButtonPlay, OnClickButtonPause, OnClickButtonNext, OnClickButtonPrevious,
          OnClickButtonRandomMusic, OnClickButtonRepeatMusic, OnClickButtonHide, OnSongProgressChanged, Hide)
};
