/*
 * Streams the preview of a song over the network and plays it in place of the menu's music, which
 * comes back when the player is closed or a load fails. Play clears the old track and starts Load,
 * which hands the clip to the audio source; FixedStep then moves the bar and calls EndTrack near
 * the end, which goes on, repeats or stops. currentSong is set as soon as a load begins, while the
 * clip arrives later, so the two have to be told apart. Shuffle and repeat are kept in SaveStore
 * and read afresh at each decision.
 */
#include "game/menus/player/MusicPlayerScreen.h"

#include <algorithm>
#include <cstdio>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Random.h"
#include "engine/core/Tween.h"
#include "engine/net/Http.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"

REGISTER(MusicPlayerScreen);

namespace {

constexpr float kSlideSeconds = 0.3f;
constexpr float kEnd = 0.2f;        // so long before its end a track is over …
constexpr float kLastPlace = 0.4f;  // … and this is as far as it can be dragged

// Minutes wrap at 100 so that they keep to two digits: 125 seconds give 02:05, and 6000 give
// 00:00.
std::string Clock(int seconds) {
  char text[16];
  std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60 % 100, seconds % 60);
  return text;
}

}  // namespace

void MusicPlayerScreen::Start() {
  ShowModes();
  ChangeVolume(SettingController::CurrentVolume);
  // The listener captures this, so Destroy has to take it off again by the number kept here.
  volumeListener_ = SettingController::onVolumeChange.Add([this](float volume) { ChangeVolume(volume); });
  AudioManager2::Instance()->otherMusic = audioSource;
  container->SetActive(false);
}

void MusicPlayerScreen::Destroy() {
  // The song is looked at before Forget clears it, as it tells whether the menu's music was held
  // back for this player.
  SettingController::onVolumeChange.Remove(volumeListener_);
  // The next scene may be a toy of the fair, which has no music of its own.
  if (currentSong && Engine::IsRunning()) AudioManager2::Instance()->ResumeMenuMusicSoon();
  Forget();
}

// ---- The panel ---------------------------------------------------------------------------------------

// How far depends on the window, which may have changed since: so it is not there at all while it is away.
void MusicPlayerScreen::SlideTo(bool isShown) {
  // A panel 800 wide waits at -810, which is its own width and 10 more to the left.
  const float away = -10 - UiRect::Of(*container).Size().x;
  // Only a panel that was switched off is put at the far end first. One that is caught halfway
  // turns round from where it is.
  if (isShown && !container->IsActive()) {
    container->SetActive(true);
    Tweens::LocalMoveX(container.Get(), away, 0);
  }
  // A hide still under way would otherwise switch the panel off after it had been called back.
  slide_.Kill();
  slide_ = Tweens::LocalMoveX(container.Get(), isShown ? 0 : away, kSlideSeconds).OnDone([this, isShown] {
    container->SetActive(isShown);
  });
}
void MusicPlayerScreen::OnClickButtonShow() { SlideTo(true); }
void MusicPlayerScreen::OnClickButtonHide() { SlideTo(false); }

void MusicPlayerScreen::Hide() {
  // The load has to stop before Forget: when it is done it reads the name of currentSong, which is
  // null by then.
  loadRoutine_.Stop();
  SetPlaying(false);
  Forget();
  songNameTxt->text = Translated("Music");
  ShowTime(0);
  slide_.Kill();
  container->SetActive(false);
  GiveBackMusic();
}

// That which was paused may be gone by now, with the song that it was a taste of.
void MusicPlayerScreen::GiveBackMusic() {
  AudioManager2::Instance()->PlayBGM();
  AudioManager2::Instance()->ResumeMenuMusic();
}

void MusicPlayerScreen::ShowModes() {
  const int repeat = SaveStore::GetPlayRepeatMusicType();
  btnRandomImage->color = SaveStore::IsPlayRandomMusic() ? Color{1, 1, 1, 1} : offColor;
  btnRepaeatImage->color = repeat == PLAY_REPEAT_NONE ? offColor : Color{1, 1, 1, 1};
  SetTranslatedText(*repeatTypeTxt, repeat == PLAY_REPEAT_ALL   ? "ALL"
                                    : repeat == PLAY_REPEAT_ONE ? "ONE"
                                                                : "");
}

void MusicPlayerScreen::ShowTime(float seconds) {
  songPlayProgress->SetValueWithoutNotify(seconds);
  songTimeTxt->text = Clock(int(seconds));
}

// ---- A song ------------------------------------------------------------------------------------------

void MusicPlayerScreen::Play(SongPtr song) {
  // Choosing the song that is already loaded or loading neither restarts it nor fetches it again.
  if (song == currentSong) return;
  AudioManager2::Instance()->PauseBGM();
  loadRoutine_.Stop();
  SetPlaying(false);
  Forget();
  currentSong = song;
  ShowTime(0);
  // The buttons already look like playing while isPlaying_ is still false. Load reads them when
  // the clip is there, so a pause pressed during the wait holds.
  btnPlay->SetActive(false);
  btnPause->SetActive(true);
  loadRoutine_ = StartRoutine(Load(song->MusicPreviewAssetUrl()));
}

Routine<> MusicPlayerScreen::Load(std::string url) {
  DebugLog::Log("Start play streaming audio: " + url);
  songNameTxt->text = Translated("Loading...");
  const auto call = Http::Send({.url = url});
  co_await Done(call);
  AudioClip* clip = call->reply.IsGood() ? AudioClip::FromBytes(call->reply.body, url) : nullptr;
  if (!clip) {
    Log::Error("No music from " + url + ": " + call->reply.error);
    GiveUp();
    co_return;
  }
  audioSource->clip = clip;
  songNameTxt->text = currentSong->songName;
  // The bar counts in seconds, so ShowTime can put the playing time on it as it is.
  songPlayProgress->maxValue = clip->Length();
  SetPlaying(btnPause->IsActiveSelf());  // unless the player has paused it already
}

