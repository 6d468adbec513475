/*
 * Leads a power-up through its states by two flags. Init makes it wait, OnActivate starts its
 * working time, and Frame notices when that is over and calls OnFinishActivating. In this code
 * only End lowers `isStarted`, so a caught item still counts as started until then.
 */
#include "game/stage/lucky/LuckyItem.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/UiRect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/song/GameController.h"

REGISTER(LuckyItem);

void LuckyItem::Init(const LuckyItemInfo& itsInfo) {
  info = itsInfo;
  isStarted = true;
  isActivated = false;
}

void LuckyItem::OnActivate() {
  if (isActivated) return;
  isActivated = true;
  activationStartTime = float(Time::real);
}

bool LuckyItem::IsActivating() const {
  // Caught at 10 with a time of 5, it works until just before 15. From then on this is false,
  // though `isActivated` stays set until the next Frame.
  return isActivated && activationStartTime + info.timeActivating > float(Time::real);
}

void LuckyItem::Frame() {
  if (!isActivated || IsActivating()) return;
  // Lowered before the call, so that the end is handled once and an override could activate the
  // item anew.
  isActivated = false;
  OnFinishActivating();
}

void LuckyItem::End() {
  isStarted = false;
  Object()->SetActive(false);
}

bool LuckyItem::IsTouched(Vec3 point) const {
  const Vec3 place = Object()->Position();
  // With an offset of 2, an item at x = 1 is caught from -1 to 3, edges included. Depth plays no
  // part.
  return std::abs(point.x - place.x) <= offsetTouchX && std::abs(point.y - place.y) <= offsetTouchY;
}

void LuckyItem::StartPulse() {
  Sequence()
      .Append(Tweens::Scale(Object(), 0.7f, 0.2f))
      .Append(Tweens::Scale(Object(), 0.5f, 0.2f))
      .Repeat(-1)
      .Target(Self());
}

Vec3 LuckyItem::PlaceAtHealthBar(GameMode mode, GameMode lowered) const {
  const GameController* game = GameController::THIS.Get();
  if (!game || !game->healthBar || !game->mainCamera) return Object()->Position();
  const Rect bar = UiRect::Of(*game->healthBar->Object()).ScreenRect();
  Vec3 place = game->mainCamera->ScreenToWorld({bar.Right(), bar.Center().y});
  // The steps from here on are in units of the world, no longer of the screen.
  place.x += InfoOf(mode).Has(IsWide) ? 1.5f : 0.5f;
  if (mode == lowered) place.y -= 0.8f;
  return place;
}
