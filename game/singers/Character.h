#pragma once
// Somebody on the stage: idles or dances to the beat, sings the notes of their side, and shows how they feel.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Tween.h"
#include "engine/scene/Component.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/play/music/ITickable.h"

class AnimationClip;
class AnimationGraph;
class Animator;
class AudioClip;
class LevelData;
class Material;
class Sprite;
class SpriteRenderer;
class TextAsset;
class VeskColor;
struct BoxBaseData;
struct SoundFontData;

// The part that a character plays on the stage.
NAMED_ENUM(CharacterRole, Boyfriend, Opponent, Girlfriend)

// An animation index is a lane, 0 to 3, or 4 to 7 for another version of it.
class Character : public Component, public ITickable {
 public:
  // ---- Animation ----
  Ref<Animator> animator;
  Ref<AnimationClip> idleClip;
  std::vector<Ref<AnimationClip>> singLongClip;
  float idleSpeedScale = 1;
  int danceEveryNumBeats = 2;
  float singDuration = 4;  // in steps
  std::string idleSuffix;
  std::string animComboName = "Hey";
  Ref<Material> materialMiss;
  Ref<Material> materialNormal;
  Color colorChangeWhenMiss{85 / 255.f, 40 / 255.f, 193 / 255.f, 1};

  // ---- Health bar: by how this side is doing ----
  Ref<Sprite> icon, iconDie, iconFull;
  std::vector<Ref<Sprite>> iconAnimated, iconDieAnimated, iconFullAnimated;
  bool isCustomHealthBarColor = false;
  Color healthBarColor;

  // ---- Place ----
  Ref<SceneObject> footTranform;
  Ref<SceneObject> focusCameraTranform;
  float offsetShowCam = 1;
  float focusScale = 1;
  float characterSelectionScale = 1;
  bool isBoyfriendPrefab = false;  // drawn to look to the left
  bool hasShadow = true;           // may sing notes at the same time as copies of itself
  Ref<VeskColor> color;

  // ---- What it sings ----
  std::string tag;
  std::vector<std::string> tags;
  Ref<AudioClip> SoundFontClip;
  Ref<TextAsset> SoundFontTextAsset;
  int soundFontSampleRate = 48000;
  bool forceVoice = false;

  // ---- Now ----
  bool isSwapCharacter = false;  // mirrored: left and right change places
  int idleBeatInterval = 2;
  float idleSpeed = 1;
  float lastBpm = 0;
  Ref<SpriteRenderer> spriteRenderer;                // the main one …
  std::vector<Ref<SpriteRenderer>> spriteRenderers;  // … and all
  bool isPlayingAnimation = false;                   // a named one, which nothing interrupts
  bool isHolding = false;
  float holdTimer = 0;
  float holdInterval = 0;
  int holdDirection = 0;
  bool danced = false;
  bool danceIdle = false;  // dances in place of idling
  std::string curAnim;
  SelectedCharacter characterResource;  // what the player has chosen, if it is that
  std::shared_ptr<SoundFontData> soundFontData;

  void Wake() override;
  void Frame() override;
  void Disable() override;

  // ---- To the beat ----
  void Tick(int bpm) override;
  virtual void Idle(int bpm);
  virtual void UpdateIdleSpeed(float bpm);
  float SingTime() const;  // of a pose, in seconds
  float CurrentStepCrochet() const;

  // ---- Singing ----
  virtual void Sing(int animIndex);
  virtual void SingLongStart(int animIndex);  // until it sings, misses or ends
  virtual void SingLongEnd(int animIndex);
  virtual void MissNote(int animIndex);
  void RandomAction();

  // ---- Animations by name ----
  virtual void SetTrigger(const std::string& trigger);
  virtual bool HasParameter(const std::string& parameter) const;
  virtual bool HasAnimation(const std::string& animation) const;
  virtual void PlayAnimationByName(std::string animation);  // once; it can't be interrupted
  void PlayAnimation(Ref<AnimationClip> clip);
  void ChangeAnimator(Ref<AnimationGraph> controller);

  // ---- Voice ----
  bool HasVoiceData() const { return SoundFontClip && SoundFontTextAsset; }
  bool IsVoiceEnabled() const;
  void InitSoundFont(Ref<LevelData> voiceChart, bool force);
  void Sing(const BoxBaseData& note);

  // ---- Place ----
  int MapDirection(int animIndex) const;  // as it must play it
  void SetSwapDirection(CharacterRole role);
  Vec3 GetFootPosition() const;
  virtual void SetPosition(const Character& other);  // foot on foot
  virtual void SetPosition(Vec3 foot);
  void SetFootTransform(Ref<SceneObject> anchor);
  Ref<SceneObject> GetFocusTransform() const { return focusCameraTranform; }
  void SetFocusTransform(Ref<SceneObject> point) { focusCameraTranform = point; }
  float GetFocusScale() const { return focusCameraTranform ? focusScale : 1; }
  virtual Vec3 GetCenterPosition() const;
  Vec3 GetTopPosition() const;
  virtual Vec3 GetBottomPosition() const;
  virtual Vec3 GetLeftPosition() const;
  virtual Vec3 GetRightPosition() const;
  void ResetSpritePosition();
  void ResetScale(bool flip);

  // ---- Look ----
  virtual void SetColor(Color tint);
  virtual void SetColor(Ref<VeskColor> tint);  // in its own time
  virtual void SetAlpha(float alpha);
  virtual float GetAlpha() const;
  void SetMaterial(Ref<Material> material);  // none: the plain look
  void SetMissMaterial(Ref<Material> material) { materialMiss = material; }
  void ChangeColorWhenMiss(Color tint) { colorChangeWhenMiss = tint; }
  virtual void SetSortingOrder(int order);
  virtual int GetSortingOrder() const;
  void LoadSpriteRenderer();
  Ref<Sprite> GetSprite();
  void PrepareCharacterIcon();  // missing icons take the place of one another

  // After it was made: what must come from elsewhere.
  virtual Routine<> LoadCharacterResource();

  // "gf", "dad" or a number, as chart events say it; anything else is the player's.
  static CharacterRole GetCharacterType(const std::string& text);
  static std::string GetCharacterName(const std::string& text);

  FIELDS(animator, idleClip, singLongClip, idleSpeedScale, danceEveryNumBeats, singDuration, idleSuffix,
         animComboName, materialMiss, materialNormal, colorChangeWhenMiss, icon, iconDie, iconFull,
         iconAnimated, iconDieAnimated, iconFullAnimated, isCustomHealthBarColor, healthBarColor,
         footTranform, focusCameraTranform, offsetShowCam, focusScale, characterSelectionScale,
         isBoyfriendPrefab, hasShadow, color, tag, tags, SoundFontClip, SoundFontTextAsset,
         soundFontSampleRate, forceVoice, isSwapCharacter, idleBeatInterval, spriteRenderer, spriteRenderers,
         danceIdle, characterResource)
  ACTIONS(Idle, Sing, SingLongStart, SingLongEnd, MissNote, SetTrigger, PlayAnimationByName, PlayAnimation,
          SetAlpha, SetColor, SetMaterial, SetMissMaterial, SetSortingOrder, SetFocusTransform,
          ChangeAnimator)

 protected:
  bool IsIdleBeat(int beat);                          // does it idle anew on this one?
  static bool IsIdleState(const std::string& state);  // of the animator
  void ResetHoldTriggers();
  static Ref<Material> MissMaterial(Color tint);

  TweenHandle end_;  // of the named animation

 private:
  int LowestSortingOrder() const;
};
