/*
 * Sends real requests to a server on this machine and checks replies, redirects, failures, files
 * and shared downloads; scripted answers, local files and the parts of addresses are tested
 * without a server. Fetch switches to the network and runs frames until the call is done, while
 * the server answers on its own thread by the path of the request. Downloads grow in a folder for
 * unfinished files and reach their place when they are whole, so several tests look into both
 * places.
 */
#include "engine/net/Http.h"

#include <gmock/gmock.h>

#include <chrono>

#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "tests/engine/EngineTest.h"
#include "tests/engine/net/LocalServer.h"

using testing::HasSubstr;
using testing::Not;

class HttpTest : public EngineTest {
 protected:
  // Frames at real speed until the reply is there.
  std::shared_ptr<HttpCall> Fetch(HttpRequest request) {
    // Replies arrive while frames run, so the loop has to call Step. After 20 seconds it gives up
    // with a failed check, but still returns the call, whose reply may then be incomplete.
    Http::UseNetwork();
    auto call = Http::Send(std::move(request));
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!call->done && std::chrono::steady_clock::now() < end) {
      Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(call->done);
    return call;
  }

  static std::string Reply(const std::string& status, const std::string& headers, const std::string& body) {
    return "HTTP/1.1 " + status + "\r\n" + headers + "Content-Length: " + std::to_string(body.size()) +
           "\r\nConnection: close\r\n\r\n" + body;
  }

  // Declared before server_, whose thread reads it: members are destroyed in reverse order, so the
  // server has joined its thread before this text goes. The last three letters show whether the
  // end of a long reply arrives.
  const std::string big_ = std::string(3'000'000, 'x') + "end";
  LocalServer server_{[this](const std::string& request) -> std::string {
    // The search starts behind "GET ", so "GET /big?x=1 HTTP/1.1" gives "GET /big". A POST has its
    // space at index 4 and gives just "POST", so it falls through to the echo at the end.
    const std::string path = request.substr(0, request.find_first_of(" ?", 4));
    if (path == "GET /big") return Reply("200 OK", "", big_);
    if (path == "GET /moved") return Reply("302 Found", "X-Old: 1\r\nLocation: /big\r\n", "");
    if (path == "GET /local") return Reply("302 Found", "Location: file:///etc/passwd\r\n", "");
    if (path == "GET /gone") return Reply("404 Not Found", "", "nothing here");
    if (path == "GET /silent") return std::string(LocalServer::kThenNothing);
    if (path == "GET /stuck")
      return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nabc" + std::string(LocalServer::kThenNothing);
    // Like /stuck this promises 100 bytes and sends 3, but here the connection closes instead of
    // staying open.
    if (path == "GET /cut") return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nabc";
    return Reply("200 OK", "X-Kind:  echo \r\n", request);
  }};
};

TEST_F(HttpTest, SendsMethodHeadersAndBody) {
  const std::string url = server_.url + "/echo";
  // Two names differ in case alone, so the later value has to replace the earlier one. The line
  // break in the token's value must not begin a header of its own.
  const auto post = Fetch({.url = url,
                           .method = "POST",
                           .headers = {{"content-type", "text/plain"},
                                       {"Content-Type", "application/json"},
                                       {"cloudToken", "a\r\nX-Injected: 1"}},
                           .body = "{\"a\":1}"});
  EXPECT_EQ(post->reply.status, 200);
  EXPECT_EQ(post->reply.Header("x-kind"), "echo");
  EXPECT_THAT(post->reply.body, HasSubstr("POST /echo HTTP"));
  EXPECT_THAT(post->reply.body, HasSubstr("Content-Type: application/json\r\n"));
  EXPECT_THAT(post->reply.body, Not(HasSubstr("text/plain")));
  EXPECT_THAT(post->reply.body, Not(HasSubstr("\r\nX-Injected")));
  EXPECT_TRUE(post->reply.body.ends_with("\r\n\r\n{\"a\":1}"));

  for (const char* method : {"GET", "PUT"}) {
    const auto call = Fetch({.url = url, .method = method, .body = "with a body"});
    EXPECT_TRUE(call->reply.body.starts_with(method));
    EXPECT_TRUE(call->reply.body.ends_with("with a body"));
  }
  // The length is given because the content begins with a zero byte, where a plain literal would
  // end.
  const auto form = Fetch({.url = url,
                           .method = "POST",
                           .form = {{"id", "7"}, {"file", std::string("\0png", 4), "a.png", "image/png"}}});
  EXPECT_THAT(form->reply.body, HasSubstr("name=\"id\"\r\n\r\n7\r\n"));
  EXPECT_THAT(form->reply.body,
              HasSubstr("filename=\"a.png\"\r\nContent-Type: image/png\r\n\r\n" + std::string("\0png", 4)));
}

