#include "engine/audio/AudioClip.h"

#include <utility>

#include "engine/app/Engine.h"
#include "engine/audio/AudioData.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/storage/Files.h"

REGISTER(AudioClip);

namespace {

// Those that belong to no content library: what of them is left ends with the game.
std::vector<Ref<AudioClip>> loose;
OnReset freeLoose([] {
  for (const auto& clip : std::exchange(loose, {})) delete clip.Get();
});

AudioClip* Keep(AudioClip* clip) {
  std::erase_if(loose, [](const auto& old) { return !old; });
  if (clip) loose.push_back(clip);
  return clip;
}

// `name`: what errors call it.
AudioClip* Read(const MediaSource& source, const std::string& name) {
  std::string error;
  std::shared_ptr<AudioData> data = AudioData::Read(source, error);
  if (!data) {
    Log::Error(name + ": " + error);
    return nullptr;
  }
  if (!Engine::IsHeadless()) data->Decoded();  // now, and not when it is first heard
  return new AudioClip(std::move(data));
}

MediaSource Bytes(std::string bytes) { return {{}, std::make_shared<const std::string>(std::move(bytes))}; }

AssetLoader clips(ClassOf<AudioClip>(), {"ogg", "mp3", "wav", "flac", "m4a", "opus", "aac", "aiff"},
                  [](const std::string& path, std::string_view extension, std::string bytes) {
                    return Read(Bytes(std::move(bytes)), path + "." + std::string(extension));
                  });

}  // namespace

AudioClip::AudioClip(std::shared_ptr<AudioData> data) : data_(std::move(data)) {}

AudioClip* AudioClip::FromFile(const std::string& file) {
  return Keep(Read({Files::FromAddress(file).value_or(file), nullptr}, file));
}

AudioClip* AudioClip::FromBytes(std::string bytes, const std::string& name) {
  return Keep(Read(Bytes(std::move(bytes)), name));
}

AudioClip* AudioClip::FromSamples(const std::vector<float>& samples, int channels, int rate) {
  return Keep(new AudioClip(AudioData::Make(samples, channels, rate)));
}

AudioClip* AudioClip::Silence(float seconds) { return Keep(new AudioClip(AudioData::Silence(seconds))); }

float AudioClip::Length() const { return data_ ? float(data_->Seconds()) : 0; }

void AudioClip::ReleaseMemory() {
  if (data_) data_->ForgetDecoded();
}
