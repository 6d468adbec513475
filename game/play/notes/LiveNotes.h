/*
 * Calls a function for each pool of notes or each note in use, plain pools first and special ones
 * after them.
 */
#pragma once
// Walks over the notes on the screen.

#include "game/basis/Pool.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/GameController.h"

template <class Function>
void ForEachNotePool(const GameController& game, Function function) {
  if (game.boxSquarePool) function(*game.boxSquarePool);
  if (game.boxSquareLongPool) function(*game.boxSquareLongPool);
  for (const auto& [tag, pool] : game.specialBoxPoolHash) function(*pool);
}

// The function must not add to or remove from usedItems, as the list is walked in place.
template <class Function>
void ForEachLiveNote(const GameController& game, Function function) {
  ForEachNotePool(game, [&](const Pool& pool) {
    for (const Ref<SceneObject>& object : pool.usedItems)
      if (BoxBase* note = object ? object->Get<BoxBase>() : nullptr) function(*note);
  });
}
