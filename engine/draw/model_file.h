// Model files: skinned meshes as the tailor makes them and the game draws them. All models share the
// skeleton and the room of the body: the figure is 1300 high, her feet stand at y = 0, she faces +z.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

constexpr float modelUnit = 1.7f / 1300;  // in metres
constexpr float longestHair = 10;         // of fur, in these units

struct ModelVertex {
  float position[3];
  float normal[3];
  float texture[2];   // in tiles of the part's texture; repeats
  uint8_t bone[4];    // places in the body model's list of bones
  uint8_t weight[4];  // add up to 255
  uint8_t open;       // soft shade that never changes: 255 lies free, 0 is enclosed
  int8_t streak;      // painted folds: -127 deep shade, 127 light
  uint8_t loose;      // how far it lags behind her when she moves: 0 is part of her, 255 swings freely
  uint8_t hair = 0;   // how far fur stands out: 255 is `longestHair`; on a head 255 is where strands end
};

enum class ModelSurface : uint8_t { Cloth, Skin, Face, Hair, Fur };

// A texture of cloth or hair is no picture but a recipe: red is the share of `print`, green the share of
// `second`, blue the relief (0.5 is flat). A texture of the face is a picture with alpha, laid over the skin. One of fur
// is a picture whose alpha says how long the hair is, from none at a half to all of it at 1.
struct ModelPart {
  std::string name;
  std::string texture;  // textures/NAME.png in the built content; empty for plain cloth
  uint32_t firstIndex = 0, indexCount = 0;
  uint32_t firstFewer = 0, fewerCount = 0;  // the same surface in fewer triangles, for slow machines
  ModelSurface surface = ModelSurface::Cloth;
  float colour[3] = {1, 1, 1}, print[3] = {1, 1, 1}, second[3] = {1, 1, 1};
  float shine = 0;  // 0 cotton, 1 patent leather
  float fuzz = 0;   // 0 smooth, 1 fur
};

struct ModelBone {
  std::string name;
  int32_t parent = -1;     // comes before its children
  float position[3] = {};  // in the bind pose, where no bone is turned
};

struct ModelJoint {  // of a leg, as thick as it is there
  int32_t bone;
  float position[3];  // in the bind pose
  float radius;
};

struct ModelMove {
  float by[3];
};

// Another form of the same mesh, mixed in by weight. Clothes and body know "fuller".
struct ModelShape {
  std::string name;
  std::vector<ModelMove> moves;  // one for each vertex
};

// Where a vertex lies above the body: a mix of three body vertices. Inner clothes are pushed under outer
// ones, and left out where they are covered, by comparing covers at these places.
struct ModelAnchor {
  uint16_t corner[3];
  uint8_t share[2];  // of the first two corners, of 255
};

struct Model {
  std::vector<ModelVertex> vertices;
  std::vector<uint16_t> indices;  // triangles, seen from outside counter-clockwise
  std::vector<uint16_t> fewer;    // the parts once more in fewer triangles
  std::vector<uint16_t> shadow;   // the whole, coarse, to throw a shadow
  std::vector<ModelPart> parts;
  std::vector<ModelShape> shapes;
  std::vector<ModelBone> bones;  // in the body's model only
  // Of what hangs around legs: hip, knee and ankle of each. It is pushed out where they would come through.
  std::vector<ModelJoint> legs;
  std::vector<ModelAnchor> anchors;  // in garments: one for each vertex
  // In garments: height of the cloth over each body vertex in half units; 0 is bare.
  std::vector<uint8_t> covers;
  // Of parts that one sees through: their triangles in the order for each view, packed by game/characters/figure.
  std::vector<uint8_t> orders;
  int32_t layer = 0;  // higher layers are worn over lower ones
  float heel = 0;     // of shoes: 0 flat, 1 as high as the feet of the bind pose stand
  float sole = 0;     // of shoes: how far they lift the toes off the floor

  const ModelShape* Shape(std::string_view name) const;  // null when it has none of that name
};

// Both throw std::runtime_error with the path and the reason. A damaged or foreign file is always refused.
Model ReadModel(const std::string& path);
void WriteModel(const std::string& path, const Model& model);
