/*
 * Sends one request per call, either as a POST to the callback server or for a named backup file,
 * and hands the reply's body to one of two handlers. GetRequest starts Send as a routine, which
 * waits for the reply; both handlers may be empty. The first component to wake becomes the shared
 * instance.
 */
#include "game/online/GSRestAPI.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "game/online/Backend.h"

REGISTER(GSRestAPI);

// What goes wrong on the way names the host, and the key is a part of it.
static std::string WithoutKey(std::string problem, const std::string& key) {
  // An empty key would be found at position 0 and put the stars before every message, so it counts
  // as not found.
  const size_t start = key.empty() ? problem.npos : problem.find(key);
  return start == problem.npos ? problem : problem.replace(start, key.size(), "***");
}

void GSRestAPI::Wake() {
  // A second one takes its whole object with it. A subclass with its own Wake, such as FrcUpdt,
  // doesn't get here and can live beside the instance.
  if (Instance) return DestroyLater(Object());
  Instance = this;
  Scenes::KeepForever(Object());
}

void GSRestAPI::GetRequest(std::string json, std::function<void(std::string reply)> onSuccess,
                           std::function<void()> onFail, std::string backupObject) {
  StartRoutine(Send(std::move(json), std::move(onSuccess), std::move(onFail), std::move(backupObject)));
}

Routine<> GSRestAPI::Send(std::string json, std::function<void(std::string reply)> onSuccess,
                          std::function<void()> onFail, std::string backupObject) {
  const BackendSettings::Callback& server = Backend().callback;
  HttpRequest request{.headers = {{"Content-Type", "application/json;charset=utf-8"}}, .body = json};
  bool hasServer;
  // It takes both the switch and a file name; without a name the request goes to the callback
  // server even when the switch is on.
  if (isUseBackupServer && !backupObject.empty()) {
    hasServer = !Backend().backupFiles.empty();
    request.url = Backend().backupFiles + "/" + backupObject;
  } else {
    hasServer = !server.domain.empty();
    request.method = "POST";
    request.url = "https://" + server.key + "." + NameOf(stage) + "." + server.domain + "/callback/" +
                  server.key + "/" + server.credential + "/" + server.secret;
  }
  if (!hasServer) {
    if (onFail) onFail();
    co_return;
  }
  const auto call = Http::Send(request);
  co_await Done(call);
  if (call->reply.IsConnectionError()) {
    Log::Warning("Error While Sending: " + WithoutKey(call->reply.error, server.key));
    if (onFail) onFail();
  } else if (onSuccess) {
    onSuccess(call->reply.body);
  }
}