TEST_F(HttpTest, TokensStayWithTheServerThatTheyAreFor) {
  // Comes before the server that redirects to it, whose handler reads this url, and so is also
  // destroyed after it.
  const LocalServer other([](const std::string& request) { return Reply("200 OK", "", request); });
  const LocalServer first([&](const std::string& request) {
    if (request.starts_with("POST /away"))
      return Reply("307 Moved", "Location: " + other.url + "/there\r\n", "");
    if (request.starts_with("POST /near")) return Reply("302 Found", "Location: /there\r\n", "");
    if (request.starts_with("POST /round")) return Reply("307 Moved", "Location: /round\r\n", "");
    return Reply("200 OK", "", request);
  });
  const auto post = [&](const char* path) {
    return Fetch({.url = first.url + path,
                  .method = "POST",
                  .headers = {{"cloudToken", "secret"}},
                  .body = "coins"})
        ->reply;
  };
  // A 307 repeats method and body, a 302 makes a GET of the POST. The two servers share their host
  // and differ by port, which is enough to hold the token back; within one server it goes along.
  const std::string away = post("/away").body, near = post("/near").body;
  EXPECT_THAT(away, HasSubstr("POST /there"));
  EXPECT_TRUE(away.ends_with("coins"));
  EXPECT_THAT(away, Not(HasSubstr("secret")));
  EXPECT_THAT(near, HasSubstr("GET /there"));
  EXPECT_THAT(near, HasSubstr("cloudToken: secret"));
  // This redirect leads to itself, so following it has to end in an error.
  EXPECT_TRUE(post("/round").IsConnectionError());
}

TEST_F(HttpTest, TellsKindsOfFailureApart) {
  const auto gone = Fetch({.url = server_.url + "/gone"});
  EXPECT_TRUE(gone->reply.IsHttpError() && !gone->reply.IsConnectionError());
  EXPECT_EQ(gone->reply.body, "nothing here");
  // The query carries a token so that the check after the loop can tell whether a failure writes
  // it to the log.
  for (const std::string& url :
       {server_.url + "/cut", server_.url + "/local", std::string("http://127.0.0.1:1/")})
    EXPECT_TRUE(Fetch({.url = url + "?token=secret"})->reply.IsConnectionError()) << url;
  EXPECT_FALSE(log.Has("secret"));
}

TEST_F(HttpTest, WritesToFilesThatAreWholeOrNotThere) {
  const std::string file = Files::Data() + "/maps/tide";
  const auto call = Fetch({.url = server_.url + "/moved", .saveTo = file});
  EXPECT_TRUE(call->reply.IsGood());
  EXPECT_EQ(call->progress, 1);
  // This header came with the redirect; the reply holds those of the last answer.
  EXPECT_EQ(call->reply.Header("X-Old"), "");
  EXPECT_EQ(Files::Read(file), big_);
  for (const char* path : {"/cut", "/gone"}) {
    EXPECT_FALSE(Fetch({.url = server_.url + path, .saveTo = file})->reply.IsGood());
    EXPECT_EQ(Files::Read(file), big_);
  }
  // A single file means that the two failed downloads left no part beside the whole one.
  EXPECT_EQ(Files::List(Files::Data() + "/maps").size(), 1u);
}

