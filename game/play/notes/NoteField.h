#pragma once
// The notes on the screen: which of them come, the copies that are used again and again, and the sides that
// they run to.

#include <memory>
#include <string>

#include "game/basis/Pool.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/NoteSide.h"
#include "game/play/rules/NoteFeed.h"

struct NoteField {
  NoteSide first;
  NoteSide second{.isUpward = true};  // or the row of an opponent beside the player
  float tapAreaScaleRatio = 1;        // of this screen to the one of the scene
  Ref<SceneObject> perfectArea;

  // ---- Spawning ----
  int nextNoteIndex = 0;
  int boxInScreenCount = 0;
  int passedBoxCount = 0;
  Ref<BoxBase> previousBox;
  float minTimeBetweenTwoNote = 0;
  float minTimeBetweenTwoSpecialNote = 0;
  NoteFeed noteFeed;

  // ---- Copies ----
  std::shared_ptr<Pool> boxSquarePool, boxSquareLongPool;
  // By tag, and "-long" for those to hold. Plain notes are here, too, where the stage draws some differently.
  Pools specialBoxPoolHash;

  NoteSide& Side(bool upward) { return upward ? second : first; }
  const NoteSide& Side(bool upward) const { return upward ? second : first; }
  const NoteSide& SideOf(const BoxBase& note) const { return Side(note.isNoteDownToUp); }

  // `original`: of the note; `onCreate`: for each new copy.
  std::shared_ptr<Pool> GetPool(const std::string& tag, bool isLong, Ref<SceneObject> original,
                                const Pool::Created& onCreate);
  void ForgetSpawned();  // as before the first one

  template <class Function>
  void ForEachPool(Function function) const {
    if (boxSquarePool) function(*boxSquarePool);
    if (boxSquareLongPool) function(*boxSquareLongPool);
    for (const auto& [tag, pool] : specialBoxPoolHash) function(*pool);
  }
  template <class Function>
  void ForEach(Function function) const {
    ForEachPool([&](const Pool& pool) {
      for (const Ref<SceneObject>& object : pool.usedItems)
        if (BoxBase* note = object ? object->Get<BoxBase>() : nullptr) function(*note);
    });
  }
  template <class Function>
  void ForEachOf(bool upward, Function function) const {
    ForEach([&](BoxBase& note) {
      if (note.isNoteDownToUp == upward) function(note);
    });
  }
};
