/*
 * Keeps a star beside the health bar until it is tapped. Init shows the blinking off icon with a
 * hand bobbing over it, OnActivate trades it for the on icon and starts the pulse, and
 * OnFinishActivating puts the object to sleep. The blink and the bobbing both have Self() as their
 * target, so one Kill ends them together.
 */
#include "game/stage/lucky/LuckyStarBoostItem.h"

#include "engine/audio/AudioClip.h"
#include "engine/core/Tween.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/stage/scripting/OnTapSprite.h"

REGISTER(LuckyStarBoostItem);

void LuckyStarBoostItem::SetTappable(bool on) {
  if (auto* tap = Get<OnTapSprite>()) tap->SetEnabled(on);
}
void LuckyStarBoostItem::HideHand() { iconHand->Object()->SetActive(false); }
void LuckyStarBoostItem::StandAtHealthBar() {
  Object()->SetPosition(PlaceAtHealthBar(gameMode, GameMode::TilesHopFreePlay));
}

// The bar moves when the window takes another shape.
void LuckyStarBoostItem::Frame() {
  LuckyItem::Frame();
  StandAtHealthBar();
}

void LuckyStarBoostItem::Init(const LuckyItemInfo& itsInfo) {
  LuckyItem::Init(itsInfo);
  StandAtHealthBar();
  Object()->SetLocalScale(0.5f);
  iconOn->Object()->SetActive(false);
  iconOff->Object()->SetActive(true);
  SetTappable(true);
  // Items are used again, so tweens left from the last round must go before new ones move the same
  // icons.
  Tweens::Kill(Self());
  Sequence()
      .Append(Tweens::Fade(*iconOff, 0.5f, 1))
      .Append(Tweens::Fade(*iconOff, 1, 1))
      .Repeat(-1)
      .Target(Self());
  iconHand->Object()->SetActive(true);
  // One round takes 0.6 s. After the last one the hand hides, while the star goes on blinking and
  // can still be tapped.
  Sequence()
      .Append(Tweens::LocalMoveY(iconHand->Object(), -0.5f, 0.3f))
      .Append(Tweens::LocalMoveY(iconHand->Object(), -0.8f, 0.3f))
      .Repeat(10)
      .Target(Self())
      .OnDone([this] { HideHand(); });
  Object()->SetActive(true);
}

void LuckyStarBoostItem::OnActivate() {
  if (isActivated) return;
  // The blink repeats without end and has to be killed here. That cuts the hand's sequence short
  // too, so the hand is hidden by a call of its own.
  Tweens::Kill(Self());
  SetTappable(false);
  HideHand();
  iconOff->Object()->SetActive(false);
  iconOn->Object()->SetActive(true);
  isStarted = false;
  StartPulse();
  AudioManager2::Instance()->PlaySFX(activateSoundEff);
  LuckyItem::OnActivate();
}

void LuckyStarBoostItem::OnFinishActivating() {
  Object()->SetActive(false);
  Tweens::Kill(Self());
}
