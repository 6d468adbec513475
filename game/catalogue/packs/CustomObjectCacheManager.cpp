/*
 * Keeps one loaded template for each character role and skin kind, so that they needn't be loaded
 * when a song starts. PreloadAll asks the selection classes what is in use and fills the slots one
 * after another through Fill; Slot gives access to a slot by its stored-key prefix, and Clear
 * empties them.
 */
#include "game/catalogue/packs/CustomObjectCacheManager.h"

#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/PlayerStorage.h"

REGISTER(CustomObjectCacheManager);

// Points at the member itself, so the caller can read or replace what is kept. An unknown prefix
// gives null.
Ref<SceneObject>* CustomObjectCacheManager::Slot(const std::string& prefix) {
  const std::pair<const char*, Ref<SceneObject>*> slots[] = {
      {"", &boyfriend},
      {"GF-", &girlfriend},
      {"OP-", &opponent},
      {SkinKind::Note.prefix, &noteTheme},
      {SkinKind::CountDownStartGame.prefix, &countDownStartGame},
      {SkinKind::ComboText.prefix, &comboText},
      {SkinKind::ComboTextEachTurn.prefix, &comboTextEachTurn},
      {SkinKind::HealthBar.prefix, &healthBar},
      {SkinKind::TouchEffect.prefix, &touchEffect}};
  for (const auto& [name, slot] : slots)
    if (prefix == name) return slot;
  return nullptr;
}

// Has to name the same members as Slot; one left out here would keep its old template.
void CustomObjectCacheManager::Clear() {
  for (Ref<SceneObject>* slot : {&boyfriend, &girlfriend, &opponent, &noteTheme, &countDownStartGame,
                                 &comboText, &comboTextEachTurn, &healthBar, &touchEffect})
    *slot = nullptr;
}

Routine<> CustomObjectCacheManager::PreloadAll() {
  if (SceneLoading* overlay = SceneLoading::Instance())
    overlay->ShowCustomLoadingText(Translated("Preload custom skins ..."));

  auto* characters = SelectedCharacterResource::Instance();
  // A role without a custom character is passed over, and its slot keeps what it had.
  if (PlayerStorage::HasCustomBoyfriend()) co_await Fill(boyfriend, characters->Boyfriend().LoadRoutine());
  if (PlayerStorage::HasCustomOpponent()) co_await Fill(opponent, characters->Opponent().LoadRoutine());
  if (PlayerStorage::HasCustomGirlfriend()) co_await Fill(girlfriend, characters->Girlfriend().LoadRoutine());
  co_await NextFrame();
  // Those whose look is the game's own have nothing to load.
  co_await Fill(noteTheme, SelectedNoteResource::Instance()->LoadInUse());
  co_await Fill(countDownStartGame, SelectedCountDownStartGameResource::Instance()->LoadInUse());
  co_await Fill(comboText, SelectedComboTextResource::Instance()->LoadInUse());
  co_await Fill(healthBar, SelectedHealthBarResource::Instance()->LoadInUse());
  co_await Fill(touchEffect, SelectedTouchEffectResource::Instance()->LoadInUse());
  co_await Fill(comboTextEachTurn, SelectedComboTextEachTurnResource::Instance()->LoadInUse());
}

// Takes the routine by value, so that it lives on while this one waits. The slot is a reference
// and has to outlast the wait, which members of this object do.
Routine<> CustomObjectCacheManager::Fill(Ref<SceneObject>& slot, Routine<Ref<SceneObject>> loading) {
  const Ref<SceneObject> loaded = co_await std::move(loading);
  // Nothing loaded leaves the earlier template in place; emptying is left to Clear.
  if (loaded) slot = loaded;
}
