#pragma once

#include "game/wardrobe/lists/CharacterSelect.h"

class Character;

// The characters for one part on the stage: the player's, the girlfriend's or the opponent's.
class CharacterResourceCollectionController : public CharacterSelect {
 public:
  std::string collectionResourcePath;  // its last part names the collection

  // A copy on this list's place, to stand by as in a song.
  SceneObject* SetCharacter(const Ref<SceneObject>& original);
  void OnPreviewTapped() override;

  FIELDS_OF(CharacterSelect, collectionResourcePath)

 protected:
  std::vector<SelectEntry> ListEntries() override;
  Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) override;
  void SetupPreview(SceneObject& object, const SelectEntry& entry) override;
  std::string GuideText(const SelectEntry& entry) const override;
  void ScrollToPreviewed() override;
  static void SetPrices(std::vector<SelectEntry>& entries);

 private:
  bool IsListed(const CharacterResource& resource) const;
  bool IsShownAlive(const SelectEntry& entry) const;
  void Stand(Character& singer) const;
};
