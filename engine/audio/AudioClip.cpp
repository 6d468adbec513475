/*
 * Makes clips out of files, bytes or samples, and settles who deletes them and how their sound
 * comes back once its memory was released. Clips from the asset loader carry a reader that fetches
 * the file from the library again. Those from the static functions have none: they keep their
 * compressed data and stand in `loose` until the reset deletes them.
 */
#include "engine/audio/AudioClip.h"

#include <utility>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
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

// Entries whose clip is already gone are dropped first, so the list does not grow with every clip
// that was loaded and unloaded. A failed read passes through as null and is not listed.
AudioClip* Keep(AudioClip* clip) {
  std::erase_if(loose, [](const auto& old) { return !old; });
  if (clip) loose.push_back(clip);
  return clip;
}

// `name`: what errors call it.
std::shared_ptr<AudioData> ReadData(const MediaSource& source, const std::string& name) {
  std::string error;
  std::shared_ptr<AudioData> data = AudioData::Read(source, error);
  if (!data) Log::Error(name + ": " + error);
  // Sounds of more than 10 s give nothing here and cost no time.
  if (data && !Engine::IsHeadless()) data->Decoded();  // now, and not when it is first heard
  return data;
}

AudioClip* Read(const MediaSource& source, const std::string& name) {
  std::shared_ptr<AudioData> data = ReadData(source, name);
  return data ? new AudioClip(std::move(data)) : nullptr;
}

MediaSource Bytes(std::string bytes) { return {{}, std::make_shared<const std::string>(std::move(bytes))}; }

AssetLoader clips(ClassOf<AudioClip>(), {"ogg", "mp3", "wav", "flac", "m4a", "opus", "aac", "aiff"},
                  [](const std::string& path, std::string_view extension, std::string bytes) -> Asset* {
                    const std::string file = path + "." + std::string(extension);
                    std::shared_ptr<AudioData> data = ReadData(Bytes(std::move(bytes)), file);
                    if (!data) return nullptr;
                    // `file` is held by value, since `path` and `extension` need not outlive this
                    // call, while the reader runs much later.
                    return new AudioClip(std::move(data), [file] {
                      std::string again;  // only what ships with the game is ever released
                      Resources::Library().Source().Read(file, again);
                      return ReadData(Bytes(std::move(again)), file);
                    });
                  });

}  // namespace

AudioClip::AudioClip(std::shared_ptr<AudioData> data, Reader again)
    : data_(std::move(data)), again_(std::move(again)) {}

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

// After a release the stored length answers, so asking for it does not read the file again.
float AudioClip::Length() const { return data_ ? float(data_->Seconds()) : seconds_; }

// If reading again fails, the data stays null and the next call tries once more.
const std::shared_ptr<AudioData>& AudioClip::Data() const {
  if (!data_ && again_) data_ = again_();
  return data_;
}

// The length must be noted before the data goes. Without a reader the compressed sound could not
// be had again, so just the decoded frames are given up. Whoever still holds the shared data keeps
// it alive.
void AudioClip::ReleaseMemory() {
  seconds_ = Length();
  if (again_) data_ = nullptr;
  if (data_) data_->ForgetDecoded();
}
