/*
 * Moves a gun's sight with the finger and plays its shots. Frame turns the drag into a place, and
 * AimAt sets sight and barrel from it. A shot is one tween sequence on the sight's scale and the
 * barrel's position, held in shot_; BeAtRest kills it and puts both back, so shots never pile up.
 */
#include "game/modes/shooting/GunController.h"

#include <algorithm>

#include "engine/audio/AudioSource.h"
#include "engine/input/Input.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/platform/Window.h"
#include "engine/ui/Pointer.h"
#include "game/save/SettingController.h"

REGISTER(GunController);

namespace {

// The others may do as they like.
const Touch* FirstTouch() {
  for (const Touch& touch : Input::Touches())
    if (!UiPointer::IsOnUi(touch.finger)) return &touch;
  return nullptr;
}

}  // namespace

// Must be read before the first shot, as PlayEffects overwrites the volume. From 0.8 at half
// volume each shot gets 0.4, rather than half of the one before.
void GunController::Wake() { loudness_ = audioSource->volume; }

void GunController::Start() {
  gunTrans->SetLocalPosition(gunRestPosition);
  AimAt(sightRestX);
}

// ---- Aiming ------------------------------------------------------------------------------------------

bool GunController::IsFingerDown() {
  const Touch* touch = FirstTouch();
  return touch && !touch->IsOver();
}

// The sight goes as far as the finger does, wherever that began.
void GunController::Frame() {
  const Touch* touch = FirstTouch();
  if (!touch || touch->IsOver()) {
    finger_ = -1;
    return;
  }
  // A new drag starts from where the sight is now, so it does not jump when a finger lands
  // elsewhere or another takes over.
  if (touch->phase == TouchPhase::Began || touch->finger != finger_) {
    finger_ = touch->finger;
    dragStartX_ = touch->position.x;
    sightStartX_ = gunSightTrans->LocalPosition().x;
  }
  // The way is measured from the start of the drag, not from the last frame. A finger that went
  // past the range must come back as far before the sight moves again.
  AimAt(Aim::AfterDrag(sightStartX_, touch->position.x - dragStartX_, float(Screen::Width()), range_));
}

void GunController::AimAt(float x) {
  x = std::clamp(x, range_.least, range_.most);
  gunSightTrans->SetLocalPosition({x, gunSightTrans->LocalPosition().y, 0});
  gunTrans->SetLocalAngles({0, 0, Aim::Lean(x, range_)});
}

// ---- Shots -------------------------------------------------------------------------------------------

void GunController::PlayShot(bool isLoop) {
  PlayEffects();
  // Ends a shot still running, which would otherwise pull at the same sight and barrel as the new
  // one.
  BeAtRest();
  isLooping_ = isLoop;
  const float half = shotSeconds / 2;
  // The recoil is turned with the barrel, so a leaning gun jumps back along its own lean.
  const Vec3 back = gunRestPosition - Vec3(gunTrans->ToWorld().ApplyVector({0, recoil}));
  Sequence shot;
  shot.Target(Self());
  shot.Append(Tweens::Scale(gunSightTrans.Get(), 1.6f, half))
      .Join(Tweens::LocalMove(gunTrans.Get(), back, half))
      .Append(Tweens::Scale(gunSightTrans.Get(), 1, half))
      .Join(Tweens::LocalMove(gunTrans.Get(), gunRestPosition, half));
  // The first round's effects were played at the top, so this call at the end of each round sounds
  // the next one.
  if (isLoop) shot.Call([this] { PlayEffects(); }).Repeat(-1);
  shot_ = shot.Start();
}

void GunController::PlayEffects() {
  for (ParticleSystem* effect : gunShotEff->Object()->GetAllInChildren<ParticleSystem>()) effect->Play();
  if (!SettingController::IsGunSFXOn) return;
  audioSource->volume = loudness_ * SettingController::CurrentVolume;
  audioSource->SetTime(0);
  audioSource->Play();
}

// A single shot ends by itself.
void GunController::StopShotEffLoop() {
  if (std::exchange(isLooping_, false)) BeAtRest();
}

void GunController::MoveRest(float ratio) {
  gunRestPosition.y *= ratio;
  isLooping_ ? PlayShotEffLoop() : BeAtRest();  // a shot would end where it began
}

void GunController::BeAtRest() {
  shot_.Kill();
  gunSightTrans->SetLocalScale(1);
  gunTrans->SetLocalPosition(gunRestPosition);
}
