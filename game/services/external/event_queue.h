// EventQueue: analytics events on their way to the service. They wait for the network, also across starts of the game,
// go out in batches, and are forgotten once the service has received them. Each has an id, so that one which comes twice
// counts once. When too many wait, the oldest go.
#pragma once
#include <deque>
#include <string>

#include "engine/base/ref.h"
#include "engine/base/task.h"
#include "game/core/analytics/game_analytics.h"

class EventQueue : public Object {
 public:
  static constexpr std::size_t mostWaiting = 2000, mostInBatch = 200;

  void Load();  // what the last run left
  void Add(EventTargets targets, const std::string& name, const GameAnalytics::Parameters& parameters,
           const std::string& token);
  void Save();   // to the disk, before the game may end
  Task<> Run();  // sends until it is destroyed
  std::size_t Count() const { return events_.size(); }

 private:
  Task<bool> SendBatch();

  std::deque<std::string> events_;  // each as it is sent
  std::string session_;             // begins the ids of this run
  std::int64_t number_ = 0;
  std::size_t underWay_ = 0;  // so many of the first ones
  bool isSaved_ = true;
};
