// The poses of the runway: the numbers that their pictures are called by, and the movements.
#pragma once
#include <array>

struct ContestPose {
  int number;
  const char* movement;
};

inline constexpr std::array<ContestPose, 5> contestPoses{{{1, "fashionContest_pose01"},
                                                          {3, "fashionContest_pose02"},
                                                          {5, "fashionContest_pose03"},
                                                          {8, "fashionContest_pose04"},
                                                          {9, "fashionContest_pose05"}}};
