#pragma once

#include "game/singers/GifFaces.h"
#include "game/wardrobe/lists/CharacterResourceCollectionController.h"

// Characters made of GIFs: the player's own, and those of others from the web. Each can play any part.
class CustomCharacterListController : public CharacterResourceCollectionController {
 public:
  std::vector<Ref<Sprite>> spritesIcon;  // of the parts: the player's, girlfriend, opponent
  Ref<Image> imgIconType;                // that which is cast, on the button for another one

  static bool IsEmpty();
  void OnSwitchCharacterType();
  void Enable() override;
  void Disable() override;
  void Destroy() override { FreeOwn(); }
  bool IsUnlocked(const std::string& id) const override;

  FIELDS_OF(CharacterResourceCollectionController, spritesIcon, imgIconType)
  ACTIONS_OF(CharacterResourceCollectionController, OnSwitchCharacterType)

 protected:
  std::vector<SelectEntry> ListEntries() override;
  Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) override;
  Routine<> UseCellRoutine(SelectEntryPtr entry) override;
  void OnUnlocked(SelectEntryPtr entry) override;

 private:
  Routine<> ShowFace(SelectEntryPtr entry);
  Routine<> LoadIcon(SelectEntryPtr entry);
  void FreeOwn();

  std::vector<Ref<CharacterResource>> own_;  // the player's, read anew each time
  std::vector<std::shared_ptr<const GifFaces>> faces_;
  size_t role_ = 0;
};

// With the part that its character has.
class CustomCharacterSelectCell : public CharacterSelectCell {
 public:
  Ref<Image> imageType;
  std::vector<Ref<Sprite>> typeSprites;

  void UpdateStatus() override;

  FIELDS_OF(CharacterSelectCell, imageType, typeSprites)
};
