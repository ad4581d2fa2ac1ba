// LocalService: the game's services, on this machine. What it answers lies in a folder of files that one edits while it
// runs:
//
//   configuration.json    country and consent
//   values/KEY.txt        a remote value; .json counts as text too
//   files/KEY.json        a remote file
//   update.json           whether a newer version of the game is there
//
// It also hands out the downloads of the last build, below /remote.
#pragma once
#include <functional>
#include <mutex>
#include <set>
#include <string>

#include "tools/services/http_server.h"

class LocalService {
 public:
  using Print = std::function<void(const std::string& line)>;
  LocalService(std::string answers, std::string remote, Print print, std::uint16_t port = 0);

  HttpServer server;

 private:
  HttpAnswer Answer(const HttpRequest& request);
  HttpAnswer Configuration() const;
  HttpAnswer TakeEvents(const std::string& body);

  std::string answers_, remote_;
  Print print_;
  std::mutex mutex_;
  std::set<std::string> known_;  // events by their ids: a batch may come twice
};
