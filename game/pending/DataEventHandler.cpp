/*
 * Handles note event data with nothing loaded: SetData keeps nothing, triggering and skipping do
 * nothing, and times for a step or beat are zero.
 */
#include "game/stage/DataEventHandler.h"

void DataEventHandler::Start() {}
void DataEventHandler::Frame() {}
void DataEventHandler::ExportNoteEventData() {}
void DataEventHandler::ExportNoteEventDataFromJson() {}
void DataEventHandler::SetData(Ref<TextAsset>) {}
void DataEventHandler::TriggerEvent(float) {}
void DataEventHandler::SkipEventToTime(float) {}
// Null stands for no next event, so callers must test it before reading fields.
const NoteEventData* DataEventHandler::GetNextEvent() const { return nullptr; }
float DataEventHandler::GetTimeByCurStep(float) const { return 0; }
float DataEventHandler::GetTimeByCurBeat(float) const { return 0; }
