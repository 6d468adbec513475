/*
 * Puts a singer on a place of the battle board, takes it off again, and shows its numbers, blows
 * and music. A singer standing free in the scene comes in person, while others are copied, and
 * dontDestroy remembers which it was for the way out. Joining and leaving mirror each other: the
 * object is added to the battle clock and removed from it, and offsetLayer is added to its sorting
 * order and subtracted again. Health itself lies in the singer's MusicBattleCharacter; the slot
 * reads it for the rules and animates the bar separately.
 */
#include "game/modes/battle/BattleCharacterSlot.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/MusicBattleCharacter.h"
#include "game/modes/battle/MusicBattleController.h"
#include "game/modes/battle/MusicBattleGameController.h"

REGISTER_FOR_PACKS(BattleCharacterSlot);

namespace {

constexpr float kRunUp = 3, kEntrance = 0.5f;  // width and seconds

MusicBattleController& Clock() { return *MusicBattleGameController::instance->battleMusicLoopController; }

// Where a singer fights already; none while it is free.
const BattleCharacterSlot* PlaceOf(const LoopCharacter& fighter) {
  // Being a child of a slot isn't enough: a singer who is shrinking away is still under the slot
  // that has let it go, and counts as free.
  const auto* slot = fighter.Object()->GetInParents<BattleCharacterSlot>();
  return slot && slot->character.Get() == &fighter ? slot : nullptr;
}

}  // namespace

// Null changes nothing. Whoever stood here leaves first, so when the same singer is sent again,
// PlaceOf no longer finds it taken and it can come back itself.
void BattleCharacterSlot::SetCharacter(Ref<LoopCharacter> next) {
  if (!next) return;
  DestroyCharacter();
  const BattleCharacterSlot* taken = PlaceOf(*next);
  const bool comesItself = next->StandsInScene() && !taken;
  character = comesItself ? next.Get() : Instantiate(next, Object());
  character->dontDestroy = comesItself;
  // The copy was made from a singer already raised by its own slot's offset. That is taken off
  // here, before Place adds the offset of this slot.
  if (taken) character->SetSortingOrder(character->GetSortingOrder() - taken->offsetLayer);
  character->Object()->name = next->Object()->name;
  Place(*character);
  character->PrepareForBattle();
  // A singer who comes back still has the hp of its last fight, so it is filled up again.
  character->musicBattleCharacter->hp = character->musicBattleCharacter->maxHp;
  ShowNumbers();
}

void BattleCharacterSlot::Place(LoopCharacter& next) {
  SceneObject* object = next.Object();
  // This stops the shrinking that DestroyCharacter began, and with it the end step that would hide
  // or destroy the object. The scale set below undoes what has shrunk so far.
  Tweens::Kill(object->Self());  // it may be on its way out
  object->SetParent(Object(), false);
  object->SetActive(true);
  object->SetLayer(Object()->Layer(), true);
  // Mirrored when the side and isRight differ, so a singer with isRight set keeps its own
  // direction on the player's side and is turned on the other.
  object->SetLocalScale(isMyPlayer == next.isRight ? Vec3(1, 1, 1) : Vec3(-1, 1, 1));
  next.SetPosition(Object()->Position() + offsetPosition * Object()->WorldScale().y);
  if (next.spriteRenderers.empty()) next.LoadSpriteRenderer();
  next.SetSortingOrder(next.GetSortingOrder() + offsetLayer);
  Clock().Add(object);

  // Read after SetPosition, as it is where the entrance ends. The player's singers start 3 units
  // to the left of it, the others 3 to the right.
  const Vec3 place = object->LocalPosition();
  object->SetLocalPosition({place.x + (isMyPlayer ? -kRunUp : kRunUp), place.y, place.z});
  Tweens::LocalMoveX(object, place.x, kEntrance).Ease(Ease::OutBack);
}

// The place is free at once, while the object goes on shrinking for 0.2 seconds. What the end step
// needs is therefore copied into locals before character is cleared.
void BattleCharacterSlot::DestroyCharacter() {
  if (!character) return;
  SceneObject* object = character->Object();
  Clock().Remove(object);
  Tweens::Kill(object->Self());
  character->StopAnimationLoop();
  character->SetSortingOrder(character->GetSortingOrder() - offsetLayer);
  const bool comesBack = character->dontDestroy;
  Tweens::Scale(object, 0, 0.2f).OnDone([=] { comesBack ? object->SetActive(false) : DestroyLater(object); });
  character = nullptr;
  if (healthSlider) healthSlider->Object()->SetActive(false);
  if (audioSource) audioSource->Stop();
}

// An empty place gives a fighter with 0 hp, which the rules treat like a fallen one.
BattleFighter BattleCharacterSlot::Fighter() const {
  if (!character) return {};
  const MusicBattleCharacter& numbers = *character->musicBattleCharacter;
  return {numbers.hp, numbers.attack, numbers.defense, numbers.speed};
}

void BattleCharacterSlot::PlayMusic(int loopIndex, float loopLength) {
  if (character && audioSource) character->PlayLoop(*audioSource, loopIndex, loopLength);
}

// ---- What is seen of a fight -------------------------------------------------------------------------

void BattleCharacterSlot::ShowNumbers() {
  const MusicBattleCharacter& numbers = *character->musicBattleCharacter;
  if (attackText) attackText->text = std::to_string(numbers.attack);
  if (defenseText) defenseText->text = std::to_string(numbers.defense);
  if (healthSlider) healthSlider->Object()->SetActive(true);
  ShowHealth(numbers.maxHp, 0);
}

// Somebody must stand here if there is a slider, since maxHp is read from them. The text stops at
// 0 for hp below it. With 3 hp of 12 the bar moves to 0.25, and the max keeps a maxHp of 0 from
// dividing by zero.
void BattleCharacterSlot::ShowHealth(int hp, float seconds) {
  if (healthText) healthText->text = std::to_string(std::max(hp, 0));
  if (!healthSlider) return;
  const float share = float(hp) / float(std::max(1, character->musicBattleCharacter->maxHp));
  Tweens::Kill(healthSlider->Self());
  Tweens::Value(healthSlider->Self(), healthSlider->Value(), share, seconds,
                [bar = healthSlider.Get()](float value) { bar->SetValue(value); });
}

void BattleCharacterSlot::PlayAttackEffect(SceneObject* target) {
  if (!character || !character->effectAttack) return;
  // The copy belongs to no slot, so it goes on if the attacker leaves, and removes itself after a
  // second.
  SceneObject* effect = Instantiate(character->effectAttack);
  effect->SetPosition(target->Position());
  effect->SetRotation(0);
  effect->SetLocalScale(2);
  Tweens::Delayed(effect->Self(), 1, [effect] { DestroyLater(effect); });
}

void BattleCharacterSlot::PlayDamageReceived(int damage) {
  if (!damageReceivedText) return;
  SceneObject* text = damageReceivedText->Object();
  damageReceivedText->text = "-" + std::to_string(damage);
  // Without this, the end of an earlier rise would hide the new number too soon.
  Tweens::Kill(text->Self());
  text->SetLocalPosition({});
  text->SetActive(true);
  Tweens::LocalMoveY(text, 2, 0.3f).OnDone([text] { text->SetActive(false); });
}

void BattleCharacterSlot::Cheer() {
  if (!character) return;
  const Vec3 place = character->Object()->LocalPosition();
  // Place 0 starts at once, place 2 after 0.24 seconds.
  const float late = 0.12f * float(slotIndex);  // not all at once
  Tweens::LocalJump(character->Object(), place, 0.5f, 1, 0.5f).Delay(late).Repeat(-1);
}
