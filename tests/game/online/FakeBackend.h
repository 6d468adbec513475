#pragma once
// The server for rankings, backups, banners and support, as far as the game can tell. It keeps what it is
// sent while the test runs, over as many games as the test starts, and misbehaves when told to.
//
//   FakeBackend server;
//   server.Connect();             // after each start of the game
//   server.Play(options, "two");  // or this: it starts another player's game

#include <algorithm>
#include <chrono>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/net/Http.h"
#include "engine/net/Url.h"
#include "engine/storage/Json.h"
#include "game/basis/GameConfig.h"
#include "game/online/Backend.h"
#include "tests/TemporaryFolder.h"
#include "tests/engine/net/LocalServer.h"

class FakeBackend {
 public:
  enum class Fault { None, WrongReply, Silence, CutConnection, ServerError, ShortLength, Refusal };

  // Ends the running game and starts that of a player, on a device of their own that keeps what it stores.
  void Play(Engine::Options options, const std::string& player) {
    Engine::Stop();
    options.data = folder_.Path() + "/" + player;
    options.seed = std::hash<std::string>()(player);
    Engine::Start(options);
    Connect();
    GameConfig::IS_ENABLE_SONG_LEADERBOARD = GameConfig::PP_RANKING_ENABLE = 1;
  }

  void Connect() {
    Http::UseNetwork();
    Backend().host = Backend().country = Backend().backupFiles = server_.url;
    Backend().patience = 5;
  }
  void Set(Fault fault) {
    std::lock_guard lock(mutex_);
    fault_ = fault;
  }
  // What a GET of a path that is none of the services' gives.
  void AddFile(const std::string& path, const std::string& content) {
    std::lock_guard lock(mutex_);
    files_[path] = content;
  }
  // Somebody on a board, by its key.
  void AddPlayer(const std::string& board, const std::string& userKey, double score,
                 const std::string& name = "") {
    std::lock_guard lock(mutex_);
    boards_[board].push_back({userKey, name, "", score});
  }
  // Lets frames pass until the test holds. An answer takes real time: ten seconds of it at most.
  static bool Await(const std::function<void()>& step, const std::function<bool()>& test) {
    for (int i = 0; i < 10000 && !test(); ++i, step())
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return test();
  }
  // All requests as they came.
  std::vector<std::string> Requests() {
    std::lock_guard lock(mutex_);
    return requests_;
  }

 private:
  struct Row {
    std::string playerId, name, avatarId;
    double score;
  };
  using Board = std::vector<Row>;

  std::string Answer(const std::string& request) {
    std::lock_guard lock(mutex_);
    requests_.push_back(request);
    if (fault_ == Fault::Silence) return std::string(LocalServer::kThenNothing);
    if (fault_ == Fault::CutConnection) return "HTTP/1.1 200 OK\r\nContent-Length: 900\r\n\r\n{\"success\":";
    if (fault_ == Fault::ServerError) return Reply("500 Oops", R"({"success":true})");
    if (fault_ == Fault::WrongReply) return Reply("200 OK", "<html>Please log in</html>");
    if (fault_ == Fault::Refusal) return Reply("200 OK", R"({"success":false})");

    const size_t start = request.find(' ') + 1, end = request.find(' ', start);
    const std::string url = request.substr(start, end - start);
    std::map<std::string, std::string> query;
    for (const auto& [name, value] : Url::Query(url)) query[name] = value;
    const Json body = Json::Parse(request.substr(request.find("\r\n\r\n") + 4));
    const std::string reply =
        Serve(request.substr(0, start - 1), url.substr(0, url.find('?')), query, body, request);
    if (reply.empty()) return Reply("404 Not Found", "");
    return fault_ == Fault::ShortLength ? Reply("200 OK", reply, reply.size() / 2) : Reply("200 OK", reply);
  }

