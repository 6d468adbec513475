/*
 * Queries give constant answers and the change calls leave the map as it is, so a swap or
 * replacement is not visible in a later query.
 */
#include "game/stage/MapData.h"

void MapData::Start() {}
// The string argument is ignored; the vector is empty, so check its size before taking a first
// element.
std::vector<Ref<Character>> MapData::GetMyPlayer(const std::string&) const { return {}; }
std::vector<Ref<Character>> MapData::GetOpPlayer(const std::string&) const { return {}; }
std::vector<Ref<Character>> MapData::GetGirlFriendPlayer(const std::string&) const { return {}; }
std::vector<Ref<Character>> MapData::GetPlayer(const std::string&) const { return {}; }
std::vector<Ref<Character>> MapData::GetPlayers(const BoxBaseData&) { return {}; }
void MapData::ChangeMyPlayerInMap(Ref<SceneObject>) {}
void MapData::ChangeOpPlayerInMap(Ref<SceneObject>) {}
void MapData::ChangeGirlfriendInMap(Ref<SceneObject>) {}
// None of the three arguments is read, so both characters keep their data.
void MapData::ChangeCharacterInfo(Ref<Character>, Ref<Character>, CharacterRole) {}
void MapData::SwapCharacter(Ref<Character>, Ref<Character>, bool) {}
void MapData::SwapCharacter() {}
bool MapData::IsValidCharacterFormat(const Character&) { return false; }
// With both voice checks false, callers take their path for a stage without voices.
bool MapData::HasVoicePlayer() const { return false; }
bool MapData::HasBothVoicePlayer() const { return false; }
// Zero for the tempo on either side; do not divide by it.
float MapData::VoiceBpmBefore() const { return 0; }
float MapData::VoiceBpmAfter() const { return 0; }
float MapData::CameraWidth() const { return 0; }
float MapData::DataOffsetTime() const { return 0; }
void MapData::ResetVideoPlayerPositionToDefault() {}
void MapData::DisableAllInGameTextAnimation() {}
