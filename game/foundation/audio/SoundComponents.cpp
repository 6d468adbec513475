// Components with which scenes and templates sound by themselves.

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioClip.h"
#include "engine/ui/Control.h"
#include "game/basis/CoroutineFunction.h"
#include "game/foundation/audio/AudioManager2.h"

// Plays its clips when the object appears; those longer than ten seconds as music.
class PlaySoundOnEnable : public Component {
 public:
  std::vector<Ref<AudioClip>> listAudioClip;
  float timeDelay = 0;

  void Enable() override {
    if (timeDelay > 0) {
      StartRoutine(CoroutineUtil::WaitThenInvoke(timeDelay, [this] { Play(); }));
    } else {
      Play();
    }
  }

  FIELDS(listAudioClip, timeDelay)

 private:
  void Play() {
    for (const Ref<AudioClip>& clip : listAudioClip) {
      if (clip && clip->Length() > 10) {
        AudioManager2::Instance()->PlayBGMusic(clip, true);
      } else {
        AudioManager2::Instance()->PlaySFX(clip);
      }
    }
  }
};
REGISTER_FOR_PACKS(PlaySoundOnEnable);

class PlaySoundOnDisable : public Component {
 public:
  std::vector<Ref<AudioClip>> listAudioClip;

  void Disable() override {
    for (const Ref<AudioClip>& clip : listAudioClip) AudioManager2::Instance()->PlaySFX(clip);
  }

  FIELDS(listAudioClip)
};
REGISTER_FOR_PACKS(PlaySoundOnDisable);

// The names are those of the sounds.
NAMED_ENUM(ButtonSoundType, se_bt, se_bt_ok, se_bt_cancel)

// Lets the control on its object sound when it is tapped. It stands before it, since a tap may switch it off.
class ButtonSound : public Component, public ClickHandler {
 public:
  ButtonSoundType buttonType = ButtonSoundType::se_bt;

  void PointerClick(const Pointer&) override {
    const auto* control = Get<Control>();
    if (control && control->IsInteractable()) AudioManager2::Instance()->PlaySFX(NameOf(buttonType));
  }

  FIELDS(buttonType)
};
REGISTER_FOR_PACKS(ButtonSound);
