/*
 * Loading, seeking and tempo calls have no effect, and the queries return constants, so the order
 * of calls makes no difference to their answers.
 */
#include "game/play/MusicController.h"

void MusicController::Frame() {}
void MusicController::Init(SongPtr, Ref<GameController>) {}
void MusicController::LoadLevelData(SongPtr) {}
// Returns without calling OnMusicLoaded or OnMusicLoadError, so do not wait on either after this
// call.
void MusicController::LoadMusic(SongPtr) {}
void MusicController::OnMusicLoaded() {}
void MusicController::OnMusicLoadError() {}
void MusicController::ApplySongTimeRange() {}
void MusicController::resetData() {}
void MusicController::Dispose() {}
void MusicController::PauseMusic() {}
float MusicController::GetCurrentTimePlay() const { return 0; }
void MusicController::SetTimePlayMusic(float) {}
// The end is not reported at any time, whatever GetCurrentTimePlay gives.
bool MusicController::CheckEndSong() { return false; }
int MusicController::GetGameStarByNotePass() const { return 0; }
void MusicController::ChangeBPM(int) {}
int MusicController::GetStepAtTime(float) const { return 0; }
NotePtr MusicController::GetNextNote(float) { return {}; }
void MusicController::SkipNoteToTime(float) {}
void MusicController::DebugSeekNoteToTime(float) {}
// Yields an empty NotePtr for each time and lane; test it before dereferencing.
NotePtr MusicController::GetNoteByTime(float, int) const { return {}; }
NotePtr MusicController::GetNextNoteSwap(float, int) const { return {}; }
int MusicController::GetMaxNoteByTag(const std::string&, bool, float) const { return 0; }
