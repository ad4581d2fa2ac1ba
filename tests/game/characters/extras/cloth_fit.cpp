// Skin that cloth lies close above is pushed inwards.
#include "game/characters/extras/cloth_fit.h"

#include <gtest/gtest.h>

// How far a place at the origin, whose skin faces up, moves below one triangle.
static float Pushed(const std::vector<Vector3>& corners, Vector3 normal = {0, 1, 0}) {
  std::vector<MeshVertex> skin(1);
  skin[0].normal = normal;
  ClothFit::PushInwards(skin, corners);
  return -skin[0].position.y;
}
static std::vector<Vector3> Above(float height, float corner = -0.02f) {
  return {{corner, height, corner}, {0.03f, height, -0.02f}, {0, height, 0.05f}};
}

TEST(ClothFit, PushesSkinBelowCloseClothOnly) {
  EXPECT_FLOAT_EQ(Pushed(Above(0.02f)), 0.004f);
  EXPECT_EQ(Pushed(Above(0.031f)), 0) << "too far off";
  EXPECT_EQ(Pushed(Above(-0.02f)), 0) << "below the skin";
  EXPECT_EQ(Pushed(Above(0.02f, -0.08f)), 0) << "its first corner is out of reach";
  EXPECT_EQ(Pushed(Above(0.02f), {}), 0) << "no way out is known";

  std::vector<Vector3> two = Above(0.02f), upper = Above(0.027f), other = upper;
  std::swap(other[1], other[2]);  // seen from its other side
  two.insert(two.end(), upper.begin(), upper.end());
  EXPECT_FLOAT_EQ(Pushed(two), 0.004f) << "after the first push, the second is too far off";
  EXPECT_FLOAT_EQ(Pushed(other), 0.004f);
}
