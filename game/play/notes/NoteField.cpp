/*
 * Chooses the pool that a note's copy comes from, making it when first needed, and resets the
 * spawn counters.
 */
#include "game/play/notes/NoteField.h"

std::shared_ptr<Pool> NoteField::GetPool(const std::string& tag, bool isLong, Ref<SceneObject> original,
                                         const Pool::Created& onCreate) {
  if (tag.empty()) {
    std::shared_ptr<Pool>& plain = isLong ? boxSquareLongPool : boxSquarePool;
    if (!plain) plain = Pool::Make(onCreate);
    // A plain pool serves a single original. An untagged note with another one goes on to the
    // special pools, under an empty tag or "-long".
    if (!original || !plain->original || plain->original == original) return plain;
  }
  std::shared_ptr<Pool>& special = PoolOf(specialBoxPoolHash, isLong ? tag + "-long" : tag, original);
  if (!special) {
    special = Pool::Make(onCreate);
    special->original = original;
  }
  return special;
}

void NoteField::ForgetSpawned() {
  nextNoteIndex = boxInScreenCount = passedBoxCount = 0;
  noteFeed = {};
}
