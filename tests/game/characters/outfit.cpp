// How clothes lie on her and over one another.
#include "game/characters/figure/outfit.h"

#include <gtest/gtest.h>

#include <algorithm>

static Model Made(const std::string& name) {
  return ReadModel(SOURCE_DIR "/build/content/models/" + name + ".model");
}

// Triangles of her legs that are drawn between two heights, as seen from the front.
static int LegsBetween(const Model& skin, float low, float high) {
  int count = 0;
  for (std::size_t t = 0; t + 2 < skin.indices.size(); t += 3)
    count += std::all_of(&skin.indices[t], &skin.indices[t] + 3, [&](uint16_t corner) {
      const ModelVertex& vertex = skin.vertices[corner];
      const float* at = vertex.position;
      return at[1] > low && at[1] < high && std::abs(at[0]) < 150 && vertex.normal[2] > 0;
    });
  return count;
}

TEST(Outfit, LegsEndUnderTheHemSoThatNoKneeComesThrough) {
  const Model body = Made("Body"), pleats = Made("skirt_0005_01"), open = Made("Skirt_HighLow");
  const Model bare = Dress(body, {}, 0).models[0];
  const Model under = Dress(body, {&pleats}, 0).models[0];  // its hem lies at 470
  EXPECT_EQ(LegsBetween(under, 575, 640), 0);
  EXPECT_EQ(LegsBetween(under, 0, 460), LegsBetween(bare, 0, 460));
  // A skirt that is high in front shows the legs there.
  EXPECT_EQ(LegsBetween(Dress(body, {&open}, 0).models[0], 0, 330), LegsBetween(bare, 0, 330));
}

TEST(Outfit, NoTutuStandsOutOfACoat) {
  const Model body = Made("Body"), tutu = Made("Dress_BalletTutu"), coat = Made("Coat_TeddyBear");
  const Outfit outfit = Dress(body, {&tutu, &coat}, 0);
  const auto widest = [](const Model& model) {
    float width = 0;
    for (const uint16_t corner : model.indices) {
      const float* at = model.vertices[corner].position;
      if (at[1] < 790 && at[1] > 600) width = std::max(width, std::abs(at[0]));
    }
    return width;
  };
  EXPECT_GT(widest(tutu), 180);
  EXPECT_LT(widest(outfit.models[1]), 130);
}

TEST(Outfit, FullSleevesStayInThoseOfACoat) {
  const Model body = Made("Body"), blouse = Made("Shirt_GlowBlouse"), kimono = Made("Coat_SilkKimono");
  const auto onUpperArms = [](const Model& model) {
    return std::ranges::count_if(model.indices, [&](uint16_t corner) {
      const float* at = model.vertices[corner].position;
      return std::abs(at[0]) > 130 && at[1] > 850;
    });
  };
  EXPECT_GT(onUpperArms(Dress(body, {&blouse}, 0).models[1]), 100);
  EXPECT_EQ(onUpperArms(Dress(body, {&blouse, &kimono}, 0).models[1]), 0);
}
