/*
 * Builds a character from parts and can play its music loop. AddCharacterPart hangs each visible
 * part on its anchor in place of the former one of that type, while a music part only brings clips
 * and animation data. Assemble does this for a whole saved character. When the loop is playing,
 * Frame counts the time and calls PlayMusic with the next index, which sets sound and animation
 * going together; ResetMusic ends both.
 */
#include "game/loopmixer/maker/CharacterMakerController.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/Texture.h"
#include "game/loopmixer/maker/CharacterMakerGameController.h"
#include "game/save/SettingController.h"

REGISTER(CharacterMakerController);

void CharacterMakerController::Frame() {
  LoopCharacter::Frame();
  if (!isMusicPlaying) return;
  loopTimer += Time::delta;
  if (loopTimer < DEFAULT_TIME_LOOP) return;
  // The index counts on while the timer starts again: PlayMusic gets 1 after about 4.8 s and 2
  // after about 9.6 s.
  loopTimer = 0;
  PlayMusic(++loopIndex);
}

// Its parts come and go, so it looks for them each time.
void CharacterMakerController::SetMute(bool mute) {
  // The whole colour is written, not just the alpha, so a part's own tint gives way to white.
  for (auto* renderer : Object()->GetAllInChildren<SpriteRenderer>(true))
    renderer->color = {1, 1, 1, mute ? 0.5f : 1};
}

// ---- Parts -------------------------------------------------------------------------------------------

Ref<SceneObject> CharacterMakerController::AnchorOf(const CharacterPartData& part) const {
  // This goes before the type, so a part of any visible type can hang on staticTransform.
  if (part.isStaticPosition) return staticTransform;
  switch (part.type) {
    case CharacterPartType::Head: return headTransform;
    case CharacterPartType::Eyes: return eyesTransform;
    case CharacterPartType::Mouth: return mouthTransform;
    case CharacterPartType::Body: return bodyTransform;
    default: return accessoryTransform;
  }
}

void CharacterMakerController::AddCharacterPart(const CharacterPartData& part, bool play) {
  // Music has no object and no place among the five parts, so it has to leave before that array is
  // indexed.
  if (part.type == CharacterPartType::Music) {
    musicLoop = part.musicLoopData;
    animationDatas = part.animationDatas;
    animationDatas2 = part.animationDatas2;
    if (!play) return;
    loopIndex = 0;
    loopTimer = 0;
    isMusicPlaying = true;
    // A loop that states no length counts as 4.8 s long. This must be settled before PlayMusic
    // asks for the pitch.
    if (musicLoop.timeLoop == 0) musicLoop.timeLoop = DEFAULT_TIME_LOOP;
    return PlayMusic(0);
  }
  const SceneObject* original = part.prefab.Get();
  if (!original) original = Resources::Load<SceneObject>("CharacterParts/" + part.id);
  // Returns before the old part is destroyed, so a failed load leaves the character as it was.
  if (!original) return Log::Error("Prefab is null: " + part.id);

  // The order must follow CharacterPartType, whose value is the index here and in parts.
  static constexpr const char* kNames[] = {"head", "eyes", "mouth", "body", "accessory"};
  Ref<SceneObject>& placed = parts[int(part.type)];
  if (placed) DestroyNow(placed.Get());
  placed = Instantiate(original, AnchorOf(part).Get());
  placed->name = kNames[int(part.type)];
  placed->SetLocalPosition({});
  placed->SetLocalAngles({});
  placed->SetLocalScale(1);
  if (!animator) return;
  // The object is a new one, so the animator has to bind again; the step of zero time applies the
  // pose without waiting for a frame.
  animator->Rebind();
  animator->Step(0);
}

void CharacterMakerController::ResetCharacter() {
  ResetMusic();
  for (Ref<SceneObject>& part : parts)
    if (part) DestroyNow(part.Get());
}

// Stores the music without starting it, whereas the preview starts it right away.
void CharacterMakerController::MakeCharacter(const CharacterMakerData& data) { Assemble(data, false); }
void CharacterMakerController::MakeCharacterForPreview(const CharacterMakerData& data) {
  // Without this, data that has no known music part would leave the former loop playing.
  ResetMusic();
  Assemble(data, true);
}

// Parts that the game no longer has are left out.
void CharacterMakerController::Assemble(const CharacterMakerData& data, bool play) {
  characterMakerData = data;
  for (const CharacterPartType type :
       {CharacterPartType::Head, CharacterPartType::Body, CharacterPartType::Accessory,
        CharacterPartType::Eyes, CharacterPartType::Mouth, CharacterPartType::Music}) {
    const auto* part = CharacterMakerGameController::instance->FindPart(type, data.IdOf(type));
    if (part) AddCharacterPart(*part, play);
  }
  // Has to come after the loop, when the new parts are in place.
  LoadSpriteRenderer();
}

std::unique_ptr<Texture> CharacterMakerController::Darker(const Texture& picture) {
  // Four bytes make a pixel, and the fourth, the alpha, is kept: 200, 100, 50, 255 becomes 100,
  // 50, 25, 255.
  std::vector<uint8_t> pixels = picture.Pixels();
  for (size_t i = 0; i < pixels.size(); ++i)
    if (i % 4 != 3) pixels[i] /= 2;
  return std::unique_ptr<Texture>(Texture::Make(picture.Width(), picture.Height(), pixels.data()));
}

// ---- Music -------------------------------------------------------------------------------------------

void CharacterMakerController::PlayMusic(int index) {
  AudioClip* clip = musicLoop.ClipOf(index);
  // Without a clip nothing is touched, and a running Frame simply counts on to the next index.
  if (!clip || !audioSource) return;
  const float pitch = musicLoop.PitchFor(DEFAULT_TIME_LOOP);
  audioSource->clip = clip;
  audioSource->volume = SettingController::CurrentVolume;
  audioSource->SetTime(0);
  audioSource->pitch = pitch;
  // The same pitch goes to sound and animation, so that they keep pace with each other.
  SetAnimationSpeed(pitch);
  audioSource->Play();
  PlayAnimationLoop(index);
}

void CharacterMakerController::ResetMusic() {
  if (audioSource) {
    audioSource->Stop();
    // PlayMusic has changed the pitch and the animation speed, so both go back to 1 here.
    audioSource->pitch = 1;
  }
  StopAnimationLoop();
  SetAnimationSpeed(1);
  loopIndex = 0;
  loopTimer = 0;
  isMusicPlaying = false;
}
