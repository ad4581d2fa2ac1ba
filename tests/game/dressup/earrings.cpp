/*
 * Moves earrings forward where hair covers the ear, and checks that each side is treated on its
 * own and keeps its shape.
 */
#include "game/characters/figure/earrings.h"

#include <gtest/gtest.h>

#include "engine/draw/model_file.h"

static Model At(std::initializer_list<std::array<float, 3>> places) {
  Model model;
  for (const auto& [x, y, z] : places) model.vertices.push_back({.position = {x, y, z}});
  return model;
}

TEST(Earrings, HangInFrontOfHairThatFallsOverTheEars) {
  // The right earring must pass the hair's depth of 40 and stay 10 deep; the left one keeps its 5.
  const Model hair = At({{85, 1100, 40}, {-85, 1300, 60}});  // on one side only; above the other ear
  Model earrings = At({{80, 1090, -5}, {90, 1110, 5}, {-80, 1090, -5}, {-90, 1110, 5}});
  HangOverHair(earrings, hair);
  EXPECT_GT(earrings.vertices[1].position[2], 40);
  EXPECT_EQ(earrings.vertices[1].position[2] - earrings.vertices[0].position[2], 10);
  EXPECT_EQ(earrings.vertices[3].position[2], 5);
}
