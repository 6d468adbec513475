#pragma once
// Web requests. They run beside the game, any number at a time, for as long as something comes, and without a
// second try of their own. A GET without a `then` ends as soon as nobody holds its call any more.
//
//   auto call = Http::Send({.url = "https://example.org/songs.json"});
//   co_await Done(call);
//   if (call->reply.IsGood()) Read(call->reply.body);
//
// Headless, nothing goes out: a test says what is answered, and all else fails by the next frame.

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Routine.h"

// A value in a form to send; with a file name, a file.
struct HttpFormPart {
  std::string name, value, fileName, type;
};

struct HttpRequest {
  std::string url;  // http, https, or a local address to read from (see Files::FromAddress)
  std::string method = "GET";
  std::vector<std::pair<std::string, std::string>> headers;  // of two with one name the last counts
  std::string body;                                          // with any method
  std::vector<HttpFormPart> form;                            // in place of a body
  std::string saveTo;  // a file for what comes, in place of the reply's body; only written if all is good
  // What is wrong with such a file, or nothing. Asked on another thread, before the old file makes room.
  std::function<std::string(const std::string& file)> check;
  int64_t largest = 64 << 20;  // bytes of the reply
  float patience = 30;         // seconds without a byte after which it fails
};

struct HttpReply {
  int status = 0;  // 0 without an answer
  std::string body;
  std::string error;  // empty if all is good
  std::vector<std::pair<std::string, std::string>> headers;

  bool IsGood() const { return error.empty(); }
  bool IsHttpError() const { return status >= 400; }
  bool IsConnectionError() const { return !IsGood() && status == 0; }
  std::string Header(std::string_view name) const;  // in any case; empty if missing
};

struct HttpCall {
  bool done = false;
  float progress = 0;  // of what comes, 0 to 1; stays 0 while its size is unknown
  HttpReply reply;
  bool isNews = true;  // until the first of those who share it has taken it in
};
// co_await Done(call);
Wait Done(std::shared_ptr<HttpCall> call);

namespace Http {

// `then` runs in the game, at the start of a frame.
std::shared_ptr<HttpCall> Send(HttpRequest request, std::function<void(const HttpReply&)> then = {});
// A GET into a file, of up to kLargestFile bytes; who asks for the same one meanwhile gets the same call. A host
// that has just kept somebody waiting in vain gets little time, since songs wait for what they download.
constexpr int64_t kLargestFile = 512 << 20;
std::shared_ptr<HttpCall> Download(HttpRequest request);

// ---- For tests ----
// Addresses that match the pattern, where * is any text, get this reply. The newest that fits counts.
void Answer(std::string pattern, HttpReply reply);
void Answer(std::string pattern, std::function<HttpReply(const HttpRequest&)> answer);
// What was asked for since the start, headless.
const std::vector<HttpRequest>& Sent();
// Lets requests out, headless as well.
void UseNetwork();

}  // namespace Http
