// Tells the player, once each time, that what they reach isn't saved.

#include "engine/core/Stage.h"
#include "engine/storage/Preferences.h"
#include "game/foundation/overlay/ToastManager.h"

static bool isTold = false;

static OnStage tell(Stage::Input, [] {
  const bool isSafe = Preferences::AreSafe();
  if (!isSafe && !isTold) ToastManager::Tell("Your progress can't be saved. Please check your disk!");
  isTold = !isSafe;
});
static OnReset reset([] { isTold = false; });
