/*
 * Answers HTTP requests from this machine through a handler, one request to a connection. Open
 * binds the port and starts a thread for Serve, which gives each client a thread of its own; there
 * Answer receives, parses, calls the handler and sends. The handler can therefore run on several
 * threads at once. Close sets isEnding_, which the waiting loops watch, and returns when the
 * threads are joined.
 */
#include "tools/services/http_server.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>

#include "engine/base/text.h"

static constexpr std::size_t longestRequest = 8 << 20;

// The first match counts and comes back undecoded; a missing name and an empty value look the
// same. The "=" keeps id from matching idle=3.
std::string HttpRequest::Parameter(std::string_view name) const {
  for (const std::string& part : Split(query, '&'))
    if (part.starts_with(std::string(name) + "=")) return part.substr(name.size() + 1);
  return "";
}

// Empty when the client goes before it has said everything.
static std::string ReceiveRequest(int client) {
  std::string text;
  std::size_t length = std::string::npos;
  char part[16384];
  while (text.size() < length && text.size() < longestRequest) {
    const ssize_t count = recv(client, part, sizeof part, 0);
    if (count <= 0) return "";
    text.append(part, static_cast<std::size_t>(count));
    // Searched in the whole text, since the blank line may be split between two parts.
    const std::size_t head = text.find("\r\n\r\n");
    if (length != std::string::npos || head == std::string::npos) continue;
    // Where the request ends: 96 bytes of head, 4 for the blank line and a Content-Length of 20
    // make 120.
    length = head + 4;
    for (const std::string& line : Split(text.substr(0, head), '\n')) {
      constexpr std::string_view name = "content-length:";
      std::string start = line.substr(0, name.size());
      for (char& character : start) character = static_cast<char>(std::tolower(character));
      std::int64_t bytes = 0;
      if (start == name && ParseInt(line.substr(name.size()), bytes))
        length += static_cast<std::size_t>(bytes);
    }
  }
  return text;
}

static HttpRequest Parse(const std::string& text) {
  HttpRequest request;
  const std::vector<std::string> words = Split(text.substr(0, text.find("\r\n")), ' ');
  if (words.size() < 2) return request;
  request.method = words[0];
  const std::size_t question = words[1].find('?');
  request.path = words[1].substr(0, question);
  if (question != std::string::npos) request.query = words[1].substr(question + 1);
  request.body = text.substr(text.find("\r\n\r\n") + 4);
  return request;
}

static void Send(int client, std::string_view text) {
  while (!text.empty()) {
    // May take just a part of the text. Without MSG_NOSIGNAL, a client that has gone could end the
    // process with SIGPIPE.
    const ssize_t count = send(client, text.data(), text.size(), MSG_NOSIGNAL);
    if (count <= 0) return;
    text.remove_prefix(static_cast<std::size_t>(count));
  }
}

HttpServer::HttpServer(Handler handler, std::uint16_t port) : handler_(std::move(handler)), port_(port) {}

bool HttpServer::Open() {
  listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const int yes = 1;
  setsockopt(listener_, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  address.sin_port = htons(port_);
  socklen_t length = sizeof address;
  if (bind(listener_, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(listener_, 64) != 0) {
    close(listener_);
    return false;
  }
  // Port 0 lets the system choose, and this reads back which one it took.
  getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &length);
  port_ = ntohs(address.sin_port);
  isEnding_ = false;
  thread_ = std::thread([this] { Serve(); });
  return true;
}

// Waits for handlers that are still running, so a handler must not call it: its thread would wait
// for itself.
void HttpServer::Close() {
  isEnding_ = true;
  if (thread_.joinable()) thread_.join();
}

void HttpServer::Serve() {
  while (!isEnding_) {
    pollfd waiting{listener_, POLLIN, 0};
    // Gives up after 5 milliseconds to look at isEnding_ again; a plain accept would block until a
    // client came.
    if (poll(&waiting, 1, 5) <= 0) continue;
    const int client = accept4(listener_, nullptr, nullptr, SOCK_CLOEXEC);
    if (client >= 0) clients_.emplace_back([this, client] { Answer(client); });
  }
  close(listener_);
  for (std::thread& client : clients_) client.join();
  clients_.clear();
}

bool HttpServer::WaitForDelay() const {
  // Slept in slices of 10 milliseconds, so that Close needn't wait for the whole delay.
  for (int i = 0; i < static_cast<int>(delay * 100) && !isEnding_; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  return !isEnding_;
}

void HttpServer::Answer(int client) {
  timeval patience{.tv_sec = 2, .tv_usec = 0};  // for one that connects and says nothing
  setsockopt(client, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  const std::string text = ReceiveRequest(client);
  if (!text.empty() && WaitForDelay()) {
    const HttpAnswer answer = handler_(Parse(text));
    while (answer.isSilent && !isEnding_) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    // A body of 10 with 5 missing announces 15 bytes, sends 10 and closes, so the client sees an
    // answer cut short.
    if (!answer.isSilent)
      Send(client, Format("HTTP/1.1 {0} Answer\r\nConnection: close\r\nContent-Length: {1}\r\n\r\n",
                          answer.status, answer.body.size() + answer.missing) +
                       answer.body);
  }
  close(client);
}
