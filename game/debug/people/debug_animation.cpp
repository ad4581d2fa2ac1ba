/*
 * Lets a tester pick a pose from a dropdown and plays it on the client on stage. Choose only moves
 * the dropdown's choice, while Show listens to its changes and plays. One instance at a time holds
 * `current`, and when that one is destroyed it plays again what she did before.
 */
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/operation.h"
#include "engine/ui/dropdown.h"
#include "game/debug/people/overlays.h"

REGISTER_TYPE(DebugAnimation)
OPERATIONS(DebugAnimation, NextAnimation, PreviousAnimation, Close)

struct Pose {
  const char *key, *movement;
};

// The dropdown is filled in this order, and Show uses its index here without a check, so both must
// stay in step.
static constexpr Pose poses[] = {{"Home_standby", "standby"},           {"Selfie_Pose1", "selfie_pose01"},
                                 {"FC_Pose1", "fashionContest_pose01"}, {"FC_Pose2", "fashionContest_pose02"},
                                 {"FC_Pose3", "fashionContest_pose03"}, {"FC_Pose4", "fashionContest_pose04"},
                                 {"FC_Pose5", "fashionContest_pose05"}, {"TS_Pose1", "OOTD_pose01"},
                                 {"TS_Pose2", "OOTD_pose02"},           {"TS_Pose3", "OOTD_pose03"},
                                 {"TS_Pose4", "OOTD_pose04"},           {"TS_Pose5", "OOTD_pose05"},
                                 {"TS_Pose6", "OOTD_pose06"},           {"TS_Pose8", "OOTD_pose08"},
                                 {"TS_Pose9", "OOTD_pose09"},           {"TS_Pose10", "OOTD_pose10"},
                                 {"TS_Pose11", "OOTD_pose11"},          {"TS_Pose12", "OOTD_pose12"}};

static Ref<DebugAnimation> current;

void DebugAnimation::OnCreated() {
  Role* client = ClientOnStage();
  // A second one closes itself before it has touched anything.
  if (current || !client) return Close();
  current = this;
  before_ = client->Motion()->Current();
  std::vector<std::string> keys;
  for (const Pose& pose : poses) keys.emplace_back(pose.key);
  dropdown->SetOptions(std::move(keys));
  dropdown->onChanged.Add(this, &DebugAnimation::Show);
}

void DebugAnimation::OnDestroyed() {
  // One that closed itself in OnCreated also comes here, and must not clear the first one's place
  // or stop its pose.
  if (current.Get() != this) return;
  current = nullptr;
  if (Role* client = ClientOnStage(); client && !before_.empty()) client->Play(before_);
}

void DebugAnimation::Show(int pose) {
  constexpr float fade = 0.2f;
  if (Role* client = ClientOnStage()) client->Play(poses[pose].movement, fade);
}

void DebugAnimation::Choose(int step) {
  const int next = dropdown->Chosen() + step;
  // The ends don't wrap: with 18 poses, a step on from index 17 does nothing.
  if (next >= 0 && next < int(std::size(poses))) dropdown->SetChosen(next);
}
