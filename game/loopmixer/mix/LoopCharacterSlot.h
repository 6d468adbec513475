#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"

class AudioSource;
class BoxCollider;
class Camera;
class LoopCharacter;
class LoopCharacterIcon;
class Material;
class Slider;

// A place on the stage of a loop mix. Somebody stands there always: a singer, or else the one who keeps the
// place (`defaultCharacter`). Its keeper answers to taps, long touches and swipes.
class LoopCharacterSlot : public Component, public HasNeeds {
 public:
  Ref<LoopCharacter> defaultCharacter;
  int index = -1;  // from the left; -1: not counted yet
  Ref<LoopCharacter> character;
  Ref<LoopCharacterIcon> icon;  // that brought the singer
  Ref<SceneObject> gSelected;
  Ref<AudioSource> audioSource;
  bool isMute = false, isSolo = false;
  bool lastMute = false, lastSolo = false;  // to come back to after a highlight
  Ref<BoxCollider> boxCollider2D;
  Vec3 offsetPosition{0, -1.75f, 0};  // of the feet
  int offsetLayer = 0;
  bool isCustomCharacterColor = false;
  Color customCharacterColor;
  Ref<Material> customCharacterDefaultMaterial, customCharacterMaterial;
  Ref<Slider> timeBarSlider;  // until the singer comes in

  void Start() override;
  void Frame() override;
  Routine<> Init();

  // ---- Who stands there ----
  bool IsDefaultCharacter() const;
  void SetCharacter(Ref<LoopCharacter> next);
  void SetDefaultCharacter(Ref<LoopCharacter> keeper);
  void SetDefaultCharacter(bool isGlitch);  // of the two, light and dark
  void ChangeDefaultCharacter(Ref<LoopCharacter> keeper);
  void RemoveCharacter();

  // ---- What is heard ----
  void PlayMusic(int loopIndex, float loopLength);
  void SetMute(bool mute);
  void ToggleMute();
  void ToggleSolo();
  void SetSolo(bool solo) { isSolo = solo; }
  void SaveCurrentState();
  void RestoreLastState();
  void SetHighlight(bool on);

  // ---- Selection: where the next singer goes ----
  void Select();
  void UnSelect();
  bool IsSelected() const;
  void PlayAnimationSelect();
  void OnClick();

  FIELDS(defaultCharacter, index, gSelected, boxCollider2D, offsetPosition, offsetLayer,
         isCustomCharacterColor, customCharacterColor, customCharacterDefaultMaterial,
         customCharacterMaterial)
  NEEDS(InstanceFor<MusicLoopGameController>(*this))
  ACTIONS(OnClick, ToggleMute, ToggleSolo, RemoveCharacter)

 private:
  void LetGo(LoopCharacter& previous);
  void Place(LoopCharacter& next);
  Vec3 Feet() const;
  void ShowTimeBar();
  void HideTimeBar();
  bool IsPointerOnIt() const;
  void EndTouch();
  void Record(int actionType) const;

  // ---- The touch under way ----
  Vec2 touchStart_, touchEnd_;
  float touchTime_ = 0;
  bool isTouching_ = false, longTouchFired_ = false;
};
