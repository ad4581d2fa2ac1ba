/*
 * Writes a small hand-built model to a file, reads it back and checks that it is the same, then
 * checks that spoiled files are refused. The damage comes in two kinds: bytes changed or cut off
 * after writing, and models that were already wrong when WriteModel stored them. The tests start
 * from the same Triangle, so that model has to be valid in itself, or a refusal would prove
 * nothing.
 */
#include "engine/draw/model_file.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

namespace {

class ModelFile : public testing::Test {
 protected:
  void SetUp() override { fs::create_directories(folder_); }
  void TearDown() override { fs::remove_all(folder_); }

  std::string Path() const { return folder_ / "a.model"; }
  std::string Bytes() const {
    std::ifstream in(Path(), std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
  }
  void Store(const std::string& bytes) const { std::ofstream(Path(), std::ios::binary) << bytes; }

  // Its ranges fit exactly, so that one small change breaks them: three vertices, indices up to 2,
  // one move for each vertex, and a first weight of 255 that leaves nothing for a second.
  static Model Triangle() {
    Model model;
    model.vertices.resize(3);
    for (ModelVertex& vertex : model.vertices) vertex.weight[0] = 255;
    model.vertices[1].position[0] = 7.5f;
    model.indices = {0, 1, 2};
    model.parts.push_back({.name = "main", .texture = "dots", .indexCount = 3, .shine = .5f});
    model.fewer = {2, 1, 0};
    model.parts[0].fewerCount = 3;
    model.shapes = {{"fuller", std::vector<ModelMove>(3)}};
    model.bones = {{"Hips", -1, {0, 650, 0}}, {"Spine", 0, {0, 715, 0}}};
    model.covers = {0, 9, 255};
    model.layer = 4;
    return model;
  }

 private:
  // The process id keeps test processes that run side by side out of each other's folder.
  fs::path folder_ = fs::temp_directory_path() / ("models" + std::to_string(getpid()));
};

}  // namespace

TEST_F(ModelFile, ComesBackAsItWas) {
  WriteModel(Path(), Triangle());
  const Model model = ReadModel(Path());
  EXPECT_EQ(model.vertices.at(1).position[0], 7.5f);
  EXPECT_EQ(model.indices, (std::vector<uint16_t>{0, 1, 2}));
  EXPECT_EQ(model.parts.at(0).texture, "dots");
  EXPECT_EQ(model.parts.at(0).shine, .5f);
  EXPECT_EQ(model.bones.at(1).parent, 0);
  EXPECT_EQ(model.covers, (std::vector<uint8_t>{0, 9, 255}));
  EXPECT_EQ(model.layer, 4);
  EXPECT_NE(model.Shape("fuller"), nullptr);
  EXPECT_EQ(model.Shape("thinner"), nullptr);
}

TEST_F(ModelFile, IsRefusedWhenDamagedAnywhere) {
  WriteModel(Path(), Triangle());
  const std::string whole = Bytes();
  for (size_t i = 0; i < whole.size(); ++i) {
    std::string damaged = whole;
    // The XOR flips two bits, so the byte differs from the old one whatever it was.
    damaged[i] = char(damaged[i] ^ 0x41);
    Store(damaged);
    EXPECT_THROW(ReadModel(Path()), std::runtime_error) << "byte " << i;
    // Begins with an empty file at i = 0 and ends with one that lacks just its last byte.
    Store(whole.substr(0, i));
    EXPECT_THROW(ReadModel(Path()), std::runtime_error) << "cut at " << i;
  }
  EXPECT_THROW(ReadModel(Path() + ".missing"), std::runtime_error);
}

// Faults that a checksum can't see, because the file was written with them.
TEST_F(ModelFile, IsRefusedWhenItWouldMakeTheRendererReadOutside) {
  // For "part", 0xFFFFFFFF + 3 wraps to 2 in 32 bits, which would pass a plain comparison with the
  // 3 indices. For "fewer", a start of 3 plus a count of 3 goes past the 3 entries.
  const std::pair<const char*, void (*)(Model&)> faults[] = {
      {"vertex", [](Model& model) { model.indices[2] = 3; }},
      {"part", [](Model& model) { model.parts[0].firstIndex = 0xFFFFFFFF; }},
      {"bone", [](Model& model) { model.bones[1].parent = 1; }},
      {"weights", [](Model& model) { model.vertices[0].weight[1] = 1; }},
      {"fewer", [](Model& model) { model.parts[0].firstFewer = 3; }},
      {"shape", [](Model& model) { model.shapes[0].moves.pop_back(); }}};
  for (const auto& [name, spoil] : faults) {
    Model model = Triangle();
    spoil(model);
    WriteModel(Path(), model);
    EXPECT_THROW(ReadModel(Path()), std::runtime_error) << name;
  }
}
