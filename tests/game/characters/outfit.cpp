// How clothes lie on her and over one another.
#include "game/characters/figure/outfit.h"
#include "tests/source_folder.h"

#include <gtest/gtest.h>

#include <algorithm>

// Dresses the built body in built clothes and measures what Dress gives back. Its models hold the
// skin first and then the clothes in the order they were passed, inner ones before outer ones, so
// models[1] is the innermost garment. Most tests take a width or a count within a band of heights
// and compare it with the bare body, the unworn piece or a fixed bound. They mostly go through the
// indices, so that vertices which no triangle uses any more don't count.
static Model Made(const std::string& name) {
  return ReadModel(SourceFile("/build/content/models/") + name + ".model");
}

// Triangles of her legs that are drawn between two heights, as seen from the front.
static int LegsBetween(const Model& skin, float low, float high) {
  int count = 0;
  // All three corners have to lie inside the band and face forwards; a triangle that crosses a
  // border isn't counted.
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
  // The knees, well above the hem, must be gone, while below 460 not one triangle may be missing.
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
      // The band between 600 and 790 is where the skirt of the tutu stands out: more than 180 to
      // one side unworn, less than 130 under the coat.
      if (at[1] < 790 && at[1] > 600) width = std::max(width, std::abs(at[0]));
    }
    return width;
  };
  EXPECT_GT(widest(tutu), 180);
  EXPECT_LT(widest(outfit.models[1]), 130);
}

TEST(Outfit, TrimmingsStayAtTheHemThatACoatPresses) {
  const Model body = Made("Body"), coat = Made("Coat_TeddyBear");
  const auto widest = [](const Model& model) {
    float width = 0;
    for (const uint16_t corner : model.indices) {
      const float* at = model.vertices[corner].position;
      if (at[1] < 480) width = std::max(width, std::abs(at[0]));
    }
    return width;
  };
  for (const char* name : {"Dress_LagoonParty", "Skirt_MerryGoRound"}) {  // piping, and a frill
    const Model skirt = Made(name);
    // Makes sure that the piece is wide by itself, as the check below would otherwise prove
    // nothing about the coat.
    EXPECT_GT(widest(skirt), 170) << name;
    EXPECT_LT(widest(Dress(body, {&skirt, &coat}, 0).models[1]), 160) << name;
  }
}

TEST(Outfit, FullSleevesStayInThoseOfACoat) {
  const Model body = Made("Body"), blouse = Made("Shirt_GlowBlouse"), kimono = Made("Coat_SilkKimono");
  const auto onUpperArms = [](const Model& model) {
    // Counts corners far out and high up, where the upper arms are. Under the kimono none may be
    // left, whether they were moved inwards or their triangles left out.
    return std::ranges::count_if(model.indices, [&](uint16_t corner) {
      const float* at = model.vertices[corner].position;
      return std::abs(at[0]) > 130 && at[1] > 850;
    });
  };
  EXPECT_GT(onUpperArms(Dress(body, {&blouse}, 0).models[1]), 100);
  EXPECT_EQ(onUpperArms(Dress(body, {&blouse, &kimono}, 0).models[1]), 0);
}

TEST(Outfit, NothingStandsOffBesideACoat) {
  const Model body = Made("Body"), coat = Made("Coat_TeddyBear");
  // Counts drawn corners above 740 that are more than 125 from the middle. Every piece must have
  // over 100 of them unworn and none under the coat.
  const auto farOff = [](const Model& model) {
    return std::ranges::count_if(model.indices, [&](uint16_t corner) {
      const float* at = model.vertices[corner].position;
      return at[1] > 740 && std::abs(at[0]) > 125;
    });
  };
  // A balloon that hangs from waist and arm, rays, claws, and a bow.
  for (const char* name :
       {"Shirt_BalloonSleeve", "Dress_ElevenMinutes", "Dress_LobsterGuest", "Dress_Beehive"}) {
    const Model inner = Made(name);
    EXPECT_GT(farOff(inner), 100) << name;
    EXPECT_EQ(farOff(Dress(body, {&inner, &coat}, 0).models[1]), 0) << name;
  }
  // The counterpart: under a vest the same balloon sleeves must stay as they are, not be pressed
  // in as under a coat with sleeves.
  const Model balloon = Made("Shirt_BalloonSleeve"), vest = Made("Coat_QuiltedVest");
  EXPECT_GT(farOff(Dress(body, {&balloon, &vest}, 0).models[1]), 100) << "a vest has no sleeves";
}

