/*
 * Counts hits, misses and combos as notes are judged; turn has to be set before Miss, which files
 * the miss under it.
 */
#include "game/play/rules/SongRun.h"

#include <algorithm>

void SongRun::Hit(TouchGrade grade) {
  Judge::Count(grade, hits);
  ++comboInRow;
  playerPPSystem.maxCombo = std::max(playerPPSystem.maxCombo, comboInRow);
}

void SongRun::Miss() {
  ++hits.missCount;
  comboInRow = 0;
  missedTurns.insert(turn);
}

void SongRun::BeginAgain() {
  score = comboInRow = totalPassedNoteCount = 0;
  hits = {};
  turn = comboInTurn = lastComboTurnIndex = 0;
  missedTurns.clear();
}

int SongRun::CountInTurn(int turnOfNote, bool isHit) {
  if (lastComboTurnIndex < turnOfNote) {
    lastComboTurnIndex = turnOfNote;
    comboInTurn = 0;
  }
  comboInTurn += isHit;
  // One miss keeps its turn at 0 until BeginAgain, even for hits that come after it.
  return isHit && !missedTurns.contains(turnOfNote) ? comboInTurn : 0;
}
