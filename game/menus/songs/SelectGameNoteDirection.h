#pragma once

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class TabHeader;

// Whether the notes of a song fall or, once an ad has unlocked that, rise. Only seen where both can be
// played.
class SelectGameNoteDirection : public Component {
 public:
  NoteDirection noteDirection = NoteDirection::UP_TO_DOWN;
  Ref<TabHeader> tabNoteUp, tabNoteDown;
  Ref<SceneObject> iconNoteUpLock;

  // With rising notes; the same one where there is no such.
  static GameMode Upwards(GameMode mode);
  static bool CanRise(const Song& song, GameMode mode);

  void Init(SongPtr chosen, GameMode mode);
  // That in which the song is played as chosen.
  GameMode ModeFor(const Song& played, GameMode mode) const;
  void SelectGameNoteUp();
  void SelectGameNoteDown() { Select(NoteDirection::UP_TO_DOWN); }
  void SwapGameNote();

  FIELDS(noteDirection, tabNoteUp, tabNoteDown, iconNoteUpLock)
  ACTIONS(SelectGameNoteUp, SelectGameNoteDown, SwapGameNote)

 private:
  void Select(NoteDirection direction);

  SongPtr song_;
  GameMode mode_ = GameMode::FreePlay;
};
