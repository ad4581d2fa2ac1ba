// Collects the analytics events of a test: "currency_transaction", then its values by name.
#pragma once
#include <string>
#include <vector>

#include "game/core/analytics/game_analytics.h"

// Listens to GameAnalytics from its construction to its destruction. The listener captures this,
// which is why the copy constructor is deleted: a copy would hold the same listener_ and remove it
// a second time.
class EventsTold {
 public:
  EventsTold() = default;
  EventsTold(const EventsTold&) = delete;
  ~EventsTold() { GameAnalytics::OnEvent().Remove(listener_); }

  struct Told {
    std::string name;
    GameAnalytics::Parameters values;
    std::string Text(std::string_view key) const {  // "-" when it isn't there
      const AnalyticsValue* value = values.Find(key);
      return value ? value->Text() : "-";
    }
  };
  std::vector<Told> all;

  std::string Names() const {
    std::string names;
    for (const Told& event : all) names += (names.empty() ? "" : " ") + event.name;
    return names;
  }
  int Count(std::string_view name) const {
    return static_cast<int>(std::ranges::count(all, name, &Told::name));
  }
  // Searches from the newest event back. An unknown name gives an empty record whose Text is "-"
  // for each key, so callers may chain without a check. The reference points into all and ends
  // with the next clear.
  const Told& Last(std::string_view name) const {
    static const Told none;
    for (auto event = all.rbegin(); event != all.rend(); ++event)
      if (event->name == name) return *event;
    return none;
  }

 private:
  // Declared after all, so the vector exists before the first event can arrive.
  unsigned listener_ =
      GameAnalytics::OnEvent().Add([this](const std::string& name, const GameAnalytics::Parameters& values) {
        all.push_back({name, values});
      });
};
