/*
 * Checks the order in which an event calls its handlers, what a raise does when handlers add,
 * remove or destroy meanwhile, and that handlers of a gone owner are skipped.
 */
#include "engine/base/event.h"

#include <gtest/gtest.h>

#include <vector>

struct Listener : Object {
  std::vector<int> heard;
  void Hear(int n) { heard.push_back(n); }
};

TEST(Event, CallsHandlersInOrderAndRemovesTheLastEqualOne) {
  Event<int> event;
  std::vector<int> order;
  Ref<Listener> listener(new Listener);
  event.Add<&Listener::Hear>(listener.Get());
  // Notes how often the listener has heard so far. The second raise gives 3 because the first Hear
  // is still ahead of this handler; had Remove taken that one, it would give 2.
  event.Add([&](int) { order.push_back(static_cast<int>(listener->heard.size())); });
  event.Add<&Listener::Hear>(listener.Get());
  event(1);
  EXPECT_EQ(order, std::vector<int>{1});
  EXPECT_EQ(listener->heard.size(), 2u);
  EXPECT_TRUE(event.Remove<&Listener::Hear>(listener.Get()));
  event(2);
  EXPECT_EQ(order, (std::vector<int>{1, 3}));
}

TEST(Event, MayChangeWhileItIsRaised) {
  auto event = std::make_unique<Event<int>>();
  std::string log;
  unsigned second = 0;
  // The first 'a' removes b and adds an n before it raises again, so the nested raise logs "acdn".
  // The n added during that nested raise is not called in it.
  event->Add([&](int depth) {
    log += 'a';
    event->Remove(second);
    event->Add([&](int) { log += 'n'; });
    if (depth == 0) (*event)(1);
  });
  second = event->Add([&](int) { log += 'b'; });
  event->Add([&](int depth) {
    log += 'c';
    if (depth == 0) event.reset();
  });
  event->Add([&](int) { log += 'd'; });
  (*event)(0);
  EXPECT_EQ(log, "aacdnc");  // the nested raise runs to its end; the destroyed event stops
}

TEST(Event, SkipsHandlersWhoseOwnerIsGone) {
  Event<int> event;
  Ref<Listener> destroyed(new Listener), freed(new Listener);
  event.Add<&Listener::Hear>(destroyed.Get());
  event.Add<&Listener::Hear>(freed.Get());
  const Listener& stillThere = *destroyed;
  destroyed->Destroy();
  freed = nullptr;
  event(1);
  EXPECT_TRUE(stillThere.heard.empty());
  EXPECT_EQ(event.Count(), 0);
}
