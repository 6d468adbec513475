/*
 * Describes a character with no name, skills, voice or downloaded asset.
 */
#include "game/presentation/CharacterResource.h"

std::string CharacterResource::GetDisplayName() const { return {}; }
bool CharacterResource::IsAvaiable() const { return false; }
std::vector<Ref<BaseSkill>> CharacterResource::Skills() const { return {}; }
// Stays false after SetVoiceEnabled(true), because that call stores nothing.
bool CharacterResource::IsVoiceEnabled() const { return false; }
void CharacterResource::SetVoiceEnabled(bool) const {}
bool CharacterResource::IsDownloaded() const { return false; }
// The coroutine completes normally with a null Ref, so success has to be judged from the value and
// not from completion.
Routine<Ref<SceneObject>> CharacterResource::Load() { co_return Ref<SceneObject>{}; }
void CharacterResource::DeleteDownloadedAsset() const {}
Ref<CharacterResource> CharacterResource::FromGifData(CharacterGifData, bool) { return nullptr; }