TEST(Outfit, AnOrdinaryOneTakesFewTriangles) {
  constexpr std::size_t most = 30'000;  // with head and hair
  const Model body = Made("Body"), head = Made("head_player_02"), hair = Made("hair_0010_01");
  const std::vector<std::vector<std::string>> looks = {
      {"shirt_0008_01", "skirt_0009_01", "shoes_0012_01"},
      {"shirt_0012_01", "pants_0008_01", "shoes_0012_01"},
      {"Shirt_PoetBlouse", "skirt_0005_01", "Shoes_MaryJane"},
      {"dress_0017_01", "Shoes_SatinPump"},
      {"Dress_LagoonParty", "Shoes_FireflyHeel"}};
  for (const std::vector<std::string>& look : looks) {
    std::vector<Model> models;
    std::vector<const Model*> clothes;
    for (const std::string& id : look) models.push_back(Made(id));
    // Pointers are taken in a second loop, once the vector has its final size; a later push_back
    // could move the models and leave the pointers dangling.
    for (const Model& model : models) clothes.push_back(&model);
    // Head and hair don't pass through Dress, so they count in full. The sum is of corners, three
    // to a triangle, and is divided when it is compared.
    std::size_t corners = head.indices.size() + hair.indices.size();
    for (const Model& worn : Dress(body, clothes, 0).models) corners += worn.indices.size();
    EXPECT_LT(corners / 3, most) << look.front();
  }
}

TEST(Outfit, LongHemsStandOverTheFloorOnFlatFeet) {
  const Model body = Made("Body"), flares = Made("Pants_SeventiesFlare"), flats = Made("shoes_0012_01"),
              heels = Made("Shoes_SatinPump");
  const auto lowest = [&](const Model& shoes) {
    const Outfit outfit = Dress(body, {&shoes, &flares}, 0);
    float hem = 1300;
    // Shoes are passed before the trousers, so the flares are models[2].
    for (const ModelVertex& vertex : outfit.models[2].vertices) hem = std::min(hem, vertex.position[1]);
    return hem;
  };
  // In the model's own heights the hem ends 60 higher with flats than with heels, which makes up
  // for the lower ankles.
  EXPECT_NEAR(lowest(flats) - lowest(heels), 60, 2);  // so much lower her ankles are
}

TEST(Outfit, PrintsStayOnAShirtThatIsTuckedIn) {
  const Model body = Made("Body"), shirt = Made("shirt_0008_01");
  for (const char* name : {"skirt_0001_01", "pants_0011_01"}) {
    const Model bottom = Made(name);
    const Model worn = Dress(body, {&shirt, &bottom}, 0).models[1];
    // Tells how far the front of one part moves back when the bottom is worn over the shirt. Both
    // positions are looked up by the unworn shirt's indices, so this relies on Dress keeping the
    // order of the vertices.
    const auto sunk = [&](const ModelPart& part) {  // the heart lies here, over her skin
      float most = 0;
      for (uint32_t i = part.firstIndex; i < part.firstIndex + part.indexCount; ++i) {
        const float *at = shirt.vertices[shirt.indices[i]].position,
                    *now = worn.vertices[shirt.indices[i]].position;
        // The place is chosen on the unworn shirt, so that both parts are measured in the same
        // window however far they move.
        if (std::abs(at[0]) < 30 && at[1] > 850 && at[1] < 910) most = std::max(most, at[2] - now[2]);
      }
      return most;
    };
    // The last part is the print and the first is the cloth below it. The print may sink at most
    // half a unit more than the cloth, or it would vanish into the shirt.
    EXPECT_LE(sunk(shirt.parts.back()), sunk(shirt.parts.front()) + .5f) << name;
  }
}

