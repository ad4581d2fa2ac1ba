/*
 * Ties a clip to the slots of a mixer. The constructor asks for slots in a fixed order, tracks,
 * keyed bones, then the rig's bones, and Sample gives its values in that same order, so that value
 * i belongs to slot i. A change to one order needs the same change in the other.
 */
#include "engine/motion/played_clip.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/bone_clips.h"
#include "engine/motion/pose_solver.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"

PlayedClip::PlayedClip(Ref<AnimationClip> played, PoseMixer& mixer, SceneObject& top,
                       const std::vector<std::string>& bones)
    : clip(std::move(played)) {
  if (!clip) return;
  const auto add = [&](const std::string& of, std::string_view field) {
    // A bone that wasn't chosen still takes an entry, -1, which the mixer skips; leaving it out
    // would shift the values behind it.
    const bool isChosen = bones.empty() || std::ranges::find(bones, of) != bones.end();
    slots.push_back(isChosen ? mixer.SlotOf(top, of, field) : -1);
  };
  for (const AnimationTrack& track : clip->tracks) add(track.of, track.field);
  for (const BoneKeys& keys : clip->bones) add(keys.of, keys.isPlace ? "place" : "turn");
  if (const Rig* rig = clip->movement || IsSolved() ? top.GetInChildren<Rig>() : nullptr) {
    // Turn before place for each bone, as AddPoses writes them.
    for (int i = 0; i < rig->Bones().Count(); ++i) {
      add(rig->Bones().Name(i), "turn");
      add(rig->Bones().Name(i), "place");
    }
  }
  // A solved clip gets its pose from a solver, and there is none here, so first stays empty.
  if (!IsSolved()) Sample(0, nullptr, first);
}

REGISTER_TYPE(PoseSolver)

static void AddPoses(std::span<const BonePose> poses, std::vector<Vector4>& out) {
  for (const BonePose& pose : poses) {
    out.push_back({pose.rotation.x, pose.rotation.y, pose.rotation.z, pose.rotation.w});
    out.push_back({pose.position.x, pose.position.y, pose.position.z, 0});
  }
}

void PlayedClip::Sample(float time, const PoseSolver* solver, std::vector<Vector4>& out) const {
  out.clear();
  for (const AnimationTrack& track : clip->tracks) out.push_back({track.curve.At(time)});
  for (const BoneKeys& keys : clip->bones) out.push_back(keys.At(time));
  if (clip->movement) AddPoses(clip->movement->At(time), out);
  if (IsSolved() && solver) AddPoses(solver->Pose(), out);
  // Without a rig there are no slots for the poses of a movement, so what goes beyond the slots is
  // cut off.
  out.resize(std::min(out.size(), slots.size()));
}

Vector3 PlayedClip::PlaceOf(int slot, float time) const {
  const auto found = std::ranges::find(slots, slot);
  if (found == slots.end() || IsSolved()) return {};
  std::vector<Vector4> values;
  Sample(time, nullptr, values);
  const Vector4& place = values[std::size_t(found - slots.begin())];
  return {place.x, place.y, place.z};
}
