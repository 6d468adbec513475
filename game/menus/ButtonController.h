#pragma once

#include <string>

#include "engine/scene/Component.h"

class AudioClip;

// What a button does beyond its click: sounds, vibrates, blinks first, opens a link.
class ButtonController : public Component {
 public:
  static inline bool isOneBlinking = false;

  // The link: this one, or better that of a GameConfig field, or best that of a remote value.
  std::string url, gameConfigNameUrl, remoteConfigNameUrl;
  bool isBlinking = false;  // before it acts; one button at a time
  float timeBlink = 0.1f, totalTimeBlink = 0.5f, delayTimeBlink = 0.25f;
  Ref<SceneObject> blinkTransform;  // its children blink; none: those of the button
  bool isVibrate = false;
  std::string soundName = "clickText";
  Ref<AudioClip> sound;  // instead
  Event<> onClickEvent;

  void Start() override;
  void OnClicked();
  // For calls from content: as if tapped, and then once more.
  void Click();
  void DoAction();  // without the rest

  FIELDS(url, gameConfigNameUrl, remoteConfigNameUrl, isBlinking, timeBlink, totalTimeBlink, delayTimeBlink,
         blinkTransform, isVibrate, soundName, sound, onClickEvent)
  ACTIONS(OnClicked, Click)
};
