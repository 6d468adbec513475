#pragma once
// A character made of animated pictures, one for each thing that it does. They are fetched before it comes on
// stage; then each plays on an object of its own, and only one of them is seen.

#include <map>

#include "engine/animation/GifPlayer.h"
#include "game/singers/Character.h"
#include "game/singers/GifFaces.h"

class CharacterGif : public Character {
 public:
  CharacterGifData characterData;
  bool isLoaded = false;                      // nothing moves before that
  bool HasPictures() const;                   // false when none could be had
  std::map<std::string, std::string> faults;  // in English, by the address that no picture came from: {0}
  std::shared_ptr<const GifFaces> faces;      // of the record, if it has some
  Ref<GifPlayer> currentPlayer;
  Ref<SceneObject> currentAnimationObject;

  void Wake() override;
  void Destroy() override { ClearGifPlayer(); }

  Routine<> LoadCharacterResource() override;
  Routine<> DownloadAllGif();
  RoutineHandle<> RefreshGif();  // from a changed record
  void ClearOldGif();
  void ClearGifPlayer();

  void Idle(int bpm) override;
  void UpdateIdleSpeed(float bpm) override;
  void Sing(int animIndex) override;
  void SingLongStart(int animIndex) override;
  void SingLongEnd(int animIndex) override;
  void MissNote(int animIndex) override;

  void SetTrigger(const std::string& trigger) override;
  void PlayAnimationByName(std::string animation) override;
  bool HasParameter(const std::string& name) const override { return characterData.Find(name); }
  bool HasAnimation(const std::string& name) const override { return characterData.Find(name); }
  void SetColor(Color tint) override;
  using Character::SetColor;
  void SetSortingOrder(int order) override;

  FIELDS_OF(Character, characterData)
  ACTIONS_OF(Character, RefreshGif)

 private:
  std::string PlayerName(const std::string& animation) const;
  SpriteRenderer* GetOrCreateAnimationRenderer(const std::string& animation);
  void AddHoldAnimations();
  Routine<> FetchFiles();
  void Prepare(const GifAnimation& animation, std::shared_ptr<const Gif> gif);
  void ApplyRecord();
  Routine<> LoadIcons();
  void Rest();  // back to idling
  void RestLater();

  TweenHandle rest_;
  std::string shownId_;  // that of its pictures: the record may get another one meanwhile
  std::map<std::string, std::string> files_;  // where they are, by address, while it loads
};
