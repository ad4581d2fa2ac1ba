/*
 * Checks the build text that testers see and the detector that recognises a pattern of taps on
 * regions of the screen.
 */
#include "game/debug/build_info.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_object.h"

TEST(BuildInfo, SaysWhatTestersAskFor) {
  const BuildRecordInfo info{"no time", "0a1b2c3d", "17"};
  // The number is a set of flags: 7 gives version, commit and time, 8 the build number.
  EXPECT_EQ(BuildInfoGUI::Describe(info, 7), "v1.0.0 [0a1b2c3d]\nno time");
  EXPECT_EQ(BuildInfoGUI::Describe(info, 8), "b17 ");
  EXPECT_EQ(BuildInfoGUI::Describe({}, 15), "v1.0.0 ");
}

TEST(InputPointDetector, KnowsItsPatternAmongOtherTaps) {
  const Ref<InputPointDetector> detector = SceneObject::Create("detector")->Add<InputPointDetector>();
  int matched = 0;
  detector->onMatched.Add([&matched] { ++matched; });
  const auto taps = [&](const std::string& places, double pause = 0.5) {
    matched = 0;
    // The clock runs on between calls, so taps of an earlier call are too old to count.
    static double time = 100;
    time += 10;
    for (const char place : places)
      detector->Tap(place == 'u' ? "UpperCenter" : place == 'l' ? "LowerCenter" : "LowerLeft", time += pause);
    return matched;
  };
  EXPECT_EQ(taps("uull"), 1);
  // A surplus tap in front doesn't spoil the pattern.
  EXPECT_EQ(taps("uuull"), 1);
  EXPECT_EQ(taps("uuxll"), 0);
  EXPECT_EQ(taps("uull", 3), 0);
  EXPECT_EQ(detector->PlaceOf({0.5f, 0.95f}), "UpperCenter");
  EXPECT_EQ(detector->PlaceOf({0.95f, 0.5f}), "MiddleRight");
  EXPECT_EQ(detector->PlaceOf({0.3f, 0.3f}), "");
  detector->Owner()->Destroy();
}