TEST_F(HttpTest, ASilentServerAndEndlessDataEnd) {
  const std::string file = Files::Data() + "/map";
  for (const char* path : {"/silent", "/stuck"}) {
    // /silent sends nothing at all and /stuck stops after 3 bytes, so patience has to cover the
    // wait for the first byte as well as for the next.
    const auto call = Fetch({.url = server_.url + path, .saveTo = file, .patience = 0.2f});
    EXPECT_EQ(call->reply.error, "the server doesn't answer") << path;
  }
  // With a path the data goes to a file, with an empty one into the body of the reply; the limit
  // has to hold for both.
  for (const std::string& saveTo : {file, std::string()}) {
    const auto call = Fetch({.url = server_.url + "/big", .saveTo = saveTo, .largest = 1'000'000});
    EXPECT_EQ(call->reply.error, "it is larger than 1000000 bytes");
  }
  EXPECT_TRUE(Files::IsMissing(file));
  EXPECT_TRUE(Files::List(Files::Home() + "/unfinished").empty());
}

TEST_F(HttpTest, DownloadsDontWaitLongForASilentServerOnceMore) {
  // Takes the patience from the record of sent requests, so no download has to be waited for.
  const auto patienceWith = [](const std::string& url) {
    Http::Download({.url = url, .saveTo = Files::Data() + "/map"});
    return Http::Sent().back().patience;
  };
  const float usual = patienceWith(server_.url + "/big");
  // From this failure on the server counts as silent, so the usual patience had to be read before.
  Fetch({.url = server_.url + "/silent", .patience = 0.2f});
  EXPECT_LT(patienceWith(server_.url + "/big"), usual);
  EXPECT_EQ(patienceWith("http://127.0.0.2/big"), usual) << "another server";
  Fetch({.url = server_.url + "/echo"});
  EXPECT_EQ(patienceWith(server_.url + "/big"), usual) << "it answers again";
}

