/*
 * Keeps events as finished JSON texts in a deque, writes them to a file and sends them from the
 * front in batches. Load comes first, as it also sets the session that begins each id; Run then
 * saves and sends in turns. Add may be called while a batch is on its way: underWay_ marks how
 * many of the first events belong to it, and they must keep their places until the answer is
 * there.
 */
#include "game/services/external/event_queue.h"

#include <algorithm>

#include "engine/base/date_time.h"
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "engine/device/reachability.h"
#include "game/services/external/service_line.h"

static std::string FilePath() { return GameFolders().persistent + "/services/events.txt"; }

void EventQueue::Load() {
  session_ = NewUniqueId();
  std::string text;
  if (!Files::Read(FilePath(), text)) return;
  // One event per line. A line that was cut off, or an empty one, is skipped.
  for (std::string& event : Split(text, '\n'))
    if (event.starts_with('{') && event.ends_with('}')) events_.push_back(std::move(event));
}

// With 200 events under way the limit is 2200, and the one at index 200 is erased. SendBatch later
// removes the first 200 by position, so taking one of those would make it forget an event that was
// never sent.
void EventQueue::Add(EventTargets targets, const std::string& name,
                     const GameAnalytics::Parameters& parameters, const std::string& token) {
  // When too many wait, the oldest go, but not those that are on their way.
  if (events_.size() >= mostWaiting + underWay_) events_.erase(events_.begin() + std::ptrdiff_t(underWay_));
  std::string event;
  event.reserve(1024);
  event = "{\"id\":\"" + session_ + "-" + std::to_string(++number_) + "\",\"time\":\"" +
          PrintText(DateTime::UniversalNow()) + "\",\"target\":" + std::to_string(int(targets)) +
          ",\"name\":";
  AppendJsonText(event, name);
  event += ",\"token\":";
  AppendJsonText(event, token);
  event += ",\"user\":";
  AppendJson(event, GameAnalytics::UserProperties());
  event += ",\"parameters\":";
  AppendJson(event, parameters);
  events_.push_back(event + "}");
  isSaved_ = false;
}

// A full disk loses them at the end of the run; the game goes on.
void EventQueue::Save() {
  // Nothing is written when nothing has changed since the last call. Add and SendBatch clear the
  // flag.
  if (std::exchange(isSaved_, true)) return;
  std::string text;
  for (const std::string& event : events_) text += event + "\n";
  DiskWriter::Run(
      [text = std::move(text)](std::string& error) {
        return Files::MakeFolder(GameFolders().persistent + "/services") &&
               Files::Write(FilePath(), text, &error);
      },
      {}, this);
}

Task<> EventQueue::Run() {
  float pause = 2;
  while (!IsDestroyed()) {
    co_await RealSeconds(pause);
    // The queue may have been destroyed during the wait, so this is asked before any member is
    // used.
    if (IsDestroyed() || ServiceLine::Address().empty()) co_return;
    // Before the checks for the network, so that events reach the disk offline too.
    Save();
    if (events_.empty() || DeviceReachability() == Reachability::NotReachable) continue;
    // Failures in a row lengthen the wait to 4, 8, 16, 32 and then 60 seconds; one success brings
    // it back to 2.
    pause = co_await SendBatch() ? 2 : std::min(pause * 2, 60.0f);
  }
}

Task<bool> EventQueue::SendBatch() {
  underWay_ = std::min(events_.size(), mostInBatch);
  std::string body = "[";
  for (std::size_t i = 0; i < underWay_; ++i) body += (i ? "," : "") + events_[i];
  const WebAnswer answer = co_await ServiceLine::Ask("/v1/events", body + "]");
  // Cleared on every outcome, so that Add may again drop from the very front. The count is kept
  // for the comparison and the erasing below.
  const std::size_t sent = std::exchange(underWay_, 0);
  if (IsDestroyed()) co_return false;
  // Whatever else answers, such as the login page of a café, has received nothing.
  std::size_t received = 0;
  try {
    const JsonValue json = answer.succeeded ? JsonValue::Parse(answer.text) : JsonValue();
    if (const JsonValue* count = json.Find("received"))
      received = std::size_t(std::max(0.0, count->NumberOr(0)));
  } catch (const JsonError&) {
  }
  // The service must confirm the whole batch. Otherwise all of it stays and goes out again with
  // the same ids.
  if (received != sent) co_return false;
  events_.erase(events_.begin(), events_.begin() + std::ptrdiff_t(sent));
  isSaved_ = false;
  co_return true;
}
