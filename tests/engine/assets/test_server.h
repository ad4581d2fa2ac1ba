// A web server on this machine that answers the way a bad network does.
#pragma once
#include <cstdlib>
#include <map>
#include <mutex>
#include <string>

#include "tools/services/http_server.h"

using TestAnswer = HttpAnswer;

class TestServer {
 public:
  TestServer() { Open(); }

  std::string Address() const { return server_.Address(); }
  void Set(const std::string& path, TestAnswer answer) {
    const std::lock_guard lock(mutex_);
    answers_[path] = std::move(answer);
  }
  int Requests(const std::string& path) {
    const std::lock_guard lock(mutex_);
    return requests_[path];
  }
  void Close() { server_.Close(); }  // from now on connections are refused
  void Open() {                      // the same address again
    if (!server_.Open()) std::abort();
  }

 private:
  TestAnswer Find(const std::string& path) {
    const std::lock_guard lock(mutex_);
    ++requests_[path];
    const auto found = answers_.find(path);
    return found == answers_.end() ? TestAnswer{"<html>Not found</html>", 404} : found->second;
  }

  std::mutex mutex_;
  std::map<std::string, TestAnswer> answers_;
  std::map<std::string, int> requests_;
  HttpServer server_{[this](const HttpRequest& request) { return Find(request.path); }};
};
