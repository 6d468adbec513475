#pragma once
// Pieces of other songs, to be borrowed by the next one.

#include "game/catalogue/songs/Song.h"
#include "game/wardrobe/lists/CharacterSelect.h"

// Its music, with the notes.
class ListSongSelectController : public CharacterSelect {
 public:
  Event<std::string> onListen;  // with the song's id

  FIELDS_OF(CharacterSelect, onListen)

 protected:
  std::vector<SelectEntry> ListEntries() override;
  Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) override;
  std::string GuideText(const SelectEntry& entry) const override;
  Routine<bool> FetchRoutine(SelectEntryPtr entry) override;

  // Mixes and battles have none that a song could be sung to.
  virtual bool IsOffered(const Song& song) const { return song.gameType == GameType::Vesk; }
  virtual SelectEntry DefaultEntry() const;  // each song's own
  virtual std::string About(const Song& song) const;
  static SongPtr SongOf(const SelectEntry& entry);  // none for the default
};

// Its stage, on which the next song's own singers stand.
class MapSelect : public ListSongSelectController {
 public:
  Ref<SceneObject> buttonPreview;  // for a stage that has to be fetched first

  void Disable() override;
  void PreviewMap() { isPreviewAsked_ = true; }

  FIELDS_OF(ListSongSelectController, buttonPreview)
  ACTIONS_OF(ListSongSelectController, PreviewMap)

 protected:
  bool IsOffered(const Song& song) const override { return song.isSelectBackground; }
  SelectEntry DefaultEntry() const override;
  std::string About(const Song& song) const override;
  std::string GuideText(const SelectEntry& entry) const override;
  Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) override;
  void SetupPreview(SceneObject& object, const SelectEntry& entry) override;

 private:
  bool isPreviewAsked_ = false;
};
