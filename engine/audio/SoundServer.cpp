#include "engine/audio/SoundServer.h"

#include <pulse/pulseaudio.h>

#include <chrono>
#include <string>

namespace {

using Clock = std::chrono::steady_clock;

struct Question {
  std::vector<AudioOutput> outputs;
  bool isAnswered = false;
};

AudioOutputKind KindOf(const pa_sink_info& sink) {
  const auto property = [&](const char* name) {
    const char* value = pa_proplist_gets(sink.proplist, name);
    return std::string(value ? value : "");
  };
  // The second of each is PipeWire's.
  if (property(PA_PROP_DEVICE_BUS) != "bluetooth" && property("device.api") != "bluez5")
    return AudioOutputKind::Unknown;
  const std::string protocol = property("bluetooth.protocol") + property("api.bluez5.profile");
  return protocol.starts_with("head") || protocol.starts_with("hands") ? AudioOutputKind::BluetoothCalls
                                                                       : AudioOutputKind::BluetoothMusic;
}

void OnSink(pa_context*, const pa_sink_info* sink, int isLast, void* question) {
  auto& asked = *static_cast<Question*>(question);
  if (isLast || !sink) return void(asked.isAnswered = true);
  asked.outputs.push_back({sink->description, KindOf(*sink)});
}

void OnState(pa_context* server, void* question) {
  const pa_context_state_t state = pa_context_get_state(server);
  if (!PA_CONTEXT_IS_GOOD(state)) static_cast<Question*>(question)->isAnswered = true;
  if (state != PA_CONTEXT_READY) return;
  if (pa_operation* asking = pa_context_get_sink_info_list(server, &OnSink, question))
    pa_operation_unref(asking);
}

}  // namespace

std::vector<AudioOutput> SoundServer::Outputs() {
  constexpr auto kPatience = std::chrono::milliseconds(300);
  constexpr int kStep = 10000;  // microseconds
  Question question;
  pa_mainloop* loop = pa_mainloop_new();
  pa_context* server = pa_context_new(pa_mainloop_get_api(loop), "Tunefray");
  pa_context_set_state_callback(server, &OnState, &question);
  if (pa_context_connect(server, nullptr, PA_CONTEXT_NOAUTOSPAWN, nullptr) < 0) question.isAnswered = true;
  for (const auto end = Clock::now() + kPatience; !question.isAnswered && Clock::now() < end;)
    if (pa_mainloop_prepare(loop, kStep) < 0 || pa_mainloop_poll(loop) < 0 || pa_mainloop_dispatch(loop) < 0)
      break;
  pa_context_disconnect(server);
  pa_context_unref(server);
  pa_mainloop_free(loop);
  return question.outputs;
}
