/*
 * Makes the bound call of the range that a changing value lies in. The base class calls on every
 * change, while accuracy and health go through EnterRange. Their Start takes over the present
 * value without a call, so a first change within the same range stays silent.
 */
#include "game/stage/triggers/ValueBands.h"

#include "engine/assets/PackClasses.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/song/GameController.h"

REGISTER(GameValueChangeEventHandler);
REGISTER_FOR_PACKS(GameAccuracyHandler);
REGISTER_FOR_PACKS(GameHealthChangeEventHandler);

GameValueChangeEventData* GameValueChangeEventHandler::RangeOf(float value) {
  // With ranges 0 to 50 and 50 to 100, a value of 50 is in the second and 100 in neither. NAN
  // fails every comparison and so has no range.
  for (GameValueChangeEventData& range : listEvents)
    if (range.min <= value && value < range.max) return &range;
  return nullptr;
}

void GameValueChangeEventHandler::OnGameValueChange(float value) {
  currentValue = value;
  TriggerEvent();
}

void GameValueChangeEventHandler::TriggerEvent() {
  if (auto* range = RangeOf(currentValue)) range->trigger.Invoke();
}

void GameValueChangeEventHandler::EnterRange(float value) {
  // Must be looked up before currentValue is overwritten. Moving into a gap counts as a change
  // too, but TriggerEvent finds nothing to call there.
  const auto* before = RangeOf(currentValue);
  currentValue = value;
  if (RangeOf(value) != before) TriggerEvent();
}

void GameAccuracyHandler::Start() {
  if (const GameController* game = GameController::RunningSong()) currentValue = game->GetAccuracy();
}

void GameHealthChangeEventHandler::Start() {
  const GameController* game = GameController::RunningSong();
  if (game && game->run.health.MAX_HEALTH > 0) currentValue = game->run.health.Share();
}
