#pragma once

#include "game/loopmixer/maker/CharacterParts.h"

class AudioSource;
class Texture;

// A character that is put together from parts. In the making it plays its loop by itself; in a mix it is a
// singer like any other.
class CharacterMakerController : public LoopCharacter {
 public:
  static constexpr float DEFAULT_TIME_LOOP = 4.8f;
  static constexpr int kPictureSide = 256;  // in pixels

  CharacterMakerData characterMakerData;
  Ref<SceneObject> headTransform, bodyTransform, accessoryTransform, eyesTransform, mouthTransform,
      staticTransform;
  Ref<AudioSource> audioSource;
  Ref<SceneObject> parts[5];  // by CharacterPartType
  float loopTimer = 0;
  bool isMusicPlaying = false;
  int loopIndex = 0;

  void Frame() override;
  void SetMute(bool mute) override;

  void AddCharacterPart(const CharacterPartData& part, bool play);
  void PlayMusic(int index);
  void ResetMusic();
  void ResetCharacter();
  void MakeCharacter(const CharacterMakerData& data);
  void MakeCharacterForPreview(const CharacterMakerData& data);
  // Its picture for while it is on the stage.
  static std::unique_ptr<Texture> Darker(const Texture& picture);

  FIELDS_OF(LoopCharacter, headTransform, bodyTransform, accessoryTransform, eyesTransform, mouthTransform,
            staticTransform, audioSource)

 private:
  void Assemble(const CharacterMakerData& data, bool play);
  Ref<SceneObject> AnchorOf(const CharacterPartData& part) const;
};
