/*
 * Checks when a progress tells its listeners something and how a group joins several into one. A
 * listener writes what it hears into a string, so that the values and their order are compared
 * together.
 */
#include <gtest/gtest.h>

#include "game/assets/scheduler/asset_progress_group.h"

namespace {

struct Listener : Object {
  std::string heard;
  void Updated(float progress) { heard += Format("{0:0.000} ", progress); }
  void Completed() { heard += "end "; }
  void Watch(AssetProgress& progress) {
    progress.OnUpdated.Add<&Listener::Updated>(this);
    progress.OnCompleted.Add<&Listener::Completed>(this);
  }
  // Empties the string as well, so the next check sees just what came after this one.
  std::string Take() { return std::exchange(heard, ""); }
};

TEST(AssetProgress, TellsStepsThatCanBeSeenAndEachOutcomeOnce) {
  AssetProgress progress;
  Listener listener;
  listener.Watch(progress);
  progress.Update(0.005f);
  EXPECT_EQ(listener.Take(), "");
  // The step is too small to be told, but the value is kept. Told steps are measured from the last
  // told value, so 0.01 is heard next.
  EXPECT_EQ(progress.Progress(), 0.005f);
  progress.Update(0.01f);
  progress.Update(0.4f);
  progress.Complete(false);
  // Completing tells the value once more before the end; a failure leaves it at 0.4 where a
  // success sets it to 1.
  EXPECT_EQ(listener.Take(), "0.010 0.400 0.400 end ");
  progress.Complete(false);
  progress.Update(0.5f);
  EXPECT_EQ(listener.Take(), "");
  // A success after a failure is a new outcome and is told. Repeating the failure was not, nor was
  // an update after it.
  progress.Complete(true);
  EXPECT_EQ(listener.Take(), "1.000 end ");
  EXPECT_TRUE(progress.IsSuccessful());
  Listener late;
  late.Watch(progress);
  // Who comes after completion hears the end at once, but no value.
  EXPECT_EQ(late.Take(), "end ");
}

TEST(AssetProgressGroup, FollowsTheWeightedMeanOfItsParts) {
  const Ref<AssetProgress> total = MakeRef<AssetProgress>();
  const Ref<AssetProgressGroup> group = MakeRef<AssetProgressGroup>(total);
  const Ref<AssetProgress> download = group->AddProgress(9), load = group->AddProgress(1);
  download->Complete(true);
  // Weights 9 and 1: (9 * 1 + 1 * 0) / 10 = 0.9.
  EXPECT_FLOAT_EQ(total->Progress(), 0.9f);
  EXPECT_FALSE(total->IsCompleted());
  load->Complete(false);
  EXPECT_TRUE(total->IsCompleted());
  // One failed part is enough to make the whole fail, though it still completes.
  EXPECT_FALSE(total->IsSuccessful());
}

TEST(AssetProgressGroup, CompletesWhenOnlyCompletedPartsAreLeft) {
  // Once the endless part is gone, a completed one is left in the first round and none in the
  // second. Both must count as success, or the total would never end.
  for (const bool keepsOne : {true, false}) {
    const Ref<AssetProgress> total = MakeRef<AssetProgress>();
    const Ref<AssetProgressGroup> group = MakeRef<AssetProgressGroup>(total);
    const Ref<AssetProgress> endless = group->AddProgress(1);
    if (keepsOne) group->AddProgress(1)->Complete(true);
    group->RemoveProgress(endless);
    EXPECT_TRUE(total->IsSuccessful());
  }
}

}  // namespace
