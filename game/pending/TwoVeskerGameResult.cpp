#include "game/minigames/TwoVeskerGameResult.h"

REGISTER(TwoVeskerGameResult);

void TwoVeskerGameResult::Show(const TwoPlayerRound&) {}
