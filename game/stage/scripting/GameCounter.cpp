/*
 * Keeps a number within bounds, shows it as text and bar, saves it if asked to, and sets off a
 * matching event. Count and Start look for events; SetCount by itself sets off none.
 */
#include "game/stage/scripting/GameCounter.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/scene/DoTrigger.h"

REGISTER_FOR_PACKS(GameCounter);

void GameCounter::Start() {
  // Has to come before SetCount, which would otherwise hold the number down to 0.
  if (maxCount == 0) maxCount = 99999;
  if (progressBar) progressBar->fillAmount = 0;
  if (isSaveCount) SetCount(Preferences::GetFloat(Key(), currentCount));
  if (isCallEventOnStart) CallEventOf(currentCount);
}

void GameCounter::SetCount(float value) {
  currentCount = std::max(minCount, std::min(value, maxCount));
  if (isSaveCount) Preferences::SetFloat(Key(), currentCount);
  if (counterText)
    counterText->text = prefixCounterText + ToText(currentCount + offsetCountDisplay) + afterFixCounterText;
  if (!progressBar) return;
  // Equal bounds would divide by zero, so the bar is hidden instead.
  if (maxCount > minCount)
    progressBar->fillAmount = Clamp01((currentCount - minCount) / (maxCount - minCount));
  else
    progressBar->Object()->SetActive(false);
}

void GameCounter::Count(float delta) {
  // At 9 of 10, adding 3 stores 10 but looks for an event at 12.
  const float count = currentCount + delta;
  SetCount(count);
  CallEventOf(count);  // beyond the bounds, too
}

void GameCounter::CallEventOf(float count) {
  // Both ends count, and where ranges meet the earlier entry wins.
  const auto event = std::ranges::find_if(listEvents, [count](const GameCounterEvent& one) {
    return one.countMin <= count && count <= one.countMax;
  });
  if (event != listEvents.end() && event->trigger) event->trigger->Trigger();
}
