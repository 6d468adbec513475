#pragma once
// Plays a video, with its sound, into a texture; a RawImage or a VideoScreen shows that. It is on time in any
// case: pictures that come late are left out. Headless, pictures are decoded only for who asks for them.

#include <memory>
#include <optional>
#include <string>

#include "engine/audio/MediaFile.h"
#include "engine/audio/Playback.h"
#include "engine/graphics/Texture.h"
#include "engine/video/VideoClip.h"

struct VideoData;
class VideoDecoder;

class VideoPlayer : public Playback {
 public:
  Ref<VideoClip> clip;
  std::string address;  // without a clip: of the web, or a file

  Event<> onPrepared;
  Event<> onStart;          // it plays, for the first time or again
  Event<> onEnd;            // also each time that it starts over in a loop
  Event<> onSeekCompleted;  // it goes on from the time that was set
  Event<> onPicture;        // a new one is there
  Event<std::string> onError;

  // Loads it, so that it can start at once. Play does it too.
  void Prepare();
  bool IsPrepared();
  float Length();  // in seconds; 0 until it is prepared
  // None before the first picture.
  Texture* Picture();

  // One that plays already goes on.
  void Play() override;
  void Pause() override;
  void Stop() override;
  void SetTime(float seconds) override;

  void Frame() override;

  FIELDS_OF(Playback, clip, address, onPrepared, onStart, onEnd, onSeekCompleted, onPicture, onError)
  ACTIONS_OF(Playback, Prepare)

 protected:
  std::shared_ptr<AudioData> Sound() override;

 private:
  bool IsAsked() const;
  void Read(int request, MediaSource source);
  void Take(int request, std::shared_ptr<VideoData> video, const std::string& error);
  void DecodePicture();
  bool Show(const std::optional<Bitmap>& picture);
  void Tell();

  // What is being prepared or is prepared.
  Ref<VideoClip> askedClip_;
  std::string askedAddress_;
  int request_ = 0;  // its number: answers to earlier ones don't count
  bool loading_ = false;
  bool playsWhenPrepared_ = false;
  std::shared_ptr<VideoData> video_;

  std::shared_ptr<VideoDecoder> decoder_;
  bool decoding_ = false;
  float decodedFor_ = -1;  // time
  std::unique_ptr<Texture> texture_;

  // In the frame before, and since.
  bool wasPlaying_ = false, jumped_ = false, seeked_ = false;
  float lastTime_ = 0;
};