  static std::string Reply(const std::string& status, const std::string& body,
                           size_t length = std::string::npos) {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(std::min(length, body.size())) +
           "\r\nConnection: close\r\n\r\n" + body;
  }

  // Empty where there is nothing, or the token is wrong.
  std::string Serve(const std::string& method, const std::string& path,
                    std::map<std::string, std::string>& query, const Json& body, const std::string& request) {
    const auto isAllowed = [&](const std::string& token) {
      return request.find("cloudToken: " + token + "\r\n") != request.npos;
    };
    const std::string success = R"({"success":true})";
    const bool isPost = method == "POST";
    if (path.starts_with("/songLeaderboard/")) {
      if (!isAllowed("e47c1d02-6b5f-4a39-8c2e-91d7f3a05b68")) return "";
      Board& board = boards_[isPost ? body["leaderboardKey"].AsText() : query["leaderboardKey"]];
      const std::string key = body["userKey"].AsText();
      if (isPost) Take(board, {key, "", "", body["value"].AsDouble()}, key.substr(0, key.find('_')));
      return Json::Object({{"success", true},
                           {"board", Print(board)},
                           {"playerPosition", Print(board, query["deviceId"] + "_")}})
          .Print();
    }
    if (path.starts_with("/supporter/")) {
      if (!isAllowed("3b9f06e4-27ac-4d15-9e73-c58a1f20d4b7")) return "";
      return isPost ? R"({"success":true,"subscribed":true,"id":"1"})"
                    : R"({"email":"a@b.c","subscribed":true})";
    }
    if (const auto file = files_.find(path); file != files_.end()) return file->second;
    if (!isAllowed("5c2e7b10-93d4-4f8a-b1e6-2a9c0d7e4f53")) return "";
    if (path == "/clientData/backup") {
      backups_[body["backupDataId"].AsText()] = body["backupDatas"];
      return success;
    }
    if (path == "/clientData/restore") {
      const auto found = backups_.find(query["backupDataId"]);
      const Json kept = found == backups_.end() ? Json::List() : found->second;
      return Json::Object({{"backupDatas", kept}}).Print();
    }
    if (path.starts_with("/leaderboard/")) {
      Board& board = boards_[isPost ? body["gameModeName"].AsText() : query["gameModeName"]];
      const Json& player = body["player"];
      const std::string id = player["playerId"].AsText();
      if (isPost)
        Take(board, {id, player["name"].AsText(), player["avatarId"].AsText(), body["score"].AsDouble()}, id);
      return Json::Object({{"topPlayers", Print(board)}}).Print();
    }
    if (path == "/userAsset/avatar/file") return R"({"success":true,"avatarId":"7"})";
    return path.starts_with("/adsBanners") && isPost ? success : "";
  }

  // A player has one row, with the best score; `owner` is how its id begins.
  static void Take(Board& board, const Row& row, const std::string& owner) {
    for (Row& known : board)
      if (known.playerId.starts_with(owner)) return void(known.score < row.score ? known = row : known);
    board.push_back(row);
  }

  static Json Print(Board board, const std::string& onlyOf = "") {
    std::ranges::stable_sort(board, std::greater(), &Row::score);
    Json rows = Json::List();
    for (size_t i = 0; i < board.size(); ++i) {
      const Row& row = board[i];
      if (row.playerId.starts_with(onlyOf))
        rows.Add(Json::Object({{"playerId", row.playerId},
                               {"name", row.name},
                               {"avatarId", row.avatarId},
                               {"score", row.score},
                               {"index", i + 1}}));
    }
    return rows;
  }

  TemporaryFolder folder_;  // of all players
  std::mutex mutex_;
  Fault fault_ = Fault::None;
  std::vector<std::string> requests_;
  std::map<std::string, Board> boards_;
  std::map<std::string, Json> backups_;
  std::map<std::string, std::string> files_;
  LocalServer server_{[this](const std::string& request) { return Answer(request); }};  // the last to come up
};
