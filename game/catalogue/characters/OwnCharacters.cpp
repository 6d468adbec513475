/*
 * Keeps the ids of the player's own characters as one text in Preferences, read anew by each call.
 * The records lie in separate files, which LoadCharacterList reads through CharacterGifData.
 */
#include "game/catalogue/characters/OwnCharacters.h"

#include <algorithm>

#include "engine/core/Split.h"
#include "engine/storage/Preferences.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/characters/CharacterResource.h"

static constexpr char kKey[] = "GifBoyfriends";

void OwnCharacters::AddNewCharacter(const std::string& id) {
  const std::string list = Preferences::GetText(kKey, "");
  DebugLog::Log("AddNewCharacter GifBoyfriends: " + list + " id: " + id);
  if (list.empty()) return Preferences::SetText(kKey, id);
  // Adding "a" to "b,c" gives "a,b,c". An id already listed keeps its place.
  if (!IsListed(id)) Preferences::SetText(kKey, id + "," + list);
}

void OwnCharacters::RemoveCharacter(const std::string& id) {
  const std::string list = Preferences::GetText(kKey, "");
  DebugLog::Log("RemoveCharacter GifBoyfriends: " + list + " id: " + id);
  if (list.empty()) return;
  auto ids = SplitFilled(list, ",");
  const auto found = std::ranges::find(ids, id);
  if (found == ids.end()) return;
  ids.erase(found);
  std::string rest;
  // The first id is told by its address, not its text, and gets no comma before it. Removing the
  // only id leaves an empty text.
  for (const std::string& other : ids) rest += (&other == &ids.front() ? "" : ",") + other;
  Preferences::SetText(kKey, rest);
}

bool OwnCharacters::IsListed(const std::string& id) {
  const auto ids = SplitFilled(Preferences::GetText(kKey, ""), ",");
  return std::ranges::find(ids, id) != ids.end();
}

std::vector<Ref<CharacterResource>> OwnCharacters::LoadCharacterList() {
  const std::string list = Preferences::GetText(kKey, "");
  DebugLog::Log("LoadCharacterList GifBoyfriends: " + list);
  std::vector<Ref<CharacterResource>> characters;
  // An id without a readable record is skipped here but stays in the list.
  for (const std::string& id : SplitFilled(list, ","))
    if (auto data = CharacterGifData::LoadById(id))
      characters.push_back(CharacterResource::FromGifData(std::move(*data)));
  return characters;
}