TEST(Outfit, WideGownsHangOutBelowALongCoat) {
  const Model body = Made("Body"), gown = Made("Dress_MoonlitBall"), coat = Made("Coat_LongWool");
  // Measures the gown and not the coat: how far its drawn corners reach to one side below 190 when
  // the given coat is worn over it.
  const auto widthBelow = [&](const Model& over) {
    const Model worn = Dress(body, {&gown, &over}, 0).models[1];
    float width = 0;
    for (const uint16_t corner : worn.indices) {
      const float* at = worn.vertices[corner].position;
      if (at[1] < 190) width = std::max(width, std::abs(at[0]));
    }
    return width;
  };
  float coatWidth = 0;
  // The coat is measured unworn and up to 230, so that its own hem gives the scale. With a hem
  // reaching 200 to one side, the gown would have to reach between 120 and 260.
  for (const ModelVertex& vertex : coat.vertices)
    if (vertex.position[1] < 230) coatWidth = std::max(coatWidth, std::abs(vertex.position[0]));
  EXPECT_GT(widthBelow(coat), coatWidth * .6f);
  EXPECT_LT(widthBelow(coat), coatWidth * 1.3f);
  EXPECT_GT(widthBelow(Made("Coat_PageTurner")), coatWidth) << "all of it shows where a coat is open";
}

TEST(Outfit, VeilsOfAGownDontSinkIntoItBetweenTails) {
  const Model body = Made("Body"), gown = Made("Dress_MoonlitBall");
  const auto showsVeil = [&](const Model& coat) {
    const Model worn = Dress(body, {&gown, &coat}, 0).models[1];
    // A veil counts as gone both when its part is missing and when the part is still listed
    // without any triangles.
    const auto veil = std::ranges::find(worn.parts, "sheer", &ModelPart::name);
    return veil != worn.parts.end() && veil->indexCount > 0;
  };
  EXPECT_FALSE(showsVeil(Made("Coat_PageTurner")));
  EXPECT_TRUE(showsVeil(Made("Coat_Nightcap"))) << "it leaves one side free";
}

TEST(Outfit, AnOpenCoatShowsEachTierOfAGown) {
  const Model gown = Made("Dress_FifthTimeRound"), coat = Made("Coat_PageTurner");
  const Model worn = Dress(Made("Body"), {&gown, &coat}, 0).models[1];
  // The bands reach 40 to either side of each height, so 300 covers 260 to 340. One drawn corner
  // near the middle of the front is enough to show that a tier is there.
  for (const float height : {300, 400, 500, 600})
    EXPECT_TRUE(std::ranges::any_of(worn.indices, [&](uint16_t corner) {
      const float* at = worn.vertices[corner].position;
      return std::abs(at[1] - height) < 40 && std::abs(at[0]) < 40 && at[2] > 0;
    })) << height;
}

TEST(Outfit, HandsComeOutOfACape) {
  const Model cape = Made("Coat_RainCape");
  // Dress returns a stature beside the models, and the cape has to leave its girth at this height
  // small enough for the hands to come out.
  EXPECT_LT(Dress(Made("Body"), {&cape}, 0).stature.GirthAt(850).y, 70);
}

TEST(Figure, BendsEachFingerByItself) {
  struct Tip {
    int bone;
    float along, across;  // from the wrist
  };
  const Model body = Made("Body");
  // LittleTipL is listed twice because two neighbouring places, 92 along and -6 across as well as
  // 78 and -19, have to follow the same bone.
  for (const Tip& tip : {Tip{IndexTipL, 90, 18},
                         {FingerTipsL, 97, 6},
                         {LittleTipL, 92, -6},
                         {LittleTipL, 78, -19},
                         {ThumbTipL, 57, 29}}) {
    // Goes from the wrist along the arm and then sideways along z to find the tip in the unposed
    // body.
    const Vector3 place = BindPlace::wrist + BindPlace::armDirection * tip.along + Vector3(0, 0, tip.across);
    for (const ModelVertex& vertex : body.vertices) {
      const float* at = vertex.position;
      if (Length(Vector3(at[0], at[1], at[2]) - place) > 7) continue;
      EXPECT_EQ(vertex.bone[0], tip.bone) << tip.along << ' ' << tip.across;
      // Following the right bone first isn't enough: its weight has to be so high that hardly any
      // other bone can pull at the tip.
      EXPECT_GT(vertex.weight[0], 240);
    }
  }
}
