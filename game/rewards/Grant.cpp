/*
 * Writes everything that a Grant holds to the save, one kind after the other; empty parts change
 * nothing.
 */
#include "game/rewards/Grant.h"

#include "game/save/SaveStore.h"

void Grant::Give() const {
  if (coins != 0) SaveStore::AddCoins(coins);
  for (const auto& [item, count] : tickets) SaveStore::AddGachaItem(item, count);
  // The store takes a total for boosts, so the new ones are added to the old count.
  for (const auto& [type, count] : boosts)
    SaveStore::SetBoostItemCount(type, SaveStore::GetBoostItemCount(type) + count);
  for (const Skin& skin : skins) SaveStore::SetCharacterUnlocked(skin.prefix, skin.id, 1);
  for (const InMode& song : songs) SaveStore::SetSongUnlocked(song.mode, song.id, 1);
  for (const InMode& week : weeks) SaveStore::SetWeekUnlocked(week.mode, week.id, 1);
}
