// A web server on this machine that answers the way a bad network does.
#pragma once
#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <map>
#include <mutex>
#include <string>
#include <thread>

struct TestAnswer {
  std::string body;
  int status = 200;
  std::size_t missing = 0;  // bytes that are promised but never come
  bool isSilent = false;    // accepts, and says nothing
};

class TestServer {
 public:
  TestServer() { Open(); }
  ~TestServer() { Close(); }

  std::string Address() const { return "http://127.0.0.1:" + std::to_string(port_); }
  void Set(const std::string& path, TestAnswer answer) {
    const std::lock_guard lock(mutex_);
    answers_[path] = std::move(answer);
  }
  int Requests(const std::string& path) {
    const std::lock_guard lock(mutex_);
    return requests_[path];
  }

  // From now on connections are refused. Open takes the same address again.
  void Close() {
    isEnding_ = true;
    if (thread_.joinable()) thread_.join();
  }
  void Open() {
    isEnding_ = false;
    listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const int yes = 1;
    setsockopt(listener_, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(port_);
    socklen_t length = sizeof address;
    if (bind(listener_, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(listener_, 16) != 0)
      std::abort();
    getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &length);
    port_ = ntohs(address.sin_port);
    thread_ = std::thread([this] { Serve(); });
  }

 private:
  void Serve() {
    std::vector<int> silent;
    while (!isEnding_) {
      pollfd waiting{listener_, POLLIN, 0};
      if (poll(&waiting, 1, 5) <= 0) continue;
      const int client = accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC);
      std::string request;
      char part[1024];
      while (!request.contains("\r\n\r\n")) {
        const ssize_t count = recv(client, part, sizeof part, 0);
        if (count <= 0) break;
        request.append(part, static_cast<std::size_t>(count));
      }
      const std::size_t start = request.find(' ') + 1;
      const TestAnswer answer = Find(request.substr(start, request.find(' ', start) - start));
      if (answer.isSilent) {
        silent.push_back(client);
        continue;
      }
      const std::string head =
          "HTTP/1.1 " + std::to_string(answer.status) + " Test\r\nConnection: close\r\n" +
          "Content-Length: " + std::to_string(answer.body.size() + answer.missing) + "\r\n\r\n";
      Send(client, head + answer.body);
      close(client);
    }
    for (const int client : silent) close(client);
    close(listener_);
  }
  TestAnswer Find(const std::string& path) {
    const std::lock_guard lock(mutex_);
    ++requests_[path];
    const auto found = answers_.find(path);
    return found == answers_.end() ? TestAnswer{"<html>Not found</html>", 404} : found->second;
  }
  static void Send(int client, std::string_view text) {
    while (!text.empty()) {
      const ssize_t count = send(client, text.data(), text.size(), MSG_NOSIGNAL);
      if (count <= 0) return;
      text.remove_prefix(static_cast<std::size_t>(count));
    }
  }

  std::atomic<bool> isEnding_ = false;
  int listener_ = -1;
  std::uint16_t port_ = 0;
  std::thread thread_;
  std::mutex mutex_;
  std::map<std::string, TestAnswer> answers_;
  std::map<std::string, int> requests_;
};
