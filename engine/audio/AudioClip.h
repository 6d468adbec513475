#pragma once
// A sound to be played: a short effect or a whole song. "Audio/click" is assets/Audio/click.ogg, or another
// of the usual kinds of sound files.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

class AudioData;

class AudioClip : public Asset {
 public:
  float Length() const;  // in seconds

  // From outside the game's content. None, with an error in the log that names it, when it is no sound. What
  // is not unloaded ends with the game.
  static AudioClip* FromFile(const std::string& file);  // its path, or its local address
  static AudioClip* FromBytes(std::string bytes, const std::string& name);
  // Channels in turns, -1 to 1.
  static AudioClip* FromSamples(const std::vector<float>& samples, int channels, int rate);
  // It takes its time like any other.
  static AudioClip* Silence(float seconds);

  // `again` reads it anew when it is needed after its memory was released.
  using Reader = std::function<std::shared_ptr<AudioData>()>;
  explicit AudioClip(std::shared_ptr<AudioData> data = nullptr, Reader again = {});
  // For what plays it.
  const std::shared_ptr<AudioData>& Data() const;

  void ReleaseMemory() override;

 private:
  mutable std::shared_ptr<AudioData> data_;
  Reader again_;
  float seconds_ = 0;  // while there is no data
};
