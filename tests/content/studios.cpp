// What the studios sell and open is there.
#include <gtest/gtest.h>

#include <set>

#include "engine/draw/room_file.h"
#include "tables.h"

// Takes a list apart at its commas: "a, b,,a" gives a and b. An empty list gives an empty set,
// which the tests below read as no restriction.
static std::set<std::string> Ids(const std::string& list) {
  std::set<std::string> ids;
  for (const std::string_view id : Split(list, ',')) ids.emplace(Trim(id));
  ids.erase("");
  return ids;
}

TEST(Studios, ReachTheRowsThatTheyName) {
  for (const auto& [id, piece] : ReadTable("decoItemConfig")) {
    const std::string place = PlaceOf("decoItemConfig", id);
    EXPECT_TRUE(Has("decoCategoryConfig", piece.Text("decoCategory"))) << place;
    EXPECT_TRUE(Has("multilingualConfig", piece.Text("name"))) << place << piece.Text("name");
    EXPECT_TRUE(Has("storeLockConfig", piece.Text("storeLockId"))) << place << piece.Text("storeLockId");
    // Both fields are optional, so an empty one passes, but a name must lead to a row.
    for (const char* studio : {"unlockedWithStudio", "studioExclusivity"})
      EXPECT_TRUE(piece.Text(studio).empty() || Has("decoStudioConfig", piece.Text(studio))) << place;
  }
  for (const auto& [id, category] : ReadTable("decoCategoryConfig"))
    EXPECT_TRUE(Has("decoTypeConfig", category.Text("decoType"))) << id;
  for (const auto& [id, studio] : ReadTable("decoStudioConfig"))
    EXPECT_TRUE(Has("decoPassiveIncomeConfig", id)) << id << " earns nothing";
}

// Each place of each studio opens once, and never for fewer keys than the step before it.
TEST(Studios, OpenPlaceByPlace) {
  // Carries the keys of the step before from row to row, so the rows must come in the order in
  // which they open. Equal numbers pass.
  double keys = 0;
  // Holds studio and place joined as one string, so the same place may open once in each studio.
  std::set<std::string> opened;
  for (const auto& [id, step] : ReadTable("decoUnlockConfig")) {
    EXPECT_GE(step.Number("cumulativeKeys"), keys) << PlaceOf("decoUnlockConfig", id);
    keys = step.Number("cumulativeKeys");
    // A place without a row stops at the first half of the check and isn't inserted; one that was
    // opened before fails in the second half, where insert adds nothing.
    for (const std::string& place : Ids(step.Text("placementId")))
      EXPECT_TRUE(Has("decoPlacementConfig", place) && opened.insert(step.Text("studioId") + place).second)
          << PlaceOf("decoUnlockConfig", id) << place;
  }
  // The loop has ruled out repeats, so the count shows whether a pair was forgotten: 3 studios
  // with 10 places need 30.
  EXPECT_EQ(opened.size(), ReadTable("decoStudioConfig").size() * ReadTable("decoPlacementConfig").size());
}

// Whoever has only the first studio can finish it.
TEST(Studios, HaveSomethingForEachPlaceFromTheStart) {
  for (const auto& [placeId, place] : ReadTable("decoPlacementConfig")) {
    const std::set<std::string> only = Ids(place.Text("specificDecoCategory"));
    bool isThere = false;
    for (const auto& [id, piece] : ReadTable("decoItemConfig")) {
      const std::string category = piece.Text("decoCategory"), studio = piece.Text("unlockedWithStudio");
      // One fitting piece is enough. A piece without unlockedWithPlayerLevel reads as level 0 and
      // so counts as there from the start.
      isThere |= ReadTable("decoCategoryConfig").at(category).Text("decoType") == place.Text("decoType") &&
                 (only.empty() || only.contains(category)) && piece.Text("studioExclusivity").empty() &&
                 piece.Number("unlockedWithPlayerLevel") == 0 && (studio.empty() || studio == "studio_001");
    }
    EXPECT_TRUE(isThere) << placeId;
  }
}

// A phone draws a furnished studio whole, in the background of many panels.
TEST(Studios, AreLightEnoughForPhones) {
  const std::string rooms = builtContent + "/rooms/";
  const auto triangles = [&](const std::string& name) {
    // Three entries make one triangle.
    return ReadRoom(rooms + name + ".room").triangles.size() / 3;
  };
  std::map<std::string, size_t> heaviest;  // of each category
  for (const auto& [id, piece] : ReadTable("decoItemConfig")) {
    const std::string category = piece.Text("decoCategory");
    // Skipped before heaviest is filled, so a place that takes nothing else adds 0 to the sum
    // below.
    if (category == "wallpapers" || category == "floors") continue;  // paint
    const size_t count = triangles("studio/" + id);
    EXPECT_LE(count, category == "sofas" ? 900u : 600u) << id;
    heaviest[category] = std::max(heaviest[category], count);
  }
  // The worst case: each place gets the heaviest piece that fits it. Places whose heaviest pieces
  // have 900 and 600 triangles add 1500, which leaves 6500 of the 8000 for the room itself.
  size_t furniture = 0;
  for (const auto& [id, place] : ReadTable("decoPlacementConfig")) {
    size_t most = 0;
    for (const auto& [category, count] : heaviest) {
      const std::set<std::string> only = Ids(place.Text("specificDecoCategory"));
      const bool fits =
          ReadTable("decoCategoryConfig").at(category).Text("decoType") == place.Text("decoType");
      if (fits && (only.empty() || only.contains(category))) most = std::max(most, count);
    }
    furniture += most;
  }
  for (const auto& [id, studio] : ReadTable("decoStudioConfig"))
    EXPECT_LE(triangles(id) + furniture, 8000u) << id;
}
