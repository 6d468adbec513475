/*
 * Looks up the parts that characters are made of and keeps the list of made characters in one data
 * file, read and written whole. A character holds its parts by id alone, and it is complete once
 * every part type has an id.
 */
#include "game/loopmixer/maker/CharacterParts.h"

#include <algorithm>

#include "game/save/DataFileStore.h"

REGISTER(ListCharacterPartData);

static constexpr char kFile[] = "CharacterMakerData";

const CharacterPartData* ListCharacterPartData::Find(const std::string& id) const {
  const auto found = std::ranges::find(listCharacterPartData, id, &CharacterPartData::id);
  // Points into the list's own storage, so it goes stale when the vector grows or is replaced.
  return found == listCharacterPartData.end() ? nullptr : &*found;
}

std::string& CharacterMakerData::IdOf(CharacterPartType type) {
  // The type is the index, so the order must be that of CharacterPartType: Music, the last, has
  // index 5 and gives musicId.
  std::string* const ids[kCharacterPartTypes] = {&headId, &eyesId, &mouthId, &bodyId, &accessoryId, &musicId};
  return *ids[int(type)];
}

bool CharacterMakerData::IsCharacterComplete() const {
  for (int type = 0; type < kCharacterPartTypes; ++type)
    if (IdOf(CharacterPartType(type)).empty()) return false;
  return true;
}

std::vector<CharacterMakerData> CharacterMakerData::GetListCharacterMakerData() {
  return DataFileStore::Load<std::vector<CharacterMakerData>>(kFile).value_or(
      std::vector<CharacterMakerData>());
}
bool CharacterMakerData::SaveListCharacterMakerData(const std::vector<CharacterMakerData>& characters) {
  return DataFileStore::Save(characters, kFile);
}
