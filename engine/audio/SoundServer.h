#pragma once
// The sound server of the desktop (PulseAudio, or PipeWire in its place), which knows what the game is heard on.

#include "engine/audio/Audio.h"

struct pa_context;
struct pa_mainloop;
struct pa_sink_info;
struct pa_sink_input_info;

class SoundServer {
 public:
  SoundServer();
  ~SoundServer();
  SoundServer(const SoundServer&) = delete;
  SoundServer& operator=(const SoundServer&) = delete;

  // Takes in what the server has said since, and waits for nothing. True when the sound goes elsewhere now.
  bool Step();
  // Where the game's own sound goes, or would go. Unknown without a server, and until it has answered.
  const AudioOutput& Output() const { return output_; }

 private:
  void Ask();
  void TakeAnswer();
  static void OnState(pa_context* server, void* self);
  static void OnStream(pa_context* server, const pa_sink_input_info* stream, int isLast, void* self);
  static void OnSink(pa_context* server, const pa_sink_info* sink, int isLast, void* self);

  pa_mainloop* loop_;
  pa_context* server_;
  AudioOutput output_, answer_;
  unsigned sink_ = 0;  // that of the game's own stream
  bool isKnown_ = false, isChanged_ = false;
  bool isAsking_ = false, isOutdated_ = false;  // the answer that is on its way
};
