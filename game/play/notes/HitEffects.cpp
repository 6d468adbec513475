/*
 * Finds the pool for a splash or a judgement text, and makes and fills it at the first request.
 */
#include "game/play/notes/HitEffects.h"

#include "game/basis/Pool.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/play/notes/TouchEffect.h"

// The original may stand on a stage, behind the notes; its copies don't.
static void ComeForward(SceneObject* copy) { copy->SetLayer(copy->Parent()->Layer(), true); }

std::shared_ptr<Pool> HitEffects::GetTouchEffectPool(const Ref<SceneObject>& original, SceneObject* parent) {
  const auto* effect = original ? original->Get<TouchEffect>() : nullptr;
  if (!effect) return nullptr;
  // This is a reference to the slot in the table, so assigning to pool below is what stores it for
  // the next call.
  std::shared_ptr<Pool>& pool = PoolOf(touchEffectPoolHash, effect->id, original);
  if (!pool) {
    pool = Pool::Make(ComeForward);
    pool->AddNew(original, parent);
  }
  return pool;
}

std::shared_ptr<Pool> HitEffects::GetTextEffectPool(const Ref<TextScoreBonusEffect>& original,
                                                    SceneObject* parent) {
  if (!original) return nullptr;
  std::shared_ptr<Pool>& pool = PoolOf(textScoreBonusEffectPoolHash, original->id, original->Object());
  if (!pool) {
    // Place and scale are read when a copy is made, so later changes reach only new copies. The
    // captured HitEffects must stay where it is while the pool lives.
    pool = Pool::Make([this](SceneObject* text) {
      ComeForward(text);
      text->SetPosition(scoreTextPosition);
      text->SetLocalScale(scoreTextScale);
    });
    pool->AddNew(original->Object(), parent);
  }
  return pool;
}
