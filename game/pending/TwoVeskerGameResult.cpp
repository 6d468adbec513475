/*
 * Show reads nothing from the round and displays nothing.
 */
#include "game/modes/TwoVeskerGameResult.h"

REGISTER(TwoVeskerGameResult);

void TwoVeskerGameResult::Show(const TwoPlayerRound&) {}
