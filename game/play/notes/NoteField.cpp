#include "game/play/notes/NoteField.h"

std::shared_ptr<Pool> NoteField::GetPool(const std::string& tag, bool isLong, Ref<SceneObject> original,
                                         const Pool::Created& onCreate) {
  const auto isOfOther = [&](const std::shared_ptr<Pool>& pool) {
    return pool && pool->original && original && pool->original != original;
  };
  if (tag.empty()) {
    std::shared_ptr<Pool>& plain = isLong ? boxSquareLongPool : boxSquarePool;
    if (!plain) plain = Pool::Make(onCreate);
    if (!isOfOther(plain)) return plain;
  }
  std::string key = isLong ? tag + "-long" : tag;
  while (isOfOther(specialBoxPoolHash[key])) key += "+";
  std::shared_ptr<Pool>& special = specialBoxPoolHash[key];
  if (!special) special = Pool::Make(onCreate);
  return special;
}

void NoteField::ForgetSpawned() {
  nextNoteIndex = boxInScreenCount = passedBoxCount = 0;
  noteFeed = {};
}
