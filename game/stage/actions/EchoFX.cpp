/*
 * Copies the subject's sprite at intervals and lets each copy drift, scale and fade. Finished
 * copies go back to a pool for the next spawn.
 */
#include "game/stage/actions/EchoFX.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/Pool.h"

REGISTER_FOR_PACKS(EchoFX);

void EchoFX::Frame() {
  sinceSpawn_ += Time::delta;
  if (sinceSpawn_ <= timeBtwSpawns) return;
  // Time beyond the interval is dropped, so a frame makes one echo at most.
  sinceSpawn_ = 0;
  Spawn();
}

SceneObject* EchoFX::TakeEcho() {
  if (!echoes_) echoes_ = Pool::Make();
  if (SceneObject* echo = echoes_->Get()) return echo;
  SceneObject* echo = SceneObject::Make(subject->name + " echo", subject->Parent());
  echo->SetLayer(subject->Layer());
  echo->Add<SpriteRenderer>();
  echoes_->MarkInUse(echo);
  return echo;
}

void EchoFX::Spawn() {
  const auto* original = subject ? subject->Get<SpriteRenderer>() : nullptr;
  if (!original) return;
  SceneObject* echo = TakeEcho();
  // A pooled echo still has its last look and a faded colour, so everything is set anew.
  echo->SetLocalScale(subject->LocalScale());
  echo->SetRotation(subject->Rotation());
  echo->SetLocalPosition(subject->LocalPosition());
  auto* renderer = echo->Get<SpriteRenderer>();
  renderer->sprite = original->sprite;
  renderer->flipX = original->flipX;
  renderer->sortingOrder = original->sortingOrder - 1;
  renderer->material = material ? material : original->material;
  renderer->color = colorChange;

  const Vec2 target = Vec2(echo->LocalPosition()) + relativePositionTarget;
  Tweens::LocalMove(echo, target, timeMove == -1 ? timeExist : timeMove);
  if (scaleTarget != -1) Tweens::Scale(echo, scaleTarget, timeScale == -1 ? timeExist : timeScale);
  // The callback shares the pool, which thus outlives this component. Tweens longer than the fade
  // are stopped, or they would move the echo after its reuse.
  Tweens::Fade(*renderer, 0, timeExist).OnDone([pool = echoes_, echo] {
    Tweens::Kill(echo->Self());
    pool->Release(echo, false);
  });
}
