#pragma once
// What a phone does for its player. A desktop doesn't, and headless it is noted.

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Fields.h"

NAMED_ENUM(Pulse, Light, Medium, Heavy, Success, Failure)

namespace Phone {

void Vibrate(Pulse pulse);
void SetVibration(bool on);  // the player's switch; on at first
// Asks the player to review the game.
void AskForReview();
// Asks whether ads may be personal; answered at once, since there is nobody who would ask.
void AskForConsent(const std::function<void(bool given)>& answered);

// What was done since the start, headless: "vibrate Light", "review", "consent".
const std::vector<std::string>& Done();

}  // namespace Phone
