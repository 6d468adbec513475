#pragma once

#include "game/singers/Character.h"

class AudioSource;
class LoopCharacterSlot;
class MusicBattleCharacter;

// What a singer of a loop mix sings: one clip after the other, a loop each.
struct MusicLoopData {
  std::vector<Ref<AudioClip>> musicLoops;
  float timeLoop = 0;  // seconds that the clips are made for; 0: they are played as they are

  AudioClip* ClipOf(int loopIndex) const;
  float PitchFor(float loopLength) const { return timeLoop > 0 ? timeLoop / loopLength : 1; }

  FIELDS(musicLoops, timeLoop)
};

struct AnimationData {
  std::string animationName;
  float time = 0;  // seconds since the loop began

  FIELDS(animationName, time)
};

// A singer of a loop mix: moves as its loop sounds.
class LoopCharacter : public Character {
 public:
  MusicLoopData musicLoop;
  float animationSpeed = 1;
  Ref<LoopCharacterSlot> loopCharacterSlot;
  std::vector<AnimationData> animationDatas;   // in odd loops, and in all if there are no others
  std::vector<AnimationData> animationDatas2;  // in even loops
  Ref<LoopCharacter> swapCharacter;            // who it is in the dark mix
  bool isTurnOnHorror = false;                 // its coming turns the mix dark …
  bool isTurnOffHorror = false;                // … or back
  bool isGlitch = false;                       // belongs to the dark mix
  std::string currentAnimation;
  bool dontDestroy = false;  // stands in the scene, to come again
  Ref<MusicBattleCharacter> musicBattleCharacter;
  bool isRight = true;  // looks to the right
  Ref<SceneObject> effectAttack;
  Vec3 customScale{1, 1, 1};

  void Wake() override;
  void Start() override;
  void Tick(int bpm) override;

  // Each singer has a range of the sprites' orders to itself, so that no limb of one gets between another's.
  void SetSortingOrder(int order) override;
  int GetSortingOrder() const override;

  void PrepareForBattle();  // with numbers of its own, or random ones

  void PlayLoop(AudioSource& source, int loopIndex, float loopLength);
  void SetAnimationSpeed(float speed);
  virtual void SetMute(bool mute);
  void PlayAnimationLoop(int loopIndex);
  void StopAnimationLoop();
  bool StandsInScene() const { return !Object()->IsTemplate() && Object()->Parent(); }

  FIELDS_OF(Character, musicLoop, animationSpeed, animationDatas, animationDatas2, swapCharacter,
            isTurnOnHorror, isTurnOffHorror, isGlitch, musicBattleCharacter, isRight, effectAttack,
            customScale)
  ACTIONS_OF(Character, SetMute)

 private:
  Routine<> Animate(std::vector<AnimationData> animations);

  RoutineHandle<> animationRoutine_;
  int beat_ = 0;
};
