/*
 * Registers handlers with GlobalEvent under text and enumeration keys, dispatches, and reads from
 * what the listeners heard who was called and in which order. The two kinds of key differ: text
 * refuses a handler registered twice and goes on after one that throws, an enumeration counts each
 * registration and stops at the throw. Handlers belong to an owner and fall silent when it is
 * gone. The last test covers the Arguments that carry the values of a dispatch.
 */
#include "game/core/basics/global_event.h"

#include <gtest/gtest.h>

#include "game/core/start/singleton.h"
#include "tests/game/core/log_capture.h"

namespace {

// Red and Small are both 0, which is used below to show that the type is part of the key.
enum class Colour { Red, Blue };
enum class Size { Small, Large };

struct Listener : Object {
  std::string heard;
  void OnWord(const Arguments& arguments) { heard += arguments.Get<std::string>(0) + "."; }
  void OnAny() { heard += "*"; }
  void Fail() { throw std::runtime_error("no ears"); }
};

class GlobalEventTest : public testing::Test {
 protected:
  // GlobalEvent is reached through static calls, so without a reset handlers of one test could be
  // called in the next.
  void SetUp() override { RuntimeResetter::InitOnLoad(); }
  Ref<Listener> a = MakeRef<Listener>(), b = MakeRef<Listener>();
};

TEST_F(GlobalEventTest, ATextKeyKeepsOneRegistrationAndSurvivesFailures) {
  LogCapture log;
  // Registered first on purpose: a hears the word only if the dispatch goes on after this throw.
  GlobalEvent::AddEvent<&Listener::Fail>("word", b.Get());
  GlobalEvent::AddEvent<&Listener::OnWord>("word", a.Get());
  GlobalEvent::AddEvent<&Listener::OnWord>("word", a.Get());
  // The second registration is refused with a message, so "silk." is heard once and a single
  // RemoveEvent is enough.
  EXPECT_TRUE(log.Has("already existing EventType: word"));
  GlobalEvent::DispatchEvent("word", "silk");
  EXPECT_EQ(a->heard, "silk.");
  EXPECT_TRUE(log.Has("eventKey : word"));
  EXPECT_TRUE(log.Has("no ears"));
  GlobalEvent::RemoveEvent<&Listener::OnWord>("word", a.Get());
  GlobalEvent::DispatchEvent("word", "wool");
  EXPECT_EQ(a->heard, "silk.");
}

TEST_F(GlobalEventTest, AnEnumerationKeyCountsRegistrationsAndStopsAtAFailure) {
  GlobalEvent::AddEvent<&Listener::OnAny>(Colour::Red, a.Get());
  GlobalEvent::AddEvent<&Listener::OnAny>(Colour::Red, a.Get());
  GlobalEvent::AddEvent<&Listener::OnAny>(Size::Small, b.Get());  // another key of the same number
  GlobalEvent::DispatchEvent(Colour::Red);
  EXPECT_EQ(a->heard, "**");
  EXPECT_EQ(b->heard, "");
  // Takes away one of the two registrations. The next dispatch adds one star to "**", which makes
  // "***".
  GlobalEvent::RemoveEvent<&Listener::OnAny>(Colour::Red, a.Get());
  // Stands between the handler of a and OnAny of b: a is still called, then the throw ends the
  // dispatch and b hears nothing.
  GlobalEvent::AddEvent<&Listener::Fail>(Colour::Red, b.Get());
  GlobalEvent::AddEvent<&Listener::OnAny>(Colour::Red, b.Get());
  GlobalEvent::DispatchEvent(Colour::Red);
  EXPECT_EQ(a->heard, "***");
  EXPECT_EQ(b->heard, "");
}

TEST_F(GlobalEventTest, HandlersMayChangeTheirKeyDuringADispatch) {
  // While it runs, it removes both handlers of a, itself included, and adds one for b. The one of
  // a that was still waiting isn't called, the new one is, within the same dispatch.
  GlobalEvent::AddEvent("word", a.Get(), [&](const Arguments&) {
    a->heard += "1";
    GlobalEvent::RemoveEvents("word", a.Get());
    GlobalEvent::AddEvent<&Listener::OnAny>("word", b.Get());
  });
  GlobalEvent::AddEvent<&Listener::OnAny>("word", a.Get());  // removed before its turn
  GlobalEvent::DispatchEvent("word");
  EXPECT_EQ(a->heard, "1");
  EXPECT_EQ(b->heard, "*");
}

TEST_F(GlobalEventTest, OwnersThatAreGoneAreSkipped) {
  std::string heard;
  GlobalEvent::AddEvent("word", a.Get(), [&](const Arguments&) { heard += "a"; });
  GlobalEvent::AddEvent("word", b.Get(), [&](const Arguments&) { heard += "b"; });
  // Two ways to be gone: a is destroyed but its memory is still held by the Ref, b is released
  // altogether. Neither may be called.
  a->Destroy();
  b = nullptr;  // its memory is gone
  GlobalEvent::DispatchEvent("word");
  EXPECT_EQ(heard, "");
}

TEST_F(GlobalEventTest, UseOnceHandlersHearOneDispatch) {
  // The true makes it a use-once handler: a hears the first of two dispatches, b both.
  GlobalEvent::AddEvent<&Listener::OnAny>("word", a.Get(), true);
  GlobalEvent::AddEvent<&Listener::OnAny>("word", b.Get());
  GlobalEvent::DispatchEvent("word");
  GlobalEvent::DispatchEvent("word");
  EXPECT_EQ(a->heard, "*");
  EXPECT_EQ(b->heard, "**");
}

TEST(Arguments, GiveBackWhatTheyHoldUnderItsType) {
  const Ref<Listener> listener = MakeRef<Listener>();
  const std::string word = "silk";
  const Arguments arguments("red", word, 3, true, Colour::Blue, listener.Get(), listener);
  EXPECT_EQ(arguments.Count(), 7);
  EXPECT_EQ(arguments.Get<std::string>(0) + arguments.Get<std::string>(1), "redsilk");
  EXPECT_EQ(arguments.Get<int>(2), 3);
  EXPECT_TRUE(arguments.Get<bool>(3));
  EXPECT_EQ(arguments.Get<Colour>(4), Colour::Blue);
  EXPECT_EQ(arguments.Get<Listener*>(5), listener.Get());
  // Stored as a Ref to Listener and read as a pointer to its base.
  EXPECT_EQ(arguments.Get<Object*>(6), listener.Get());
  EXPECT_EQ(arguments.Get<int>(0, 9), 9);
  // Seven values have the positions 0 to 6, so 7 is one past the end and gives the fallback, just
  // as a wrong type does.
  EXPECT_EQ(arguments.Get<int>(7, 9), 9);
  listener->Destroy();
  // Even an argument given as a plain pointer reads as null once its object is destroyed.
  EXPECT_EQ(arguments.Get<Listener*>(5), nullptr);
}

}  // namespace
