/*
 * Sends requests and brings each reply into an HttpCall that the caller shares. Web requests
 * become Transfers, which StepTransfers drives once per Stage::Devices through curl's multi
 * interface, without blocking the game. Local files, addresses that aren't for the web and the
 * scripted replies of headless runs go through ReplyInBackground instead. Both ways end in Finish,
 * which marks the call as done and runs `then`; a transfer that is forgotten or reset never gets
 * there. Hosts that kept a transfer waiting in vain are remembered in `silentHosts`, and Download
 * shortens its patience by that.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>
#include <fnmatch.h>
#include <strings.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <list>
#include <map>

#include "engine/app/Engine.h"
#include "engine/core/Background.h"
#include "engine/core/Stage.h"
#include "engine/core/Trim.h"
#include "engine/net/Url.h"
#include "engine/storage/Files.h"

namespace {

using Clock = std::chrono::steady_clock;  // the game's own may stand still, or run ahead
using Then = std::function<void(const HttpReply&)>;

void Finish(HttpCall& call, const Then& then) {
  HttpReply& reply = call.reply;
  // Turns a status such as 404 into an error, whichever way the reply came, before the next line
  // asks whether it is good. `done` is set ahead of `then`, which may look at the call.
  if (reply.IsGood() && reply.IsHttpError()) reply.error = "HTTP status " + std::to_string(reply.status);
  if (reply.IsGood()) call.progress = 1;
  call.done = true;
  if (then) then(reply);
}

// Puts a file that has come into its place. Gives what went wrong, or nothing.
std::string Keep(const HttpRequest& request, const std::string& file) {
  // The check sees the new file while the old one is still in place. If it objects, the old one
  // stays and the new one is removed.
  std::string problem = request.check ? request.check(file) : "";
  if (problem.empty() && !Files::Replace(file, request.saveTo)) problem = "can't write " + request.saveTo;
  if (!problem.empty()) std::remove(file.c_str());
  return problem;
}

bool IsSame(const std::string& name, const std::string& other) {
  return strcasecmp(name.c_str(), other.c_str()) == 0;
}

// ---- Over the network --------------------------------------------------------------------------------

struct FreeCurl {
  void operator()(CURL* easy) const { curl_easy_cleanup(easy); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
  void operator()(curl_mime* form) const { curl_mime_free(form); }
  void operator()(std::FILE* file) const { std::fclose(file); }
};

CURLM* Multi() {
  static CURLM* multi = [] {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    return curl_multi_init();
  }();
  return multi;
}

// Line ends would begin a header of their own.
std::string OneLine(std::string text) {
  std::erase_if(text, [](unsigned char c) { return c < ' ' && c != '\t'; });
  return text;
}

// Protocol, host and port.
std::string OriginOf(const std::string& url) {
  return url.substr(0, url.find_first_of("/?#", url.find("://") + 3));
}

// One request in curl's hands, through all its redirections. curl holds pointers to this object,
// its error buffer and its request's body, so it must not move while it runs; the destructor takes
// the handle out of Multi() before the members go.
class Transfer {
 public:
  Transfer(HttpRequest request, std::shared_ptr<HttpCall> call, Then then)
      : request_(std::move(request)),
        call_(std::move(call)),
        then_(std::move(then)),
        easy_(curl_easy_init()) {
    if (!request_.saveTo.empty()) partFile_ = Files::Unfinished();
    SetOptions();
    SetBody();
    SetHeaders();
    curl_multi_add_handle(Multi(), Easy());
  }
  ~Transfer() {
    curl_multi_remove_handle(Multi(), Easy());
    file_.reset();
    if (!partFile_.empty()) std::remove(partFile_.c_str());
  }

  CURL* Easy() const { return easy_.get(); }
  const std::string& Host() const { return host_; }

  // Nobody would see the reply.
  bool IsForgotten() const { return call_.use_count() == 1 && !then_ && request_.method == "GET"; }

  // False once nothing has moved for too long.
  bool Watch() {
    curl_off_t total = 0, now = 0, sent = 0;
    curl_easy_getinfo(Easy(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    curl_easy_getinfo(Easy(), CURLINFO_SIZE_DOWNLOAD_T, &now);
    curl_easy_getinfo(Easy(), CURLINFO_SIZE_UPLOAD_T, &sent);
    if (total > 0) call_->progress = std::min(1.f, float(now) / float(total));
    // `moved_` starts at -1, which no sum of bytes equals, so the first look starts the clock.
    // Sent bytes count too, so a long upload isn't taken for silence.
    if (std::exchange(moved_, now + sent) != now + sent) lastMove_ = Clock::now();
    return Clock::now() - lastMove_ < std::chrono::duration<float>(request_.patience);
  }

  // Goes on to where the server sends it, if it does. Our own headers are for the server that was asked, and a
  // token in them for nobody else.
  bool FollowRedirection() {
    const std::string next = Redirection();
    // Ten redirections are followed; the next is refused, and End then finds it still open and
    // reports it.
    if (!Url::IsWeb(next) || redirections_++ == kMostRedirections) return false;
    curl_multi_remove_handle(Multi(), Easy());
    // Compared as text: another protocol or port, even the default port written out, counts as
    // another server.
    if (OriginOf(next) != OriginOf(request_.url))
      std::erase_if(request_.headers,
                    [](const auto& header) { return !IsSame(header.first, "Content-Type"); });
    request_.url = next;
    // 303 turns any method into a GET, and lower ones such as 301 and 302 do so for a POST. 307
    // and 308 repeat the method and its body, and a PUT answered with 302 stays a PUT.
    if (const int status = Status(); status == 303 || (status < 303 && request_.method == "POST")) {
      request_.method = "GET";
      request_.body.clear();
      request_.form.clear();
      // Takes back a name set by SetBody, which would otherwise go out in place of GET.
      Set(CURLOPT_CUSTOMREQUEST, static_cast<char*>(nullptr));
      Set(CURLOPT_HTTPGET, 1L);
    }
    Set(CURLOPT_URL, Url::Sendable(request_.url).c_str());
    SetHeaders();
    // Whatever came with the redirection itself is dropped. With the file closed, OpenFile starts
    // it from nothing when it is next needed.
    taken_ = 0;
    call_->reply.body.clear();
    file_.reset();
    curl_multi_add_handle(Multi(), Easy());
    return true;
  }

  void End(CURLcode result) {
    HttpReply& reply = call_->reply;
    if (result != CURLE_OK) {
      // When Take stops a transfer, curl only knows of a failed write, so the reason kept by Stop
      // comes first. The status stays 0 for all these failures.
      if (!ownProblem_.empty()) {
        reply.error = ownProblem_;
      } else if (result == CURLE_OPERATION_TIMEDOUT) {
        reply.error = "the server doesn't answer";
      } else {
        reply.error = problem_[0] ? problem_ : curl_easy_strerror(result);
      }
      return Finish(*call_, then_);
    }
    if (!Redirection().empty()) {
      reply.error = "it leads elsewhere without an end";
      return Finish(*call_, then_);
    }
    reply.status = Status();
    // With an HTTP error the part file may hold the server's error page; the destructor removes
    // it, and `saveTo` stays as it was.
    if (partFile_.empty() || reply.IsHttpError()) return Finish(*call_, then_);
    SaveFile();
  }

 private:
  static constexpr int kMostRedirections = 10;

  template <class T>
  void Set(CURLoption option, T value) {
    curl_easy_setopt(Easy(), option, value);
  }

  int Status() const {
    long status = 0;
    curl_easy_getinfo(Easy(), CURLINFO_RESPONSE_CODE, &status);
    return int(status);
  }
  // Where the server sends it; empty when this is the answer.
  std::string Redirection() const {
    const char* url = nullptr;
    curl_easy_getinfo(Easy(), CURLINFO_REDIRECT_URL, &url);
    return url ? url : "";
  }

  void SetOptions() {
    Set(CURLOPT_ERRORBUFFER, problem_);
    Set(CURLOPT_URL, Url::Sendable(request_.url).c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_QUICK_EXIT, 1L);  // or the game waits for a name server that doesn't answer
    Set(CURLOPT_BUFFERSIZE, 256L << 10);
    Set(CURLOPT_USERAGENT, "Tunefray");
    Set(CURLOPT_WRITEDATA, this);
    Set(
        CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t, size_t size, void* self) {
          return static_cast<Transfer*>(self)->Take({bytes, size}) ? size : 0;
        });
    Set(CURLOPT_HEADERDATA, this);
    Set(
        CURLOPT_HEADERFUNCTION, +[](char* bytes, size_t, size_t size, void* self) {
          static_cast<Transfer*>(self)->TakeHeader({bytes, size});
          return size;
        });
  }

  void SetBody() {
    if (!request_.form.empty()) {
      form_.reset(curl_mime_init(Easy()));
      for (const HttpFormPart& part : request_.form) {
        curl_mimepart* field = curl_mime_addpart(form_.get());
        curl_mime_name(field, part.name.c_str());
        curl_mime_data(field, part.value.data(), part.value.size());
        if (!part.fileName.empty()) curl_mime_filename(field, part.fileName.c_str());
        if (!part.type.empty()) curl_mime_type(field, part.type.c_str());
      }
      Set(CURLOPT_MIMEPOST, form_.get());
    } else if (!request_.body.empty() || request_.method != "GET") {
      Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request_.body.size()));
      // curl doesn't copy these bytes, so the body must stay unchanged in `request_` while the
      // transfer runs. As the size is given, zero bytes within it are sent too.
      Set(CURLOPT_POSTFIELDS, request_.body.c_str());
    } else {
      return;
    }
    // A form or body makes curl send a POST; any other method, even a GET with a body, needs its
    // name put over that.
    if (request_.method != "POST") Set(CURLOPT_CUSTOMREQUEST, request_.method.c_str());
  }

  void SetHeaders() {
    std::vector<std::pair<std::string, std::string>> headers = {
        {"Expect", ""}};  // no asking before large bodies
    if (request_.form.empty() && !request_.body.empty())
      headers.push_back({"Content-Type", "application/octet-stream"});
    for (const auto& header : request_.headers) {
      // The later header wins whatever its case: a caller's "content-type" replaces the default
      // above, and also an earlier one of its own.
      std::erase_if(headers, [&](const auto& other) { return IsSame(other.first, header.first); });
      headers.push_back(header);
    }
    curl_slist* list = nullptr;
    for (const auto& [name, value] : headers)
      list = curl_slist_append(list, OneLine(name + ": " + value).c_str());
    // curl keeps just the pointer. The old list can go before the new one is set, because the
    // handle isn't in Multi() at this point.
    headers_.reset(list);
    Set(CURLOPT_HTTPHEADER, list);
  }

  void OpenFile() {
    Files::MakeFolder(std::filesystem::path(partFile_).parent_path().string());
    file_.reset(std::fopen(partFile_.c_str(), "wb"));
  }

  bool Stop(std::string problem) {
    ownProblem_ = std::move(problem);
    return false;
  }

  bool Take(std::string_view bytes) {
    taken_ += bytes.size();
    // Checked before the bytes are kept: with a limit of 100, a first 60 pass, and 50 more end it
    // at 110.
    if (taken_ > request_.largest)
      return Stop("it is larger than " + std::to_string(request_.largest) + " bytes");
    if (partFile_.empty()) {
      call_->reply.body += bytes;
      return true;
    }
    if (!file_) OpenFile();
    const bool isWritten = file_ && std::fwrite(bytes.data(), 1, bytes.size(), file_.get()) == bytes.size();
    return isWritten || Stop("can't write " + partFile_ + ": " + std::strerror(errno));
  }

  void TakeHeader(std::string_view line) {
    auto& headers = call_->reply.headers;
    if (line.starts_with("HTTP/")) return headers.clear();  // those before belong to a redirection
    const size_t colon = line.find(':');
    if (colon == line.npos) return;
    headers.emplace_back(line.substr(0, colon), Trim(line.substr(colon + 1)));
  }

  // Bringing it to safety may take a while.
  void SaveFile() {
    if (!file_) OpenFile();  // nothing came
    // Closing writes out what is still buffered, so its result counts as well. `release` keeps the
    // deleter from closing the file a second time.
    const bool isWhole = file_ && std::fclose(file_.release()) == 0;
    if (!isWhole) {
      call_->reply.error = "can't write " + partFile_ + ": " + std::strerror(errno);
      return Finish(*call_, then_);
    }
    auto problem = std::make_shared<std::string>();
    // The transfer may be gone before this runs, so everything is captured by value. Emptying
    // `partFile_` keeps the destructor from removing the file that is still to be moved.
    const auto save = [problem, request = request_, file = std::exchange(partFile_, {})] {
      *problem = Keep(request, file);
    };
    Background::Run(save, [problem, call = call_, then = then_] {
      call->reply.error = *problem;
      Finish(*call, then);
    });
  }

  HttpRequest request_;
  // Has to be declared after `request_`, as members are initialized in the order of their
  // declaration.
  const std::string host_ = Url::Host(request_.url);  // that was asked first
  std::shared_ptr<HttpCall> call_;
  Then then_;
  std::string partFile_;  // what has come so far of a file
  int64_t taken_ = 0;     // bytes that have come
  int redirections_ = 0;
  curl_off_t moved_ = -1;  // bytes in both directions
  Clock::time_point lastMove_;
  std::string ownProblem_;  // why this side ended it
  char problem_[CURL_ERROR_SIZE] = "";
  std::unique_ptr<CURL, FreeCurl> easy_;
  std::unique_ptr<curl_slist, FreeCurl> headers_;
  std::unique_ptr<curl_mime, FreeCurl> form_;
  std::unique_ptr<std::FILE, FreeCurl> file_;
};

std::list<std::unique_ptr<Transfer>> transfers;
std::map<std::string, Clock::time_point> silentHosts;  // and since when

// Within the last minute, and not a word since. Then it has its time once more, however often somebody tried.
bool WasSilent(const std::string& host) {
  const auto found = silentHosts.find(host);
  return found != silentHosts.end() && Clock::now() - found->second < std::chrono::minutes(1);
}

// Takes out those that nothing comes for. Their ends may send others.
void EndSilentTransfers() {
  // They get a list of their own first, since a `then` run by End may add to `transfers`.
  std::list<std::unique_ptr<Transfer>> silent;
  for (auto next = transfers.begin(); next != transfers.end();) {
    // `next` moves on before the splice, after which this node would lead on into the other list.
    const auto transfer = next++;
    if (!(*transfer)->Watch()) silent.splice(silent.end(), transfers, transfer);
  }
  for (const auto& transfer : silent) {
    // Failing again within the minute doesn't renew it: silent at 0:00 and again at 0:50, the host
    // is no longer held to be silent from 1:00 on.
    if (!WasSilent(transfer->Host())) silentHosts[transfer->Host()] = Clock::now();
    transfer->End(CURLE_OPERATION_TIMEDOUT);
  }
}

void StepTransfers() {
  std::erase_if(transfers, [](const auto& transfer) { return transfer->IsForgotten(); });
  if (transfers.empty()) return;
  int running, left;
  curl_multi_perform(Multi(), &running);
  while (const CURLMsg* message = curl_multi_info_read(Multi(), &left)) {
    // Copied now, because the message is no longer valid once its handle leaves Multi(), as it
    // does in FollowRedirection.
    const CURLcode result = message->data.result;
    const auto ended = std::find_if(transfers.begin(), transfers.end(), [message](const auto& transfer) {
      return transfer->Easy() == message->easy_handle;
    });
    if (result == CURLE_OK && (*ended)->FollowRedirection()) continue;
    // Out of the list before End runs `then`, but alive until this turn of the loop is over.
    const std::unique_ptr<Transfer> transfer = std::move(*ended);
    transfers.erase(ended);
    if (result == CURLE_OK) silentHosts.erase(transfer->Host());
    transfer->End(result);  // may send others
  }
  // Comes after the messages, so that a transfer which has just finished isn't taken for a silent
  // one.
  EndSilentTransfers();
}

// ---- Without a network -------------------------------------------------------------------------------

struct Script {
  std::string pattern;
  std::function<HttpReply(const HttpRequest&)> answer;
};

struct State {
  bool useNetwork = false;
  std::vector<Script> scripts;
  std::vector<HttpRequest> sent;
  // Weak, so that being listed here doesn't keep a download going that nobody waits for.
  std::map<std::pair<std::string, std::string>, std::weak_ptr<HttpCall>> downloads;  // by address and file
} state;

HttpReply AnswerFromScript(const HttpRequest& request) {
  // From the newest back. * matches slashes too, ? and [ ] are wildcards as well, and FNM_NOESCAPE
  // makes a backslash an ordinary character.
  for (auto script = state.scripts.rbegin(); script != state.scripts.rend(); ++script)
    if (fnmatch(script->pattern.c_str(), request.url.c_str(), FNM_NOESCAPE) == 0)
      return script->answer(request);
  return {.error = "there is no network"};
}

HttpReply ReadLocal(const std::optional<std::string>& path) {
  auto bytes = path ? Files::Read(*path) : std::nullopt;
  if (!bytes) return {.status = 404};
  return {.status = 200, .body = std::move(*bytes)};
}

void ReplyInBackground(const HttpRequest& request, std::function<HttpReply()> answer,
                       std::shared_ptr<HttpCall> call, Then then) {
  const std::string file = request.saveTo.empty() ? "" : Files::Unfinished();
  Background::Run(
      [call, request, file, answer = std::move(answer)] {
        HttpReply& reply = call->reply;
        reply = answer();
        // A reply with an error or an HTTP error keeps its body and never touches `saveTo`.
        if (file.empty() || !reply.IsGood() || reply.IsHttpError()) return;
        reply.error = Files::Write(file, reply.body) ? Keep(request, file) : "can't write " + file;
        reply.body.clear();
      },
      [call, then = std::move(then)] { Finish(*call, then); });
}

OnStage step(Stage::Devices, &StepTransfers);
OnReset reset([] {
  // Transfers dropped here don't pass through Finish: their calls stay undone and no `then` runs.
  transfers.clear();
  silentHosts.clear();
  state = {};
});

}  // namespace

std::string HttpReply::Header(std::string_view name) const {
  for (const auto& [key, value] : headers)
    if (IsSame(key, std::string(name))) return value;
  return {};
}

Wait Done(std::shared_ptr<HttpCall> call) {
  // The condition holds the call itself, so a GET isn't forgotten while somebody waits for it,
  // even if the caller has let go.
  return Until([call = std::move(call)] { return call->done; });
}

std::shared_ptr<HttpCall> Http::Send(HttpRequest request, Then then) {
  auto call = std::make_shared<HttpCall>();
  if (Engine::IsHeadless()) state.sent.push_back(request);
  if (request.url.starts_with("file:") || request.url.starts_with("jar:file:")) {
    const auto path = Files::FromAddress(request.url);
    ReplyInBackground(
        request, [path] { return ReadLocal(path); }, call, std::move(then));
  } else if (!Url::IsWeb(request.url)) {
    ReplyInBackground(
        request, [] { return HttpReply{.error = "no web address"}; }, call, std::move(then));
  } else if (Engine::IsHeadless() && !state.useNetwork) {
    // The script is asked right here, so its function runs on the caller's thread and only the
    // ready reply goes to the background.
    ReplyInBackground(
        request, [reply = AnswerFromScript(request)] { return reply; }, call, std::move(then));
  } else {
    transfers.push_back(std::make_unique<Transfer>(std::move(request), call, std::move(then)));
  }
  return call;
}

std::shared_ptr<HttpCall> Http::Download(HttpRequest request) {
  std::weak_ptr<HttpCall>& known = state.downloads[{request.url, request.saveTo}];
  request.largest = kLargestFile;
  // Counts for a new request only; a call that is under way keeps the patience it was sent with.
  if (WasSilent(Url::Host(request.url))) request.patience = std::min(request.patience, 2.f);
  auto call = known.lock();
  // A call that is done isn't handed out again: who asks later has the file loaded anew.
  if (!call || call->done) known = call = Send(std::move(request));
  return call;
}

void Http::Answer(std::string pattern, HttpReply reply) {
  // A reply that was given an error keeps its status of 0, and so counts as a connection error.
  if (reply.status == 0 && reply.IsGood()) reply.status = 200;
  Answer(std::move(pattern), [reply = std::move(reply)](const HttpRequest&) { return reply; });
}

void Http::Answer(std::string pattern, std::function<HttpReply(const HttpRequest&)> answer) {
  state.scripts.push_back({std::move(pattern), std::move(answer)});
}

const std::vector<HttpRequest>& Http::Sent() { return state.sent; }
void Http::UseNetwork() { state.useNetwork = true; }
