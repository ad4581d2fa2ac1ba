// A clip that moves something puts it back, or the state after it does: an animator leaves alone what a state doesn't set.
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/motion/animation_clip.h"
#include "tables.h"
#include "tests/source_folder.h"

// A "scale" track covers "scaleX" as well, but not the other way round: "scaleX" alone doesn't
// cover "scale".
static bool Covers(const AnimationTrack& track, const AnimationTrack& other) {
  return track.of == other.of &&
         (track.field == other.field || (track.field == "scale" && other.field.starts_with("scale")));
}

// A whole scale counts as set by one "scale" track or by scaleX and scaleY together; one axis of
// the two isn't enough.
static bool Sets(const AnimationClip& clip, const AnimationTrack& left) {
  const auto sets = [&](const std::string& field) {
    return std::ranges::any_of(clip.tracks,
                               [&](const auto& track) { return Covers(track, {left.of, field, {}}); });
  };
  return sets(left.field) || (left.field == "scale" && sets("scaleX") && sets("scaleY"));
}

static bool Moves(const AnimationTrack& track) {
  return std::ranges::any_of(
      track.curve.keys, [&](const CurveKey& key) { return key.value != track.curve.keys.front().value; });
}

// Needs at least one key. Leaves has turned away empty curves before it asks.
static bool EndsElsewhere(const AnimationTrack& track) {
  return track.curve.keys.back().value != track.curve.keys.front().value;
}

// What swings can be left at any moment, for any other state. What plays once is left at its end, by its transition.
static bool Leaves(const AnimatorController& controller, const AnimationState& state,
                   const AnimationTrack& track, const AnimationState& next) {
  // Only states of one layer are compared, and never a state with itself.
  if (&state == &next || state.layer != next.layer || track.curve.keys.empty()) return false;
  const bool passes = std::ranges::any_of(controller.transitions, [&](const AnimationTransition& transition) {
    return transition.from == state.name && transition.to == next.name;
  });
  // Keys 0, 5, 0 count for a state that loops but not for one that plays once, as it ends where it
  // began. Keys 0, 5 count for both, for the latter only with a transition to next.
  return state.loops ? Moves(track) : passes && EndsElsewhere(track);
}

// Tries each track of each state against every other state. A state without a clip leaves nothing
// behind, and as the next one it isn't held to anything.
TEST(Animations, PutBackWhatTheyMove) {
  const std::string folder = SourceFile("/content/animations");
  int controllers = 0;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    if (file.path().extension() != ".xml") continue;
    const Ref<AnimatorController> controller =
        AnimatorController::Parse(file.path().string(), ReadText(file.path()));
    ASSERT_TRUE(controller) << file.path();
    ++controllers;
    for (const AnimationState& state : controller->states)
      for (const AnimationState& next : controller->states)
        for (const AnimationTrack& track : state.clip ? state.clip->tracks : std::vector<AnimationTrack>())
          if (Leaves(*controller, state, track, next) && next.clip && !Sets(*next.clip, track))
            ADD_FAILURE() << file.path().string() << ": " << state.name << " moves "
                          << (track.of.empty() ? "its object" : track.of) << ", " << track.field << ", and "
                          << next.name << " doesn't put it back";
  }
  // Without this, a folder with no controllers in it would pass.
  EXPECT_GT(controllers, 0);
}
