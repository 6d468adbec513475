/*
 * Opens a media source, makes sure it has a picture stream with a known decoder, and pairs it with
 * a sound track that also serves as the video's length.
 */
#include "engine/video/VideoData.h"

#include <algorithm>

#include "engine/audio/AudioData.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

double VideoData::Seconds() const { return sound->Seconds(); }

std::shared_ptr<VideoData> VideoData::Read(MediaSource source, std::string& error) {
  const MediaFile file = OpenMedia(source, error);
  if (!file) return nullptr;
  const AVCodec* codec = nullptr;
  if (av_find_best_stream(file.get(), AVMEDIA_TYPE_VIDEO, -1, -1, &codec, 0) < 0 || !codec)
    return error = "no picture in it", nullptr;
  // The duration counts in millionths of a second; an unknown one is negative and becomes 0.
  const double seconds = double(std::max<int64_t>(file->duration, 0)) / AV_TIME_BASE;
  std::string noSound;
  std::shared_ptr<AudioData> sound = AudioData::Read(*file, noSound);
  if (!sound) {
    sound = AudioData::Silence(seconds);
  } else if (seconds > sound->Seconds()) {
    // A 10 s video with 8 s of sound gets 10 s; longer sound keeps its length.
    sound->SetSeconds(seconds);
  }
  if (sound->Seconds() <= 0) return error = "it has no length", nullptr;
  return std::make_shared<VideoData>(VideoData{std::move(source), std::move(sound)});
}
