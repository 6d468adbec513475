/*
 * Both Init overloads return false and the other methods change nothing, so GetNextNote hands back
 * an empty list.
 */
#include "game/play/LevelData.h"

bool LevelData::Init(const std::string&, Ref<MapData>) { return false; }
bool LevelData::Init(Ref<TextAsset>) { return false; }
void LevelData::CalculateOffsetSortingOrderForEachNote(float) {}
void LevelData::PrepareVoiceData(const LevelData&, const MapData&) {}
NoteList LevelData::GetNextNote(float) { return {}; }
void LevelData::CaculateMidi() {}
