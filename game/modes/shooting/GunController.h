#pragma once
// What notes are shot with. Its sight follows the finger along the tap line, its barrel leans towards the
// sight, and each shot shows and sounds. Templates are Prefabs/Guns/ID.

#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"
#include "game/modes/shooting/Aim.h"

class AudioSource;
class ParticleSystem;

class GunController : public Component {
 public:
  static constexpr int order = -2;  // the song asks it where it aims

  std::string gunID;
  std::string title;
  Ref<SceneObject> gunSightTrans;
  Ref<SceneObject> gunTrans;  // the barrel, pointing up
  Ref<ParticleSystem> gunShotEff;
  Ref<AudioSource> audioSource;
  float sightRestX = 0;  // where the sight begins
  Vec3 gunRestPosition;  // of the barrel
  float shotSeconds = 0.1f;
  float recoil = 0.1f;  // how far the barrel jumps back

  void Wake() override;
  void Start() override;
  void Frame() override;

  void SetGunPosXConfig(float least, float most) { range_ = {least, most}; }
  void AimAt(float x);
  void MoveRest(float ratio);  // up or down, with the size of the screen
  static bool IsFingerDown();  // anywhere but on a button

  void PlayShotEff() { PlayShot(false); }
  void PlayShotEffLoop() { PlayShot(true); }  // for as long as a note is held
  void StopShotEffLoop();
  bool IsLooping() const { return isLooping_; }

  FIELDS(gunID, title, gunSightTrans, gunTrans, gunShotEff, audioSource, sightRestX, gunRestPosition,
         shotSeconds, recoil)

 private:
  void PlayShot(bool isLoop);
  void PlayEffects();
  void BeAtRest();

  Aim::Range range_;
  int finger_ = -1;
  float dragStartX_ = 0, sightStartX_ = 0;  // on the screen, and in the world
  float loudness_ = 1;                      // of a shot, when all is at full volume
  TweenHandle shot_;
  bool isLooping_ = false;
};
