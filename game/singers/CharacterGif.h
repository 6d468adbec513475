#pragma once
// A character made of animated pictures, one for each thing that it does. They are fetched before it comes on
// stage; then each plays on an object of its own, and only one of them is seen.

#include <map>
#include <utility>

#include "engine/animation/GifPlayer.h"
#include "game/singers/Character.h"

class CharacterGif : public Character {
 public:
  CharacterGifData characterData;
  bool isLoaded = false;                      // nothing moves before that
  bool HasPictures() const;                   // false when none could be had
  std::map<std::string, std::string> faults;  // in English, by the address that no picture came from: {0}
  Ref<GifPlayer> currentPlayer;
  Ref<SceneObject> currentAnimationObject;

  CharacterGif() { hasShadow = false; }  // a copy would have no pictures
  void Wake() override;
  void Destroy() override { ClearGifPlayer(); }

  Routine<> LoadCharacterResource() override;
  Routine<> DownloadAllGif();
  Routine<> LoadFaces();         // nothing else, for whoever shows only these
  RoutineHandle<> RefreshGif();  // from a changed record
  void ClearOldGif();
  void ClearGifPlayer();
  static int CountIcons(const TextureSprite& image);      // that stand in it side by side
  auto TakeIcons() { return std::exchange(icons_, {}); }  // by whoever shows them for longer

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
  Routine<> FetchFiles(bool withPoses);
  void Prepare(const GifAnimation& animation, std::shared_ptr<const Gif> gif);
  void ApplyRecord();
  Routine<> LoadIcons();
  Routine<Ref<TextureSprite>> ReadIcon(std::string url);
  Ref<Sprite> OwnIcon(const TextureSprite& image, int part, int parts);
  void Rest();  // back to idling
  void RestLater();

  TweenHandle rest_;
  std::string shownId_;  // that of its pictures: the record may get another one meanwhile
  std::map<std::string, std::string> files_;  // where they are, by address, while it loads
  std::vector<std::unique_ptr<Asset>> icons_;
};