TEST_F(HttpTest, ADownloadIsSharedAndEndsWithTheLastWhoWants) {
  Http::UseNetwork();
  // The reply to /stuck stays incomplete, so the download doesn't finish by itself while its two
  // handles are dropped one after the other.
  const HttpRequest request{.url = server_.url + "/stuck", .saveTo = Files::Data() + "/map"};
  const std::string folder = Files::Home() + "/unfinished";
  auto one = Http::Download(request), two = Http::Download(request);
  EXPECT_EQ(one, two);
  const auto stepUntil = [&](size_t files) {
    for (int i = 0; i < 5000 && Files::List(folder).size() != files; ++i) {
      Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return Files::List(folder).size() == files;
  };
  EXPECT_TRUE(stepUntil(1));
  one = nullptr;
  // Ten frames give a download that ended too early the time to remove its file.
  Step(10);
  EXPECT_EQ(Files::List(folder).size(), 1u);
  two = nullptr;
  EXPECT_TRUE(stepUntil(0));
}

TEST_F(HttpTest, WhatComesReplacesTheOldFileOnlyIfItIsFit) {
  const std::string file = Files::Data() + "/map";
  Files::Write(file, "old");
  const HttpRequest request{
      .url = server_.url + "/big", .saveTo = file, .check = [](const std::string& path) {
        // The returned text becomes the error of the reply. 3'000'003 bytes is the size of big_,
        // so the check is given the new data while the old file is still in its place.
        return Files::Read(path)->size() == 3'000'003 ? "no map" : "";
      }};
  EXPECT_EQ(Fetch(request)->reply.error, "no map");
  EXPECT_EQ(Files::Read(file), "old");
  EXPECT_TRUE(Files::List(Files::Home() + "/unfinished").empty());
}

TEST_F(HttpTest, WithoutNetworkAnswersComeFromScripts) {
  Http::Answer("https://songs.example/*", HttpReply{.body = "any"});
  // The address of the list below fits both patterns, and this one, added later, answers it.
  Http::Answer("*/list?page=*",
               [](const HttpRequest& request) { return HttpReply{.status = 200, .body = request.url}; });
  std::string told;
  const auto any =
      Http::Send({.url = "https://songs.example/a"}, [&told](const HttpReply& reply) { told = reply.body; });
  const auto list = Http::Send({.url = "https://songs.example/list?page=2"});
  const auto other = Http::Send({.url = "https://other.example/"});
  const auto text = Http::Send({.url = "javascript:alert(1)"});
  // Scripted answers wait for a frame too, so code that needs the reply at once fails here as it
  // would with a network.
  EXPECT_FALSE(any->done);
  Step();
  EXPECT_EQ(told, "any");
  EXPECT_EQ(list->reply.body, "https://songs.example/list?page=2");
  EXPECT_TRUE(other->done && other->reply.IsConnectionError());
  EXPECT_TRUE(text->reply.IsConnectionError());
  // The two requests that failed are on record as well.
  EXPECT_EQ(Http::Sent().size(), 4u);
}

TEST_F(HttpTest, LocalAddressesReadTheGamesOwnFiles) {
  Files::Write(Files::Data() + "/songs/a b.txt", "la");
  const std::string copy = Files::Data() + "/copy.txt";
  const auto own = Http::Send({.url = "file://" + Files::Data() + "/songs/a b.txt", .saveTo = copy});
  // A path outside the game's folders and one that climbs out of the assets with ".." count as
  // HTTP errors, not as a lost connection.
  const auto other = Http::Send({.url = "file:///etc/passwd"});
  const auto leaving = Http::Send({.url = "jar:file:///base.apk!/assets/../CMakeLists.txt"});
  Step();
  EXPECT_TRUE(own->reply.IsGood());
  EXPECT_EQ(Files::Read(copy), "la");
  EXPECT_TRUE(other->reply.IsHttpError());
  EXPECT_TRUE(leaving->reply.IsHttpError());
}

TEST(Url, PartsAndEscapes) {
  // In UTF-8 ë is the two bytes C3 AB, and both are escaped. On the way back an escape that is cut
  // off, such as "%2", stays as it is.
  EXPECT_EQ(Url::Escape("Zoë & co/~1"), "Zo%C3%AB%20%26%20co%2F~1");
  EXPECT_EQ(Url::Unescape("Zo%C3%AB%20%26%2"), "Zoë &%2");
  const std::string url = "https://user@Songs.Example:8080/a%20b/c?x=1%262&y=&z&p=q=r&n=5#end?";
  EXPECT_EQ(Url::Host(url), "songs.example");
  EXPECT_EQ(Url::Path(url), "/a%20b/c");
  // What is escaped already isn't escaped again: %20 stays, and the space behind it becomes a
  // second %20.
  EXPECT_EQ(Url::Sendable("https://a.b/Zoë's {1}.png?x=%20 &y=1"),
            "https://a.b/Zo%C3%AB's%20%7B1%7D.png?x=%20%20&y=1");
  // The query is split before it is unescaped, so the & from %26 stays in the value of x. y keeps
  // its empty value, while z, without =, and p, with two of them, are left out. The fragment is no
  // part of n.
  const std::vector<std::pair<std::string, std::string>> pairs = {{"x", "1&2"}, {"y", ""}, {"n", "5"}};
  EXPECT_EQ(Url::Query(url), pairs);
  EXPECT_EQ(Url::Host("http://[::1]:80/x"), "[::1]");
  EXPECT_TRUE(Url::IsWeb("HTTPS://a?x"));
  for (const char* text : {"", "http://", "file:///a", "https:/a", "x?http://a"})
    EXPECT_FALSE(Url::IsWeb(text)) << text;
}
