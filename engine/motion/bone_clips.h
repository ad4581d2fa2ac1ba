// BoneClips: movements of a rig that were worked out before: where each bone is against its parent, step by step.
//
//   const BoneClip* clip = clips.Find("walk_in");
//   std::vector<BonePose> now = clip->At(seconds);   // one for each bone, in the space of its parent
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/mesh.h"

struct BoneTrack {  // one entry where a bone keeps its place or its turn
  std::vector<Vector3> places;
  std::vector<std::int16_t> turns;  // x, y, z, w, of 32767
};

struct BoneClip {
  std::string name;
  float stepsPerSecond = 30;
  std::int32_t steps = 0;
  std::vector<BoneTrack> tracks;

  float Length() const { return float(steps - 1) / stepsPerSecond; }
  std::vector<BonePose> At(float seconds) const;  // after its end it stays as it is there
  static BoneClip Make(std::string name, float stepsPerSecond,
                       const std::vector<std::vector<BonePose>>& steps);
};

struct BoneClips {
  std::vector<BoneClip> clips;
  const BoneClip* Find(std::string_view name) const;  // null when there is none

  // Both throw std::runtime_error with the path and the reason.
  static BoneClips Read(const std::string& path);
  void Write(const std::string& path) const;
};