// The next press tries again.
void MusicPlayerScreen::GiveUp() {
  SetPlaying(false);
  // This clears currentSong as well; if it stayed, Play would take the same song for one that is
  // already on and return.
  Forget();
  songNameTxt->text = Translated("Music");
  GiveBackMusic();
  ToastManager::Tell("No ads or network is not available, please try again later");
}

void MusicPlayerScreen::Forget() {
  currentSong = nullptr;
  if (!audioSource) return;
  // The clip is taken off the source before it is unloaded, so the source isn't left with one that
  // is gone.
  const Ref<AudioClip> clip = std::exchange(audioSource->clip, nullptr);
  if (clip) Resources::Unload(clip.Get());
}

void MusicPlayerScreen::SetPlaying(bool playing) {
  isPlaying_ = playing;
  if (playing) AudioManager2::Instance()->PauseBGM();
  playing ? audioSource->Play() : audioSource->Pause();
  btnPlay->SetActive(!playing);
  btnPause->SetActive(playing);
}

void MusicPlayerScreen::FixedStep() {
  // Play pressed during a load sets isPlaying_ before there is a clip.
  if (!isPlaying_ || !audioSource->clip) return;
  const float time = audioSource->Time();
  ShowTime(time);
  // A track of 30 seconds counts as over at 29.8.
  if (time >= audioSource->clip->Length() - kEnd) EndTrack();
}

// With repeat on ALL it moves to the next song. With ONE, or when ALL finds no other song, it
// rewinds and plays the same one again; with NONE it rewinds and stays paused.
void MusicPlayerScreen::EndTrack() {
  const int repeat = SaveStore::GetPlayRepeatMusicType();
  const SongPtr next = repeat == PLAY_REPEAT_ALL ? Neighbour(1) : nullptr;
  // Play returns at once for the current song, so a list of one has to take the rewind below, or
  // the track would stay at its end.
  if (next && next != currentSong) return Play(next);
  audioSource->SetTime(0);
  ShowTime(0);
  SetPlaying(repeat != PLAY_REPEAT_NONE);
}

void MusicPlayerScreen::ChangeVolume(float volume) { audioSource->volume = volume; }

// ---- Which song --------------------------------------------------------------------------------------

SongList MusicPlayerScreen::PlayList() const {
  return SongLists::Where(LevelController::ins->listSong,
                          [](const SongPtr& song) { return !song->MusicPreviewAssetUrl().empty(); });
}

// The current song is taken out before the draw, so shuffle doesn't repeat it at once. With
// nothing loaded, the whole list is open.
SongPtr MusicPlayerScreen::AnyOther() const {
  SongList songs = PlayList();
  std::erase(songs, currentSong);
  return songs.empty() ? nullptr : Random::Pick(songs);
}

SongPtr MusicPlayerScreen::Neighbour(int step) const {
  if (SaveStore::IsPlayRandomMusic()) return AnyOther();
  const SongList songs = PlayList();
  if (songs.empty()) return nullptr;
  const auto current = std::find(songs.begin(), songs.end(), currentSong);
  // Nothing is loaded, or the song isn't in this list: forwards begins at the first one, backwards
  // at the last.
  if (current == songs.end()) return step > 0 ? songs.front() : songs.back();
  const int count = int(songs.size());
  // Adding count keeps the number from going below zero: in a list of 5, a step of -1 from place 0
  // gives (0 - 1 + 5) % 5 = 4.
  return songs[(int(current - songs.begin()) + step + count) % count];
}

// ---- Buttons -----------------------------------------------------------------------------------------

void MusicPlayerScreen::OnClickButtonPlay() {
  if (isPlaying_) return;
  if (currentSong) return SetPlaying(true);
  // With no song loaded, the first one is drawn at random even when shuffle is off.
  if (const SongPtr song = AnyOther()) Play(song);
}
void MusicPlayerScreen::OnClickButtonPause() { SetPlaying(false); }

void MusicPlayerScreen::OnClickButtonNext(bool showAd) {
  const SongPtr next = Neighbour(1);
  if (!next) return;
  Play(next);
  if (showAd) AdsManager::ShowBetween(true, [] {});
}
void MusicPlayerScreen::OnClickButtonPrevious() {
  const SongPtr previous = Neighbour(-1);
  if (!previous) return;
  Play(previous);
  AdsManager::ShowBetween(true, [] {});
}

void MusicPlayerScreen::OnClickButtonRandomMusic() {
  SaveStore::SetPlayRandomMusic(SaveStore::IsPlayRandomMusic() ? 0 : 1);
  ShowModes();
}
void MusicPlayerScreen::OnClickButtonRepeatMusic() {
  // Goes round in the order of the enum: none, one, all, and none again.
  SaveStore::SetPlayRepeatMusicType((SaveStore::GetPlayRepeatMusicType() + 1) % 3);
  ShowModes();
}

// The bar itself follows the music in small steps.
void MusicPlayerScreen::OnSongProgressChanged(float seconds) {
  // With the music at 42 seconds, a value of 42.6 is passed over, while one of 50 moves the track.
  if (!audioSource->clip || std::abs(seconds - audioSource->Time()) <= 1) return;
  // In a clip of 30 seconds a drag gets to 29.6 at most, short of the 29.8 where FixedStep would
  // end it. The inner max keeps the upper bound from falling below zero for a very short clip,
  // which std::clamp doesn't allow.
  audioSource->SetTime(std::clamp(seconds, 0.f, std::max(0.f, audioSource->clip->Length() - kLastPlace)));
  ShowTime(audioSource->Time());  // also while it is paused
}
