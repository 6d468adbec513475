/*
 * Finds out which sink plays the game's own stream, by questions to PulseAudio that are answered
 * while Step iterates the main loop. Once the connection is ready, OnState subscribes to changes
 * and asks for the first time. A round goes from Ask through OnStream and OnSink to TakeAnswer,
 * which stores the result. Only one round runs at a time; a change during it marks it as outdated,
 * and it is repeated.
 */
#include "engine/audio/SoundServer.h"

#include <pulse/pulseaudio.h>
#include <unistd.h>

#include <string>
#include <utility>

namespace {

AudioOutputKind KindOf(const pa_sink_info& sink) {
  const auto property = [&](const char* name) {
    const char* value = pa_proplist_gets(sink.proplist, name);
    return std::string(value ? value : "");
  };
  // The second of each is PipeWire's.
  if (property(PA_PROP_DEVICE_BUS) != "bluetooth" && property("device.api") != "bluez5")
    return AudioOutputKind::Unknown;
  // An absent property adds nothing, so the prefix is that of the one present: "headset_head_unit"
  // means calls, "a2dp_sink" music.
  const std::string protocol = property("bluetooth.protocol") + property("api.bluez5.profile");
  return protocol.starts_with("head") || protocol.starts_with("hands") ? AudioOutputKind::BluetoothCalls
                                                                       : AudioOutputKind::BluetoothMusic;
}

bool IsOwn(const pa_sink_input_info& stream) {
  const char* process = pa_proplist_gets(stream.proplist, PA_PROP_APPLICATION_PROCESS_ID);
  // A stream that doesn't tell its process isn't counted as own.
  return process && process == std::to_string(getpid());
}

void Forget(pa_operation* asking) {
  // This gives up only the handle; the request goes on and its callback still comes.
  if (asking) pa_operation_unref(asking);
}

}  // namespace

SoundServer::SoundServer() : loop_(pa_mainloop_new()) {
  server_ = pa_context_new(pa_mainloop_get_api(loop_), "Tunefray");
  pa_context_set_state_callback(server_, &OnState, this);
  pa_context_connect(server_, nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr);
}

SoundServer::~SoundServer() {
  // Disconnecting changes the state, which must not call back into an object that is being
  // destroyed. The loop goes last, as the context uses it.
  pa_context_set_state_callback(server_, nullptr, nullptr);
  pa_context_disconnect(server_);
  pa_context_unref(server_);
  pa_mainloop_free(loop_);
}

bool SoundServer::Step() {
  // The 0 means not to block; it ends once nothing more is ready.
  while (pa_mainloop_iterate(loop_, 0, nullptr) > 0) {
  }
  return std::exchange(isChanged_, false);
}

void SoundServer::OnState(pa_context* server, void* self) {
  if (pa_context_get_state(server) != PA_CONTEXT_READY) return;
  const auto onChange = [](pa_context*, pa_subscription_event_type_t, uint32_t, void* self) {
    static_cast<SoundServer*>(self)->Ask();
  };
  pa_context_set_subscribe_callback(server, onChange, self);
  const int parts = PA_SUBSCRIPTION_MASK_SERVER | PA_SUBSCRIPTION_MASK_SINK | PA_SUBSCRIPTION_MASK_SINK_INPUT;
  Forget(pa_context_subscribe(server, pa_subscription_mask_t(parts), nullptr, nullptr));
  static_cast<SoundServer*>(self)->Ask();
}

// Which stream is the game's own, and then what it is heard on.
void SoundServer::Ask() {
  // With a round under way this only marks it; otherwise it clears the mark for the new one.
  isOutdated_ = isAsking_;
  if (isAsking_) return;
  isAsking_ = true;
  sink_ = PA_INVALID_INDEX;
  Forget(pa_context_get_sink_input_info_list(server_, &OnStream, this));
}

void SoundServer::OnStream(pa_context* server, const pa_sink_input_info* stream, int isLast, void* self) {
  unsigned& sink = static_cast<SoundServer*>(self)->sink_;
  // Called once per stream, then once more with `isLast` set and no stream. Without an own stream
  // the default sink is asked about.
  if (!isLast) {
    if (IsOwn(*stream)) sink = stream->sink;
  } else if (sink != PA_INVALID_INDEX) {
    Forget(pa_context_get_sink_info_by_index(server, sink, &OnSink, self));
  } else {
    Forget(pa_context_get_sink_info_by_name(server, "@DEFAULT_SINK@", &OnSink, self));
  }
}

void SoundServer::OnSink(pa_context*, const pa_sink_info* sink, int isLast, void* self) {
  auto& own = *static_cast<SoundServer*>(self);
  if (isLast) return own.TakeAnswer();
  own.answer_ = {sink->description, KindOf(*sink)};
}

void SoundServer::TakeAnswer() {
  // Cleared before Ask, which would otherwise only mark the round as outdated again.
  isAsking_ = false;
  if (isOutdated_) return Ask();
  const bool isOther = answer_.name != output_.name || answer_.kind != output_.kind;
  // The first answer is no change. A change stays noted until Step reports it.
  isChanged_ = isChanged_ || (isOther && isKnown_);
  isKnown_ = true;
  output_ = answer_;
}
