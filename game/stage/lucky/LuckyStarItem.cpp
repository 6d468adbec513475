/*
 * Moves a falling star through the lanes. Start joins the music controller and takes the falling
 * speed from the song's clock, Init puts the star at the top of a random lane, Tick counts beats
 * until the next hop, and Frame does the moving and ends the item below -10. Once caught, it flies
 * to the health bar and pulses there.
 */
#include "game/stage/lucky/LuckyStarItem.h"

#include "engine/audio/AudioClip.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"

REGISTER(LuckyStarItem);

void LuckyStarItem::Start() {
  const GameController* game = GameController::THIS.Get();
  if (!game) return;
  game->musicController->Add(Object());
  // Down is negative: with a speedRate of 2 it falls at twice boxSpeed. Init later clears only the
  // sideways part, so this speed lasts through every reuse.
  velocity = {0, -game->clock.boxSpeed * speedRate};
}

float LuckyStarItem::LaneX() const {
  const GameController* game = GameController::THIS.Get();
  return game ? game->GetDefaultBoxPos(game->isNoteDownToUp, false)[lane]->Position().x : 0;
}

void LuckyStarItem::Init(const LuckyItemInfo& itsInfo) {
  LuckyItem::Init(itsInfo);
  beatCount = 0;
  lane = Random::Int(0, 4);
  velocity.x = 0;
  Object()->SetLocalScale(1);
  Object()->SetPosition({LaneX(), defaultPosY});
  Object()->SetActive(true);
}

void LuckyStarItem::Tick(int) {
  if (!isStarted || ++beatCount < numBpmChangeLane) return;
  ChangeLane();
  beatCount = 0;
}

void LuckyStarItem::ChangeLane() {
  if (InfoOf(gameMode).Has(IsWide)) {
    lane ^= 1;  // it only counts: there it falls straight down
    return;
  }
  const int before = lane;
  // The outer lanes leave one way to go, 0 to 1 and 3 to 2; from 1 or 2 chance picks the side.
  lane = lane == 0 ? 1 : lane == 3 ? 2 : Random::Int(0, 2) ? lane + 1 : lane - 1;
  velocity.x = lane > before ? speedChangeLane : -speedChangeLane;
  targetX = LaneX();
}

void LuckyStarItem::Frame() {
  LuckyItem::Frame();
  const GameController* game = GameController::THIS.Get();
  if (!isStarted || !game || !game->isPlaying()) return;
  const Vec3 place = Object()->Position() + velocity * Time::delta;
  Object()->SetPosition(place);
  // Ends the hop in the first frame that reaches or passes targetX, whichever way it goes. Without
  // a hop the second test may hold as well, which only sets 0 to 0 again.
  if (velocity.x > 0 ? place.x >= targetX : place.x < targetX) velocity.x = 0;
  if (place.y < -10) End();
}

void LuckyStarItem::OnActivate() {
  if (isActivated) return;
  // Stops Frame and Tick from moving it, so that the tween to the health bar has the position to
  // itself.
  isStarted = false;
  Tweens::Scale(Object(), 0.5f, 0.5f).Target(Self());
  Tweens::Move(Object(), PlaceAtHealthBar(gameMode, GameMode::Challenge), 0.5f).Target(Self()).OnDone([this] {
    StartPulse();
  });
  AudioManager2::Instance()->PlaySFX(activateSoundEff);
  LuckyItem::OnActivate();
}

void LuckyStarItem::OnFinishActivating() {
  Object()->SetActive(false);
  Tweens::Kill(Self());
}
