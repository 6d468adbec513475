/*
 * Button handlers, playback and hiding change nothing, and no handler calls another one.
 */
#include "game/menus/songs/MusicPlayerScreen.h"

#include "engine/audio/AudioSource.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

REGISTER(MusicPlayerScreen);

void MusicPlayerScreen::OnClickButtonShow() {}
// The shared pointer is taken by value and released on return, so the screen keeps no hold on the
// song.
void MusicPlayerScreen::Play(std::shared_ptr<Song>) {}
// False even straight after Play, so it can't confirm that a song has started.
bool MusicPlayerScreen::IsPlaying() const { return false; }
void MusicPlayerScreen::ChangeVolume(float) {}
void MusicPlayerScreen::OnClickButtonPlay() {}
void MusicPlayerScreen::OnClickButtonPause() {}
void MusicPlayerScreen::OnClickButtonNext(bool) {}
void MusicPlayerScreen::OnClickButtonPrevious() {}
void MusicPlayerScreen::OnClickButtonRandomMusic() {}
void MusicPlayerScreen::OnClickButtonRepeatMusic() {}
void MusicPlayerScreen::OnClickButtonHide() {}
void MusicPlayerScreen::OnSongProgressChanged(float) {}
void MusicPlayerScreen::Hide() {}
