/*
 * Checks that events outlast a closed network and a restart, and reach the service once. The
 * server of ServiceTest is closed and opened at will, while Start builds the services anew, as a
 * fresh launch would; references to the earlier module must not be used after it.
 */
#include "game/services/external/event_queue.h"

#include "game/services/external/analytics_module.h"
#include "tests/game/services/external/service_test.h"

class EventQueueTest : public ServiceTest {
 protected:
  AnalyticsModule& Start() {
    StartAgain();
    AnalyticsModule& module = *ExternalManager::Instance().analytics;
    module.OnStartup();
    return module;
  }
};

TEST_F(EventQueueTest, EventsWaitForTheNetworkAndComeOnce) {
  service.server.Close();
  AnalyticsModule* analytics = &Start();
  GameAnalytics::LogEvent("before", {{"number", 1}, {"text", "a \"quote\"\nand a line"}});
  GameAnalytics::LogEvent(EventTargets::Both, "milestone", {}, "secret-token");
  // The condition is never met, so this simply lets a second pass.
  RunUntil([] { return false; }, 1);
  analytics->Save();
  // The second start reads from the disk, so the writing must be finished first.
  DiskWriter::Wait();

  analytics = &Start();  // it was killed meanwhile
  GameAnalytics::LogEvent("after");
  service.server.Open();
  ASSERT_TRUE(RunUntil([&] { return WasTold("after"); }, 60));
  EXPECT_TRUE(WasTold("before  number=1  text=a \"quote\"\nand a line"));
  // Leaves time for repeated events to arrive before the three lines are counted.
  RunUntil([] { return false; }, 3);
  const std::lock_guard lock(mutex);
  EXPECT_EQ(lines.size(), 3u);
  EXPECT_FALSE(log.Has("secret-token"));
}

TEST_F(EventQueueTest, OnlyTheServiceTakesEvents) {
  HttpServer cafe([](const HttpRequest&) { return HttpAnswer{"<html>Please log in</html>"}; });
  cafe.Open();
  Options().services = cafe.Address();
  Start();
  GameAnalytics::LogEvent("precious");
  // A login page is an answer too, but it must not make the queue drop the event.
  RunUntil([] { return false; }, 4);
  Options().services = service.server.Address();
  EXPECT_TRUE(RunUntil([&] { return WasTold("precious"); }, 60));
}

TEST_F(EventQueueTest, TheOldestGoWhenTooManyWait) {
  const Ref<EventQueue> queue = MakeRef<EventQueue>();
  for (int i = 0; i < 2100; ++i) queue->Add(EventTargets::Analytics, "event", {}, "");
  EXPECT_EQ(queue->Count(), EventQueue::mostWaiting);
}
