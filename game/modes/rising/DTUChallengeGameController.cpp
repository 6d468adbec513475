/*
 * Registers the game of rising notes as a challenge, by wrapping it in ChallengeOf.
 */
#include "game/achievements/challenges/ChallengeGame.h"
#include "game/modes/rising/DTUGameController.h"

class DTUChallengeGameController : public ChallengeOf<DTUGameController> {};

REGISTER(DTUChallengeGameController);
