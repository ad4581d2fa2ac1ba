/*
 * Turns sampled poses of a rig into compact tracks, blends them back at a given time, and stores
 * them in a packed file. Make shortens the track of a bone that stays still to one entry, and
 * TurnOf and PlaceOf tell such a track by its size alone. Reading and writing go through the same
 * Contents, which keeps their order of fields alike. At indexes without checks, so Read refuses
 * tracks of other sizes.
 */
#include "engine/motion/bone_clips.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/packed_file.h"

static constexpr std::uint32_t mark = 0x504c4342, version = 1;  // "BCLP"
static constexpr float whole = 32767;

static Quaternion TurnOf(const BoneTrack& track, std::size_t step) {
  const std::int16_t* turn = &track.turns[track.turns.size() > 4 ? step * 4 : 0];
  return {float(turn[0]) / whole, float(turn[1]) / whole, float(turn[2]) / whole, float(turn[3]) / whole};
}

static Vector3 PlaceOf(const BoneTrack& track, std::size_t step) {
  return track.places[track.places.size() > 1 ? step : 0];
}

std::vector<BonePose> BoneClip::At(float seconds) const {
  // At 30 steps per second, 0.25 seconds give 7.5: halfway between steps 7 and 8. At the last step
  // `after` is held back to that step too. There must be at least one step, or the upper bound
  // falls below the lower.
  const float at = std::clamp(seconds * stepsPerSecond, 0.f, float(steps - 1));
  const std::size_t before = std::size_t(at), after = std::min(before + 1, std::size_t(steps - 1));
  const float share = at - float(before);
  std::vector<BonePose> poses;
  poses.reserve(tracks.size());
  for (const BoneTrack& track : tracks) {
    const Vector3 place = PlaceOf(track, before);
    poses.push_back({place + (PlaceOf(track, after) - place) * share,
                     Slerp(TurnOf(track, before), TurnOf(track, after), share)});
  }
  return poses;
}

BoneClip BoneClip::Make(std::string name, float stepsPerSecond,
                        const std::vector<std::vector<BonePose>>& steps) {
  BoneClip clip{std::move(name), stepsPerSecond, std::int32_t(steps.size()), {}};
  // Needs at least one step, and in each step as many bones as in the first.
  for (std::size_t bone = 0; bone < steps.front().size(); ++bone) {
    BoneTrack track;
    bool isPlaced = false, isTurned = false;
    for (const std::vector<BonePose>& step : steps) {
      const BonePose& pose = step[bone];
      track.places.push_back(pose.position);
      // Measured against the first place, not the previous one, so that a slow drift counts as
      // movement too.
      isPlaced |= ::Length(pose.position - track.places.front()) > 1e-5f;
      for (const float part : {pose.rotation.x, pose.rotation.y, pose.rotation.z, pose.rotation.w})
        track.turns.push_back(std::int16_t(std::lround(std::clamp(part, -1.f, 1.f) * whole)));
      // Compares the rounded numbers: a turn too small to change any of them counts as still.
      isTurned |= !std::equal(track.turns.end() - 4, track.turns.end(), track.turns.begin());
    }
    if (!isPlaced) track.places.resize(1);
    if (!isTurned) track.turns.resize(4);
    clip.tracks.push_back(std::move(track));
  }
  return clip;
}

const BoneClip* BoneClips::Find(std::string_view name) const {
  for (const BoneClip& clip : clips)
    if (clip.name == name) return &clip;
  return nullptr;
}

template <class File>
static void Contents(File& file, std::vector<BoneClip>& clips) {
  file.Each(clips, [&](BoneClip& clip) {
    file.Block(clip.name);
    file.Plain(clip.stepsPerSecond);
    file.Plain(clip.steps);
    file.Each(clip.tracks, [&](BoneTrack& track) {
      file.Block(track.places);
      file.Block(track.turns);
    });
  });
}

BoneClips BoneClips::Read(const std::string& path) {
  PackedReader file(path, mark, version);
  BoneClips read;
  Contents(file, read.clips);
  file.MustEnd();
  for (const BoneClip& clip : read.clips) {
    // A negative count becomes 0 and is refused below, instead of turning into a huge unsigned
    // one.
    const std::size_t steps = std::size_t(std::max(clip.steps, 0));
    const auto isWhole = [&](const BoneTrack& track) {
      return (track.places.size() == 1 || track.places.size() == steps) &&
             (track.turns.size() == 4 || track.turns.size() == steps * 4);
    };
    // Written as a negation so that a rate that is not a number is refused as well.
    if (steps == 0 || !(clip.stepsPerSecond > 0) ||
        !std::all_of(clip.tracks.begin(), clip.tracks.end(), isWhole))
      throw std::runtime_error(path + ": the movement " + clip.name + " is damaged");
  }
  return read;
}

void BoneClips::Write(const std::string& path) const {
  PackedWriter file;
  // Contents takes a list that it may change, as reading fills it, so this const method hands it a
  // copy.
  std::vector<BoneClip> all = clips;
  Contents(file, all);
  file.Save(path, mark, version);
}
