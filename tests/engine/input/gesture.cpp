/*
 * Feeds finger events through Input, has a GestureRecognizer process the sampled fingers, and
 * compares the gestures with a short text. Each call of Frame stands for one sixtieth of a second,
 * and tests add to the time themselves to hold a finger longer. The recognizer keeps its state
 * between calls, so the frames of a test build on each other.
 */
#include "engine/input/gesture.h"

#include <gtest/gtest.h>

#include "engine/base/text.h"

namespace {

// Fingers as Input gives them, one call a frame.
class GestureTest : public testing::Test {
 protected:
  // Input is shared by the whole process, so fingers left down would reach the next test.
  ~GestureTest() override { Input::Clear(); }

  std::string Frame(std::vector<InputEvent> events) {
    // All events go in before the one sample, so a press and a release in the same call fall into
    // one frame and must both still be noticed.
    for (const InputEvent& event : events) Input::Feed(event);
    Input::Sample();
    time += 1.0 / 60;
    return Describe(recognizer.Process(Input::Fingers(), time, 10));
  }
  static std::string Describe(const std::vector<Gesture>& gestures) {
    // Both arrays are indexed by enum values and have to keep their order. Phase 1 prints "+" for
    // a start and phase 3 "-" for an end.
    constexpr const char* kinds[] = {"tap", "drag", "swipe", "pinch", "slide", "twist", "down", "up"};
    constexpr const char* phases[] = {"", "+", "", "-"};
    std::string text;
    for (const Gesture& gesture : gestures)
      text += Format("{0}{1} ", kinds[static_cast<int>(gesture.kind)], phases[gesture.phase]);
    return text;
  }
  static InputEvent Down(int finger, Vector2 at) { return {InputEvent::FingerDown, finger, at}; }
  static InputEvent Move(int finger, Vector2 at) { return {InputEvent::FingerMove, finger, at}; }
  static InputEvent Up(int finger, Vector2 at) { return {InputEvent::FingerUp, finger, at}; }

  GestureRecognizer recognizer;
  double time = 0;
};

TEST_F(GestureTest, TapsMayBeLongButNotFar) {
  EXPECT_EQ(Frame({Down(0, {50, 50}), Up(0, {50, 50})}), "down up tap ");
  EXPECT_EQ(Frame({Down(0, {50, 50})}), "down ");
  time += 5;
  EXPECT_EQ(Frame({Up(0, {55, 50})}), "up tap ");
  EXPECT_EQ(Frame({Down(0, {50, 50})}), "down ");
  EXPECT_EQ(Frame({Move(0, {65, 50})}), "drag+ ");
  // Back at its first place the finger is still dragging: the release then gives no tap. Moving by
  // 5 had left the tap possible, moving by 15 had not.
  EXPECT_EQ(Frame({Move(0, {50, 50})}), "drag ");
  EXPECT_EQ(Frame({Up(0, {50, 50})}), "up drag- ");
}

TEST_F(GestureTest, ASwipeIsFastAndFar) {
  Frame({Down(0, {0, 0})});
  EXPECT_EQ(Frame({Up(0, {0, 300})}), "up drag+ drag- swipe ");
  Frame({Down(0, {0, 0})});
  // The same 300 units now take over three seconds instead of one frame, too slow for a swipe.
  time += 3;
  EXPECT_EQ(Frame({Up(0, {0, 300})}), "up drag+ drag- ");
}

TEST_F(GestureTest, ASecondFingerEndsADragAndBeginsAPinch) {
  Frame({Down(0, {100, 100})});
  EXPECT_EQ(Frame({Move(0, {130, 100})}), "drag+ ");
  EXPECT_EQ(Frame({Down(1, {230, 100})}), "down drag- ");
  // The fingers go from 100 to 140 apart on a level line, so nothing twists yet. The next frame
  // tilts that line by about 30 degrees.
  EXPECT_EQ(Frame({Move(0, {110, 100}), Move(1, {250, 100})}), "pinch+ ");
  EXPECT_EQ(Frame({Move(0, {110, 140}), Move(1, {250, 60})}), "pinch twist+ ");
  EXPECT_EQ(Frame({Up(1, {250, 60})}), "pinch- twist- up ");
  EXPECT_EQ(Frame({}), "");
  EXPECT_EQ(Frame({Up(0, {110, 140})}), "up ");  // what is left of a pinch taps nothing
}

TEST_F(GestureTest, WhatHasStartedEndsWhenTheFocusIsLostOrItIsCut) {
  Frame({Down(0, {0, 0})});
  Frame({Move(0, {30, 0})});
  Input::Cancel();
  EXPECT_EQ(Frame({}), "up drag- ");
  Frame({Down(0, {0, 0}), Down(1, {100, 0})});
  // Both move by 30 the same way and stay 100 apart, which makes a slide and no pinch.
  EXPECT_EQ(Frame({Move(0, {0, 30}), Move(1, {100, 30})}), "slide+ ");
  EXPECT_EQ(Describe(recognizer.Cut()), "slide- ");
  EXPECT_EQ(Describe(recognizer.Cut()), "");
}

}  // namespace
