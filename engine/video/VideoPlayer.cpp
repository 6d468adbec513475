/*
 * Loads a video in the background, then decodes one picture at a time for the playback clock and
 * puts it into a texture. Prepare gives each request a number and gets the data from a clip, the
 * web or a file; all three ways end in Take, which swaps in the new video and decoder. From then
 * on Frame asks for the picture of the current time and sends the events that follow from what
 * changed since the frame before. Jobs write into shared holders, and only their callbacks touch
 * the player.
 */
#include "engine/video/VideoPlayer.h"

#include <algorithm>
#include <utility>

#include "engine/app/Engine.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "engine/video/VideoData.h"
#include "engine/video/VideoDecoder.h"

REGISTER_FOR_PACKS(VideoPlayer);

// ---- Preparing ---------------------------------------------------------------------------------------

bool VideoPlayer::IsAsked() const { return request_ > 0 && askedClip_ == clip && askedAddress_ == address; }
// Changing clip or address makes this false at once, even while video_ still holds the earlier
// one, so Length is 0 and Sound is null until the new one is there.
bool VideoPlayer::IsPrepared() { return IsAsked() && video_; }
float VideoPlayer::Length() { return IsPrepared() ? float(video_->Seconds()) : 0; }
std::shared_ptr<AudioData> VideoPlayer::Sound() { return IsPrepared() ? video_->sound : nullptr; }

void VideoPlayer::Prepare() {
  // A request that failed has neither flag nor video, so asking again tries again.
  if (IsAsked() && (loading_ || video_)) return;
  askedClip_ = clip;
  askedAddress_ = address;
  loading_ = true;
  video_ = nullptr;
  const int request = ++request_;
  if (clip) {
    // The clip has its data at hand; the empty job only moves Take, and with it onPrepared, out of
    // this call.
    Background::Run([] {}, Bind([this, request, video = clip->Data()] { Take(request, video, "no video"); }));
  } else if (Url::IsWeb(address)) {
    // All of it first: a song must not stand still for its video.
    Http::Send({.url = address}, Bind([this, request](const HttpReply& reply) {
                 if (!reply.IsGood()) return Take(request, nullptr, reply.error);
                 Read(request, {{}, std::make_shared<const std::string>(reply.body)});
               }));
  } else {
    Read(request, {Files::FromAddress(address).value_or(address), nullptr});
  }
}

void VideoPlayer::Read(int request, MediaSource source) {
  // The job fills these two holders and the callback reads them afterwards, so the job needs
  // nothing of the player itself.
  auto video = std::make_shared<std::shared_ptr<VideoData>>();
  auto error = std::make_shared<std::string>();
  Background::Run([=] { *video = VideoData::Read(source, *error); },
                  Bind([=, this] { Take(request, *video, *error); }));
}

void VideoPlayer::Take(int request, std::shared_ptr<VideoData> video, const std::string& error) {
  if (request != request_) return;
  loading_ = false;
  if (!video) {
    // Otherwise a later Prepare that succeeds would start playing unasked.
    playsWhenPrepared_ = false;
    Log::Error("video " + (askedClip_ ? askedClip_->path : askedAddress_) + ": " + error);
    return onError.Invoke(error);
  }
  // A time that was set while loading is set again once video_ is there, so that SetTime marks the
  // seek and onSeekCompleted follows.
  const float start = Time();
  video_ = std::move(video);
  decoder_ = std::make_shared<VideoDecoder>(video_->source);
  // A job of the earlier decoder may still run; its callback returns without clearing this flag,
  // so it has to be cleared here.
  decoding_ = false;
  // No time equals -1, so the next Frame decodes even at time 0.
  decodedFor_ = -1;
  if (start > 0) SetTime(start);
  if (std::exchange(playsWhenPrepared_, false)) Play();
  onPrepared.Invoke();
}

// ---- Playing -----------------------------------------------------------------------------------------

void VideoPlayer::Play() {
  if (!IsPrepared()) {
    playsWhenPrepared_ = CanPlay();
    return Prepare();
  }
  if (IsPlaying()) return;
  // If the time fell since the last frame, Tell must not take this start for a new round of a
  // loop.
  jumped_ = true;
  Playback::Play();
}

void VideoPlayer::Pause() {
  playsWhenPrepared_ = false;
  Playback::Pause();
}

void VideoPlayer::Stop() {
  playsWhenPrepared_ = false;
  Playback::Stop();
}

void VideoPlayer::SetTime(float seconds) {
  Playback::SetTime(seconds);
  jumped_ = seeked_ = IsPrepared();
}

void VideoPlayer::Frame() {
  if (decodedFor_ != Time()) DecodePicture();
  Tell();
}

void VideoPlayer::Tell() {
  const bool plays = IsPlaying(), wasPlaying = std::exchange(wasPlaying_, plays);
  // Taken before any event is sent: a listener that seeks or plays sets it anew for the next
  // frame.
  const bool jumped = std::exchange(jumped_, false);
  const float time = Time(), last = std::exchange(lastTime_, time);
  if (plays && !wasPlaying) onStart.Invoke();
  if (std::exchange(seeked_, false)) onSeekCompleted.Invoke();
  // In a loop the time falls, say from 29.9 to 0.1, while it still plays. Without one it stops
  // exactly at Length; a pause at 12 of 30 seconds is no end.
  if (wasPlaying && !jumped && (plays ? time < last : time > 0 && time == Length())) onEnd.Invoke();
}

// ---- Pictures ----------------------------------------------------------------------------------------

Texture* VideoPlayer::Picture() {
  if (Engine::IsHeadless() && IsPrepared()) Show(decoder_->ReadAt(Time()));
  return texture_.get();
}

void VideoPlayer::DecodePicture() {
  // While a job runs decodedFor_ stays as it is, so a later Frame tries again with the time of
  // that moment, and the pictures between are skipped.
  if (!IsPrepared() || decoding_) return;
  decodedFor_ = Time();
  if (Engine::IsHeadless()) {
    if (onPicture.HasListeners() && Show(decoder_->ReadAt(decodedFor_))) onPicture.Invoke();
    return;
  }
  decoding_ = true;
  auto picture = std::make_shared<std::optional<Bitmap>>();
  Background::Run([picture, decoder = decoder_, time = decodedFor_] { *picture = decoder->ReadAt(time); },
                  Bind([this, picture, decoder = decoder_] {
                    // Take has put in another decoder meanwhile, so this picture is of the earlier
                    // video.
                    if (decoder != decoder_) return;
                    decoding_ = false;
                    if (Show(*picture)) onPicture.Invoke();
                  }));
}

bool VideoPlayer::Show(const std::optional<Bitmap>& picture) {
  if (!picture) return false;
  // A change of size destroys the old texture, and pointers that Picture gave out before with it.
  if (!texture_ || texture_->Width() != picture->width || texture_->Height() != picture->height)
    texture_.reset(Texture::Make(picture->width, picture->height));
  std::copy(picture->rgba.begin(), picture->rgba.end(), texture_->Edit());
  texture_->Apply();
  return true;
}
