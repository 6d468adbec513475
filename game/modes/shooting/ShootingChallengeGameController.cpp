/*
 * Registers the shooting game as wrapped by ChallengeOf, adding nothing of its own.
 */
#include "game/achievements/challenges/ChallengeGame.h"
#include "game/modes/shooting/ShottingGameController.h"

class ShootingChallengeGameController : public ChallengeOf<ShottingGameController> {};

REGISTER(ShootingChallengeGameController);
