/*
 * Offers the chosen boyfriend, girlfriend and opponent as read-only references to
 * default-constructed selections. Resetting, random picks and downloads don't alter those objects,
 * and lookups return null or empty results.
 */
#include "game/selection/SelectedCharacterResource.h"

Routine<Ref<SceneObject>> SelectedCharacter::LoadRoutine() const { co_return Ref<SceneObject>{}; }
// Code that multiplies a reward by this gets 0: 100 coins become 0.
int SelectedCharacter::GetCoinMultiplier() const { return 0; }
std::vector<Ref<BaseSkill>> SelectedCharacter::GetSkills() const { return {}; }
bool SelectedCharacter::IsVoiceEnabled() const { return false; }
const SelectedCharacter& SelectedCharacterResource::Boyfriend() {
  // Each of the three accessors owns its own static, so the references point to different objects
  // and stay valid between calls.
  static SelectedCharacter none;
  return none;
}
const SelectedCharacter& SelectedCharacterResource::Girlfriend() {
  static SelectedCharacter none;
  return none;
}
const SelectedCharacter& SelectedCharacterResource::Opponent() {
  static SelectedCharacter none;
  return none;
}
void SelectedCharacterResource::ResetSelectedCharacter() {}
// 0 for any character kind passed in.
int SelectedCharacterResource::GetSelectedCharacterType(const std::string&) { return 0; }
CharacterGifData SelectedCharacterResource::GetCharacterGifData(const std::string&) const { return {}; }
Ref<CharacterResourceCollection> SelectedCharacterResource::GetCollection(const std::string&) const {
  return nullptr;
}
// False for all three random picks, whatever number is given; the selection is unchanged.
bool SelectedCharacterResource::RandomBoyfriendSelect(int) { return false; }
bool SelectedCharacterResource::RandomGirlfriendSelect(int) { return false; }
bool SelectedCharacterResource::RandomOPSelect(int) { return false; }
// The three routines complete without loading or downloading, so check the collection afterwards.
Routine<> SelectedCharacterResource::LoadResourceManagerCor() { co_return; }
Routine<> SelectedCharacterResource::DownloadResourceManagerCor() { co_return; }
Routine<> SelectedCharacterResource::DownloadCustomCharacterCor() { co_return; }
void SelectedCharacterResource::DeleteAllDownloadedAssetFiles() {}
void SelectedCharacterResource::OnInit() {}
