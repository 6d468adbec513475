/*
 * Transport calls have no effect and the queries are constant: after ChangeTime(30), GetTime still
 * returns 0.
 */
#include "game/play/MusicPlayer.h"

void MusicPlayer::LoadSongAudio(SongPtr, Ref<AudioClip>) {}
void MusicPlayer::LoadSongAudio(SongPtr, Ref<MapData>) {}
// Stays false after either LoadSongAudio overload, so a loop that waits for true would not end.
bool MusicPlayer::IsAudioLoaded() const { return false; }
void MusicPlayer::Dispose() {}
void MusicPlayer::Play() {}
void MusicPlayer::Pause() {}
void MusicPlayer::ChangeTime(float) {}
float MusicPlayer::GetTime() const { return 0; }
float MusicPlayer::GetLength() const { return 0; }
void MusicPlayer::ChangePlaybackSpeed(float) {}
void MusicPlayer::SetVolume(bool, float) {}
void MusicPlayer::OnAudioClipLoaded() {}
