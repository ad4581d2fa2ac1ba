// Web requests: what an address answers, fetched without holding up the game.
//
//   const WebAnswer answer = co_await Web::Get({.address = "https://...", .seconds = 5});
//   if (answer.succeeded) Use(answer.text);
//
// Every request ends. One without a time of its own is given up when next to nothing arrives for half a minute.
#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/task.h"

// What stands before the reason, in texts that tell of a lost connection.
inline constexpr const char* CONNECTION_ERROR = "ConnectionError : ";

struct WebRequest {
  std::string address;                                  // http, https, or "file://" and a path
  std::string body;                                     // JSON to send along; empty: only asks
  float seconds = 0;                                    // for all of it
  std::string file;                                     // takes the body, which then is no part of the answer
  std::int64_t longest = 64 << 20;                      // a body of more bytes is refused
  std::shared_ptr<std::atomic<std::int64_t>> received;  // counts the bytes while they arrive
};

struct WebAnswer {
  bool succeeded = false;  // the whole body has arrived, with a good response code
  int code = 0;            // the response code, if any came
  std::string text;        // of the body, also of an error page
  std::string error;       // "ConnectionError : No Internet Connection", "ProtocolError : 404"

  bool IsConnectionLost() const { return error.starts_with(CONNECTION_ERROR); }
};

namespace Web {

Task<WebAnswer> Get(WebRequest request);

void Close();  // ends all requests; their tasks are cancelled

}  // namespace Web
