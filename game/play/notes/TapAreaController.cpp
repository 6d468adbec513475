/*
 * Runs a row of arrows: their movements, their colours and their place in the drawing order. A
 * movement goes to two animators, that of the row with lane and direction in the trigger's name,
 * and that of the single arrow with the bare action. Drawing order works from the numbers that
 * Wake records, so these have to be recorded before a layer is shifted or its lowest order is
 * asked for.
 */
#include "game/play/notes/TapAreaController.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/GameConfig.h"

REGISTER_FOR_PACKS(TapAreaController);

void TapAreaController::Wake() {
  PrepareSortingOrderLayer();
  // The flag is set and its old value tested in one step. A second Wake, or a copy that carries
  // the flag, records its orders again but isn't scaled twice.
  if (std::exchange(hasNoteSize, true)) return;
  for (const auto* layer : {&sNotesLayer1, &sNotesLayer2})
    for (const Ref<SpriteRenderer>& note : *layer) {
      const Vec3 scale = note->Object()->LocalScale();
      const float ratio = GameConfig::NOTE_SCALE_RATIO;
      note->Object()->SetLocalScale({scale.x * ratio, scale.y * ratio, scale.z});
    }
}

void TapAreaController::Start() {
  if (!animator) animator = Get<Animator>();
}

// ---- Movements ---------------------------------------------------------------------------------------

Animator* TapAreaController::ArrowOf(int lane) const {
  // Lanes wrap round at four, so lane 5 moves the arrow of lane 1.
  const size_t index = lane % 4;
  return index < sNotesLayer1.size() ? sNotesLayer1[index]->Object()->GetInParents<Animator>() : nullptr;
}

void TapAreaController::Play(const char* action, int lane, bool noteUp) {
  // Lane 5 with "Touch" gives "Touch1", or "NoteUpTouch1" for a note that runs upwards.
  if (animator)
    animator->SetTrigger((noteUp ? "NoteUp" : "") + std::string(action) + std::to_string(lane % 4));
  if (Animator* arrow = ArrowOf(lane)) arrow->SetTrigger(action);
}

// First takes back what the hold before may have left over.
void TapAreaController::PlayLong(const char* action, int lane, bool noteUp) {
  // For lane 2 this resets "LongTouch2", "EndLongTouch2" and both of their "NoteUp" forms before
  // one of them is set, so that an old start or end can't fire along with the new one.
  for (const char* name : {"LongTouch", "EndLongTouch"}) {
    if (Animator* arrow = ArrowOf(lane)) arrow->ResetTrigger(name);
    if (!animator) continue;
    animator->ResetTrigger(name + std::to_string(lane));
    animator->ResetTrigger("NoteUp" + std::string(name) + std::to_string(lane));
  }
  Play(action, lane, noteUp);
}

void TapAreaController::PlayTouchAnim(int lane, bool noteUp) { Play("Touch", lane, noteUp); }
void TapAreaController::PlayMissAnim(int lane, bool noteUp) { Play("Miss", lane, noteUp); }
void TapAreaController::StartLongTouchAnim(int lane, bool noteUp) { PlayLong("LongTouch", lane, noteUp); }
void TapAreaController::EndLongTouchAnim(int lane, bool noteUp) { PlayLong("EndLongTouch", lane, noteUp); }

void TapAreaController::UpdateTransparent(float alpha) {
  for (const auto* layer : {&sNotesLayer1, &sNotesLayer2})
    for (const Ref<SpriteRenderer>& note : *layer) note->color.a = alpha;
}

void TapAreaController::SetLaneColors(const std::array<Color, 4>& colors) {
  for (size_t i = 0; i < sNotesLayer1.size(); ++i) {
    // With all its pictures, where it has an animator of its own.
    const SceneObject* arrow = sNotesLayer1[i]->Object();
    const Animator* moving = arrow->GetInParents<Animator>();
    // Only an animator directly below the row belongs to a single arrow. One found higher up, such
    // as the row's own, would dye the other lanes too, so then just the sprite's object is dyed.
    if (moving && moving->Object()->Parent() == Object()) arrow = moving->Object();
    Dye(*arrow, colors[i % colors.size()]);
  }
}

void TapAreaController::Dye(const SceneObject& arrow, Color color) {
  if (color == Color()) return;
  for (SpriteRenderer* part : arrow.GetAllInChildren<SpriteRenderer>(true)) {
    // The alpha stays, because UpdateTransparent may have set it.
    part->color = color.WithAlpha(part->color.a);
    part->material = Resources::Load<Material>("Effect/DyeMaterial");
  }
}

// ---- Drawing order -----------------------------------------------------------------------------------

namespace {

std::vector<int> OrdersOf(const std::vector<Ref<SpriteRenderer>>& notes) {
  std::vector<int> orders;
  for (const Ref<SpriteRenderer>& note : notes) orders.push_back(note->sortingOrder);
  return orders;
}

int Lowest(const std::vector<int>& orders) { return orders.empty() ? 0 : *std::ranges::min_element(orders); }

void Shift(const std::vector<Ref<SpriteRenderer>>& notes, const std::vector<int>& orders, int offset) {
  // Counts from the recorded orders and not from the present ones, so repeated calls don't add up:
  // 3 and 5 become 13 and 15 with offset 10, and 5 and 7 with offset 2 after that. The shorter
  // size is the limit in case the layer has changed since it was recorded.
  for (size_t i = 0; i < std::min(notes.size(), orders.size()); ++i)
    notes[i]->sortingOrder = offset + orders[i];
}

}  // namespace

void TapAreaController::PrepareSortingOrderLayer() {
  sortingOrdersLayer1 = OrdersOf(sNotesLayer1);
  sortingOrdersLayer2 = OrdersOf(sNotesLayer2);
}

int TapAreaController::SortingOrderLayer1() const { return Lowest(sortingOrdersLayer1); }
int TapAreaController::SortingOrderLayer2() const { return Lowest(sortingOrdersLayer2); }
void TapAreaController::ChangeSortingOrderLayer1ByOffset(int offset) {
  Shift(sNotesLayer1, sortingOrdersLayer1, offset);
}
void TapAreaController::ChangeSortingOrderLayer2ByOffset(int offset) {
  Shift(sNotesLayer2, sortingOrdersLayer2, offset);
}
void TapAreaController::ChangeLayer1(int order) {
  // Puts the whole layer at one order. The recorded orders stay, so a later shift by offset brings
  // the steps between the pictures back.
  for (const Ref<SpriteRenderer>& note : sNotesLayer1) note->sortingOrder = order;
}
void TapAreaController::ChangeLayer2(int order) {
  for (const Ref<SpriteRenderer>& note : sNotesLayer2) note->sortingOrder = order;
}
