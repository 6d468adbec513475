/*
 * Start, Frame and the skip button handler return without any effect.
 */
#include "game/presentation/MusicTimeBar.h"

void MusicTimeBar::Start() {}
void MusicTimeBar::Frame() {}
void MusicTimeBar::OnBtnSkipTimeClick() {}
