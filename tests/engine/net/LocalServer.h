#pragma once
// A small web server for tests of real requests. It answers a connection at a time, then closes it, unless
// the reply ends with kThenNothing: then the other side waits for more that never comes.

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

class LocalServer {
 public:
  // From the whole request, as sent, to the whole reply.
  using Handler = std::function<std::string(const std::string& request)>;
  static constexpr std::string_view kThenNothing = "<then nothing>";

  explicit LocalServer(Handler handler) : handler_(std::move(handler)) {
    listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
    listen(listener_, 16);
    getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
    url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    thread_ = std::thread([this] { Serve(); });
  }
  ~LocalServer() {
    shutdown(listener_, SHUT_RDWR);
    thread_.join();
    close(listener_);
    for (int client : silent_) close(client);
  }

  std::string url;

 private:
  void Serve() {
    for (int client; (client = accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
      const std::string request = ReadRequest(client);
      std::string reply =
          request.empty() ? "" : handler_(request);  // the other side has thought better of it
      const bool goesSilent = reply.ends_with(kThenNothing);
      if (goesSilent) reply.resize(reply.size() - kThenNothing.size());
      for (size_t sent = 0; sent < reply.size();) {
        const ssize_t size = send(client, reply.data() + sent, reply.size() - sent, MSG_NOSIGNAL);
        if (size <= 0) break;
        sent += size;
      }
      goesSilent ? silent_.push_back(client) : void(close(client));
    }
  }

  static std::string ReadRequest(int client) {
    std::string request;
    char part[4096];
    for (size_t wanted = std::string::npos; request.size() < wanted;) {
      const ssize_t size = recv(client, part, sizeof part, 0);
      if (size <= 0) break;
      request.append(part, size);
      const size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
      if (end != request.npos)
        wanted = end + 4 + (length < end ? std::stoul(request.substr(length + 16)) : 0);
    }
    return request;
  }

  Handler handler_;
  int listener_;
  std::vector<int> silent_;
  std::thread thread_;
};
