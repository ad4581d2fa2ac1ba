/*
 * Writes a small set of bone clips to a temporary file, reads it back and samples it, then damages
 * one byte of it and expects the reading to fail. Both tests use the same path and write it anew
 * first.
 */
#include "engine/motion/bone_clips.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

static const std::string path = std::filesystem::temp_directory_path() / "bone_clips_test.clips";

static BoneClips Waving() {
  const BonePose root{{0, 1, 0}, {}};
  std::vector<std::vector<BonePose>> steps;
  for (const float x : {0.f, 1.f, 3.f})
    steps.push_back({root, {{x, 0, 0}, Quaternion::AngleAxis(x * 30, {0, 1, 0})}});
  return {{BoneClip::Make("wave", 2, steps)}};
}

TEST(BoneClips, ComeBackAsTheyWereWritten) {
  Waving().Write(path);
  const BoneClips read = BoneClips::Read(path);
  EXPECT_EQ(read.Find("bow"), nullptr);
  const BoneClip* clip = read.Find("wave");
  ASSERT_TRUE(clip);
  EXPECT_EQ(clip->Length(), 1);
  EXPECT_EQ(clip->tracks[0].places.size(), 1u);  // it never moves
  // Two steps a second put the samples at 0, 0.5 and 1, so 0.75 lies half way from x = 1 to 3,
  // turned by 60 degrees. A time past the end gives the last step.
  const std::vector<BonePose> between = clip->At(0.75f), after = clip->At(9);
  EXPECT_EQ(between[0].position, Vector3(0, 1, 0));
  EXPECT_EQ(between[1].position, Vector3(2, 0, 0));
  EXPECT_NEAR(between[1].rotation.EulerAngles().y, 60, 0.1f);
  EXPECT_EQ(after[1].position, Vector3(3, 0, 0));
}

TEST(BoneClips, RefuseDamagedFiles) {
  Waving().Write(path);
  std::fstream file(path, std::ios::in | std::ios::out | std::ios::binary);
  file.seekp(40);
  file.put('?');
  file.close();
  EXPECT_THROW(BoneClips::Read(path), std::runtime_error);
  EXPECT_THROW(BoneClips::Read(path + "x"), std::runtime_error);
}
