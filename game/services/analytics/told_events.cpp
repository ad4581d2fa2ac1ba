/*
 * Keeps the analytics events that arrive while a script drives the game, and lets the command
 * "told" wait for one of them. Listen fills the list through the event handler; Expect looks
 * through it frame by frame and throws when its time is up.
 */
#include "game/services/analytics/told_events.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/loop/drive.h"
#include "engine/loop/run_options.h"
#include "game/core/analytics/game_analytics.h"

namespace {

struct Told {
  std::string name;
  GameAnalytics::Parameters values;
};
std::vector<Told>& Rest() {  // since the last one that the script has named
  static std::vector<Told> rest;
  return rest;
}

// The words after the first: the event's name, then "popup_result=close".
bool IsIt(const Told& event, const std::vector<std::string>& words) {
  if (event.name != words[1]) return false;
  for (std::size_t i = 2; i < words.size(); ++i) {
    // A word without "=" fails the match, as does a value the event lacks. Values are compared as
    // text.
    const std::size_t sign = words[i].find('=');
    const AnalyticsValue* value = event.values.Find(words[i].substr(0, sign));
    if (!value || sign == std::string::npos || value->Text() != words[i].substr(sign + 1)) return false;
  }
  return true;
}

// For the error message: the values of events with the same name that are still in the list, to
// show how they differ.
std::string Alike(const std::string& name) {
  std::string found;
  for (const Told& event : Rest())
    if (event.name == name) AppendJson(found += "\n  ", event.values);
  return found.empty() ? " nothing" : found;
}

Task<> Expect(const std::vector<std::string>& words) {
  // 1200 frames, which is 20 seconds at 60 frames a second.
  constexpr int frames = 60 * 20;
  for (int i = 0; i < frames; ++i) {
    const auto found = std::ranges::find_if(Rest(), [&](const Told& event) { return IsIt(event, words); });
    // Everything before the match goes with it, which keeps the order: of a, b and c, a match of b
    // leaves only c.
    if (found != Rest().end()) co_return void(Rest().erase(Rest().begin(), found + 1));
    co_await Frames(1);
  }
  throw std::runtime_error("analytics have heard of " + words[1] + ":" + Alike(words[1]));
}

}  // namespace

void ToldEvents::Listen() {
  if (Options().driveFile.empty()) return;
  GameAnalytics::OnEvent().Add([](const std::string& name, const GameAnalytics::Parameters& values) {
    Rest().push_back({name, values});
  });
  Drive::AddCommand("told", Expect);
}
