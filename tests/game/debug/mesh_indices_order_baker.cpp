/*
 * Checks that triangles are sorted from far to near for a number of directions around the vertical
 * axis, and that a viewer's position picks the list of the nearest direction.
 */
#include "game/debug/meshes/mesh_indices_order_baker.h"

#include <gtest/gtest.h>

using Baker = MeshIndicesOrderBaker;

// Three triangles in a row along z, and one beside them.
static const std::vector<Vector3> corners = {{0, 0, -1}, {0, 1, -1}, {0, 0, 0}, {0, 1, 0},
                                             {0, 0, 1},  {0, 1, 1},  {3, 0, 0}};
static const Baker::Indices triangles = {2, 3, 2, 4, 5, 4, 0, 1, 0, 6, 6, 6};

TEST(MeshIndicesOrderBaker, FarTrianglesComeFirst) {
  const std::vector<Baker::Indices> lists = Baker::CalculateDirectionIndices(triangles, corners, 4, {});
  ASSERT_EQ(lists.size(), 4u);
  // Seen from +z, the triangle at z = -1 comes first. Two lie at z = 0 and keep their given order;
  // the opposite list is the exact reverse.
  EXPECT_EQ(lists[0], (Baker::Indices{0, 1, 0, 2, 3, 2, 6, 6, 6, 4, 5, 4}));
  EXPECT_EQ(lists[2], (Baker::Indices{4, 5, 4, 6, 6, 6, 2, 3, 2, 0, 1, 0}));
  EXPECT_EQ(lists[3].front(), 6);  // its opposite has it last
  EXPECT_EQ(lists[1].back(), 6);
  EXPECT_EQ(Baker::CalculateDirectionIndices(triangles, corners, 3, {}).size(), 3u);
}

TEST(MeshIndicesOrderBaker, TheNearestDirectionCounts) {
  // With four directions each covers 90 degrees: -30 still belongs to 0, while -60 is nearer to
  // -90, which is index 3.
  for (const auto& [degrees, index] : {std::pair(0.f, 0), {-30.f, 0}, {-60.f, 3}, {100.f, 1}, {170.f, 2}}) {
    const float turned = degrees * 3.14159265f / 180;
    float angle = 0;
    EXPECT_EQ(Baker::GetCurrDirection({5 * std::sin(turned), 7, 5 * std::cos(turned)}, {}, {0, 0, 1},
                                      {0, 1, 0}, 4, angle),
              index)
        << degrees;
    EXPECT_NEAR(std::abs(angle), std::abs(degrees), 0.01f);
  }
}
