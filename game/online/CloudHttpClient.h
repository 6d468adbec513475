/*
 * Offers GET, POST and PUT as routines that end in a variant of success or error, so a caller has
 * to look which one it holds. Post and Put turn their record into JSON and meet in one private
 * Send.
 */
#pragma once
// Requests to the backend, one at a time each. What comes back is good or an error; progress is told
// meanwhile.

#include <functional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/storage/JsonFields.h"

struct HttpSuccessResult {
  // The body as it came; whether it is valid JSON is for the caller to find out.
  std::string text;
};
struct HttpErrorResult {
  std::string message;
};
using HttpResult = std::variant<HttpSuccessResult, HttpErrorResult>;

class CloudHttpClient {
 public:
  using Pairs = std::vector<std::pair<std::string, std::string>>;

  static Routine<HttpResult> Get(std::string url, Pairs headers, Pairs queries = {},
                                 std::function<void(float)> onProgress = {});
  // The record is converted during this call, not when the routine runs, so it needn't outlive the
  // call.
  template <class Record>
  static Routine<HttpResult> Post(std::string url, const Record& record, Pairs headers) {
    return Send("POST", std::move(url), ToJson(record), std::move(headers));
  }
  template <class Record>
  static Routine<HttpResult> Put(std::string url, const Record& record, Pairs headers) {
    return Send("PUT", std::move(url), ToJson(record), std::move(headers));
  }

 private:
  static Routine<HttpResult> Send(std::string method, std::string url, Json record, Pairs headers);
};
