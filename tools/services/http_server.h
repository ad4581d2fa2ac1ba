// HttpServer: answers programs on this machine, and nobody else. Each request gets a thread of its own.
#pragma once
#include <atomic>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

struct HttpRequest {
  std::string method, path, query;  // "POST", "/v1/events", "version=1.0.0"
  std::string body;
  std::string Parameter(std::string_view name) const;  // of the query, as it was sent
};

struct HttpAnswer {
  std::string body;
  int status = 200;
  std::size_t missing = 0;  // bytes that are promised but never come
  bool isSilent = false;    // takes the request, and says nothing
};

class HttpServer {
 public:
  using Handler = std::function<HttpAnswer(const HttpRequest&)>;  // on the request's thread
  explicit HttpServer(Handler handler, std::uint16_t port = 0);   // 0: any that is free
  ~HttpServer() { Close(); }

  bool Open();   // takes the same port again; false when another program has it
  void Close();  // from now on connections are refused
  std::string Address() const { return "http://127.0.0.1:" + std::to_string(port_); }

  float delay = 0;  // seconds before each answer

 private:
  void Serve();
  void Answer(int client);
  bool WaitForDelay() const;

  Handler handler_;
  std::atomic<bool> isEnding_ = true;
  int listener_ = -1;
  std::uint16_t port_;
  std::thread thread_;
  std::vector<std::thread> clients_;
};
