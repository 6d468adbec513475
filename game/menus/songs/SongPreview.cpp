/*
 * Fetches a song's preview after a short wait and plays it over the menu music. Play replaces a
 * load that is still running, Load swaps the clips once the reply is in, and EndClip unloads the
 * old clip and brings the menu music back. The remembered song_ decides whether Enable starts
 * again.
 */
#include "game/menus/songs/SongPreview.h"

#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/audio/AudioManager2.h"

REGISTER(SongPreview);

// The player may only be passing by.
constexpr float kSecondsBefore = 0.25f;

bool SongPreview::IsThereFor(const Song& song) {
  return GameConfig::SONG_MUSIC_PREVIEW_ENABLE >= 1 && !song.MusicPreviewAssetUrl().empty();
}

void SongPreview::Play(SongPtr song) {
  song_ = song;
  // Stopping the old load first means that quick passing from song to song sends no request for
  // those left within the wait.
  loading_.Stop();
  if (!IsThereFor(*song)) return EndClip();
  loading_ = StartRoutine(Load(song->MusicPreviewAssetUrl()));
}

void SongPreview::PlayById(std::string id) {
  const SongPtr song = SongLists::Find(LevelController::ins->listAllSongs, id);
  song ? Play(song) : Stop();
}

void SongPreview::Stop() {
  Keep();
  EndClip();
}

void SongPreview::Keep() {
  // With no song remembered, a later Enable starts nothing.
  song_ = nullptr;
  loading_.Stop();
}

void SongPreview::Enable() {
  if (song_) Play(song_);
}

void SongPreview::Disable() {
  // song_ is kept here, unlike in Stop, so that Enable can play it again.
  loading_.Stop();
  EndClip();
}

Routine<> SongPreview::Load(std::string url) {
  co_await Seconds(kSecondsBefore);
  const auto call = Http::Send({.url = url});
  co_await Done(call);
  if (!call->reply.IsGood()) Log::Warning("No preview from " + url + ": " + call->reply.error);
  AudioClip* clip = call->reply.IsGood() ? AudioClip::FromBytes(call->reply.body, url) : nullptr;
  // The old clip goes on until the reply is in, and ends even if the new one failed.
  EndClip();
  if (!clip) co_return;
  clip_ = clip;
  AudioManager2::Instance()->PlayBGMusicTemp(clip_, false);
}

void SongPreview::EndClip() {
  if (!clip_) return;
  AudioManager2& audio = *AudioManager2::Instance();
  // Asked before the clip is stopped and unloaded; if other music has taken over since, it is
  // neither stopped nor replaced.
  const bool isHeard = audio.GetBgmClip() == clip_;
  if (isHeard) audio.StopBGM();
  Resources::Unload(clip_.Get());
  if (isHeard) audio.ResumeMenuMusic();
}
