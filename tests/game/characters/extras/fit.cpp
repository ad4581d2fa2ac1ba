// What clothes tell the fit: skin that nobody sees below them, and how much room they want over others.
#include "engine/draw/model_file.h"
#include "game/characters/config/hidden_skin.h"
#include "game/characters/extras/cloth_extra_manager.h"
#include "game/characters/figure/outfit.h"
#include "game/characters/figure/skin.h"
#include "tests/game/whole_game.h"
#include "tests/source_folder.h"

// Reads built models and checks two things that clothes tell the figure. SkinHiddenBy turns the
// names of clothes into names of skin pieces, which LeaveOutSkin then cuts from the body. RoomOf
// turns a coat and what is worn with it into a distance, which Dress takes to press the inner
// piece further in. The models have to be built beforehand, as they come from the build folder.
static Model Made(const std::string& name) {
  return ReadModel(SourceFile("/build/content/models/") + name + ".model");
}

TEST_F(WholeGame, NoLegIsLeftInWideTrousers) {
  const std::vector<std::string> unseen = SkinHiddenBy({"Pants_HaremSilk", "Shirt_CableSweater"});
  const auto isHidden = [&](const char* piece) { return std::ranges::find(unseen, piece) != unseen.end(); };
  EXPECT_TRUE(isHidden("L_Leg_0200") && isHidden("R_Leg_0200") && isHidden("L_Arm_0200"));
  EXPECT_FALSE(isHidden("L_Leg_0500")) << "her ankles show";
  EXPECT_TRUE(SkinHiddenBy({"Skirt_TulleCloud"}).empty());

  const Model whole = Made("Body");
  // LeaveOutSkin changes the model it is given, so the whole body is kept for comparison.
  Model body = whole;
  LeaveOutSkin(body, {"L_Leg_0200", "R_Leg_0200"});
  const auto thighs = [](const Model& model) {
    // Counts corners of drawn triangles, not triangles: fewer than 10 means that at most three
    // whole ones remain in this band.
    return std::ranges::count_if(model.indices, [&](std::uint16_t corner) {
      const float* at = model.vertices[corner].position;
      return at[1] > 445 && at[1] < 500 && std::abs(at[0]) < 150;
    });
  };
  EXPECT_GT(thighs(whole), 100);
  EXPECT_LT(thighs(body), 10) << "but for triangles that reach over the border";
  EXPECT_EQ(body.parts.size(), 1u) << "the rest is drawn at once";
  EXPECT_EQ(body.parts[0].indexCount, body.indices.size());
}

// The first piece in the order of dressing that any pattern knows decides.
TEST_F(WholeGame, ACoatWantsMoreRoomOverSomeSkirts) {
  const ClothExtraManager& extras = ClothExtraManager::Instance();
  const float room = extras.RoomOf("Coat_TeddyBear", {"Coat_TeddyBear", "Skirt_TulleCloud"});
  EXPECT_GT(room, 0);
  EXPECT_EQ(extras.RoomOf("Coat_TeddyBear", {"Coat_TeddyBear", "Skirt_CityPencil"}), 0);
  EXPECT_EQ(extras.RoomOf("Coat_LongWool", {"Skirt_TulleCloud"}), 0);

  const Model body = Made("Body"), tulle = Made("Skirt_TulleCloud"), coat = Made("Coat_TeddyBear");
  // Adds up distances from the middle instead of taking the widest, so that pressing in any part
  // of the band lowers the result. Index 1 is the skirt, because the skin comes first in the
  // outfit.
  const auto width = [](const Outfit& outfit) {  // of the skirt where the coat lies over it
    float width = 0;
    for (const ModelVertex& vertex : outfit.models[1].vertices)
      if (vertex.position[1] > 620 && vertex.position[1] < 720) width += std::abs(vertex.position[0]);
    return width;
  };
  // There is one entry of wider for each garment, in the order of dressing: 0 for the tulle and
  // the room for the coat. Dividing by modelUnit brings the room to the scale of the models.
  EXPECT_LT(width(Dress(body, {&tulle, &coat}, 0, {.wider = {0, room / modelUnit}})),
            width(Dress(body, {&tulle, &coat}, 0)));
}
