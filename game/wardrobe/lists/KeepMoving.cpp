/*
 * Keeps a previewed object busy by looking for the components it knows and starting what each can
 * do. A dance, a count-in and a combo are started once, a health bar swings without end, and
 * splashes and judgements are repeated until the object is gone.
 */
#include "game/wardrobe/lists/KeepMoving.h"

#include <cmath>

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "game/hud/ComboTextEffect.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/BPMTick.h"
#include "game/play/notes/TouchEffect.h"
#include "game/singers/Character.h"
#include "game/stage/maps/IntroData.h"

namespace {

constexpr float kPause = 1.5f;
constexpr int kTempo = 100;

void Dance(SceneObject& singer) {
  auto* clock = singer.Add<BPMTick>();
  clock->bpm = kTempo;
  clock->Add(&singer);
}

// Both sides push each other back, as in a fight.
Routine<> Fight(Ref<HealthBar> bar) {
  bar->Init();
  for (float time = 0;; time += Time::delta) {
    // Swings between 10% and 90% of full health, as 0.5 - 0.4 = 0.1 and 0.5 + 0.4 = 0.9, once in
    // about 3.9 seconds (2π / 1.6).
    bar->SetPlayerHealth(bar->OfPlayer().MAX_HEALTH * (0.5f + 0.4f * std::sin(time * 1.6f)));
    co_await NextFrame();
  }
}

}  // namespace

Routine<> KeepMoving(Ref<SceneObject> object) {
  if (object->Get<Character>()) Dance(*object);
  if (auto* countIn = object->Get<IntroData>()) countIn->Preview();
  if (auto* count = object->Get<ComboTextEffect>()) count->Preview(1234);
  // Fight doesn't return, so an object with a health bar never gets to the loop below.
  if (auto* bar = object->Get<HealthBar>()) co_await Fight(bar);

  // The object may be destroyed during the pause, so it is checked anew before each round.
  while (object) {
    if (auto* splash = object->Get<TouchEffect>()) splash->Play(Random::Int(0, 4));
    if (auto* judgement = object->Get<TextScoreBonusEffect>()) {
      object->SetActive(false);  // its movements begin again
      object->SetActive(true);
      judgement->Preview();
    }
    co_await Seconds(kPause);
  }
}
