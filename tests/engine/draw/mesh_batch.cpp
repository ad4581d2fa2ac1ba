/*
 * Draws small models into an offscreen target and reads single pixels to see what a viewer would.
 * The first test uses two plates to check sides, colours, bones and hidden backs; the second
 * builds a curtain and a leg to check that cloth gives way. Both go through MeshBatch in the order
 * Begin, Add, End, with poses turned into bones by Skeleton::Bend, and are skipped where the Gpu
 * is off.
 */
#include "engine/draw/mesh_batch.h"

#include <gtest/gtest.h>

#include "engine/device/window.h"

// A red plate of 20 x 20 on the left (as its viewer sees it) of the room in which models are made, and a blue
// one on the right; each hangs on a bone of its own.
static Model TwoPlates() {
  Model model;
  // Neither bone has a parent, so moving one leaves the other plate alone. Each sits in the middle
  // of its plate, which therefore turns in place.
  model.bones = {{"Left", -1, {-30, 0, 0}}, {"Right", -1, {30, 0, 0}}};
  for (int plate = 0; plate < 2; ++plate) {
    const float x = plate ? 30.0f : -30.0f;
    const auto first = std::uint16_t(model.vertices.size());
    for (const Vector2 corner : {Vector2{-10, -10}, {10, -10}, {10, 10}, {-10, 10}}) {
      ModelVertex vertex{.position = {x + corner.x, corner.y, 0}, .normal = {0, 0, 1}, .open = 255};
      vertex.bone[0] = std::uint8_t(plate);
      vertex.weight[0] = 255;
      model.vertices.push_back(vertex);
    }
    // Two triangles, with indices counted from the plate's first vertex: 0 for the red plate, 4
    // for the blue one.
    for (const int corner : {0, 1, 2, 0, 2, 3}) model.indices.push_back(std::uint16_t(first + corner));
    ModelPart part{.firstIndex = std::uint32_t(plate * 6), .indexCount = 6, .surface = ModelSurface::Skin};
    part.colour[0] = plate ? 0.1f : 0.9f, part.colour[1] = 0.1f, part.colour[2] = plate ? 0.9f : 0.1f;
    model.parts.push_back(part);
  }
  return model;
}

class Batch3DPicture : public testing::Test {
 protected:
  Batch3DPicture() {
    Window::Open(WindowMode::Offscreen, 100, 100, "test");
    Gpu::Start();
  }
  ~Batch3DPicture() override {
    Gpu::Stop();
    Window::Close();
  }
  // What the camera sees 100 units before the plates: 'r', 'b' or '.' at a place from the lower left, 0 to
  // 100.
  static char Seen(const Picture& picture, int x, int y) {
    // Rows of a picture count from the top, so y = 0 is row 99.
    const std::uint8_t* pixel = picture.At(x, 99 - y);
    return pixel[3] < 128 ? '.' : pixel[0] > pixel[2] ? 'r' : 'b';
  }
};

TEST_F(Batch3DPicture, ShowsModelsAsTheyWereMadeAndBendsThem) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  const Model model = TwoPlates();
  const Mesh mesh(model);
  const Skeleton skeleton(model.bones);
  const std::vector<MeshMaterial> materials(model.parts.begin(), model.parts.end());
  const Matrix4 camera = Matrix4::Placement({0, 0, 100}, Quaternion::Euler({0, 180, 0}), {1, 1, 1});
  const Matrix4 place = Matrix4::Placement({}, {}, Vector3(1, 1, 1) / modelUnit);  // meshes are in metres
  const RenderTarget target(100, 100, {.depthBits = 24, .samples = 4});
  MeshBatch batch;
  QualityValues quality = FullQuality();
  // quality is captured by reference, so a change made between calls holds for the next picture.
  // No bones means the model as it was made.
  const auto draw = [&](std::vector<Vector4> bones) {
    Gpu::DrawInto(&target);
    Gpu::Clear({0, 0, 0, 0});
    // 100 units fall on 100 pixels: the plates' middles at -30 and 30 come to columns 20 and 80,
    // and column 50 lies in the gap.
    batch.Begin(camera.Inverse(), Matrix4::Orthographic(-50, 50, -50, 50, 1, 200), quality);
    batch.Add(mesh, materials, place, std::move(bones));
    batch.End();
    Gpu::DrawInto(nullptr);
    return target.Read();
  };
  quality.isQuick = true;  // shows the same things
  EXPECT_EQ(Seen(draw({}), 20, 50), 'r');
  quality.isQuick = false;
  const Picture still = draw({});
  EXPECT_EQ(Seen(still, 20, 50), 'r');
  EXPECT_EQ(Seen(still, 80, 50), 'b');
  EXPECT_EQ(Seen(still, 50, 50), '.');

  std::vector<BonePose> poses = {skeleton.BindPose(0), skeleton.BindPose(1)};
  // The plate now reaches from 70 to 90 in the picture, so its old middle at 50 is empty.
  poses[0].position.y += 30 * modelUnit;  // up
  // Away from the camera: closed surfaces hide their back.
  poses[1].rotation = Quaternion::Euler({0, 180, 0});
  const Picture bent = draw(skeleton.Bend(poses));
  EXPECT_EQ(Seen(bent, 20, 50), '.');
  EXPECT_EQ(Seen(bent, 20, 80), 'r');
  EXPECT_EQ(Seen(bent, 80, 50), '.');
}

// Two legs, one of which strides forward, and a curtain before them.
TEST_F(Batch3DPicture, LegsPushClothOut) {
  if (!Gpu::IsOn()) GTEST_SKIP() << "this machine can't draw";
  const auto paint = [](Model& model, bool isCloth) {
    ModelPart part{.indexCount = std::uint32_t(model.indices.size())};
    part.colour[0] = isCloth ? 0.1f : 0.9f, part.colour[1] = 0.1f, part.colour[2] = isCloth ? 0.9f : 0.1f;
    model.parts = {part};
  };
  const auto sheet = [](float left, float right, float low, float high, float z, std::uint8_t bone) {
    constexpr int fields = 12;
    Model model;
    for (int i = 0; i <= fields; ++i) {
      for (int k = 0; k <= fields; ++k) {
        ModelVertex vertex{.position = {left + (right - left) * float(k) / fields,
                                        low + (high - low) * float(i) / fields, z},
                           .normal = {0, 0, 1},
                           .open = 255};
        vertex.bone[0] = bone;
        vertex.weight[0] = 255;
        model.vertices.push_back(vertex);
        // The next row starts 13 vertices on: vertex 0 makes the triangles 0, 1, 14 and 0, 14, 13.
        // The last row and column begin no field.
        const int at = i * (fields + 1) + k;
        if (i == fields || k == fields) continue;
        for (const int corner : {at, at + 1, at + fields + 2, at, at + fields + 2, at + fields + 1})
          model.indices.push_back(std::uint16_t(corner));
      }
    }
    return model;
  };
  Model curtain = sheet(-120, 120, 250, 620, 70, 0), leg = sheet(20, 60, 300, 500, 10, 1);
  paint(curtain, true);
  paint(leg, false);
  // Three places from top to bottom on each side. Only the lower two on the side of the leg have
  // 1, the number of the bone that strides; the top one stays behind.
  for (const int side : {1, 0})  // the left one comes first
    for (const float height : {630.f, 400.f, 110.f})
      curtain.legs.push_back({height > 600 ? 0 : side, {side ? 40.f : -40.f, height, 0}, 40});

  const Skeleton skeleton({{"Rest", -1, {0, 0, 0}}, {"Leg", -1, {40, 630, 0}}});
  std::vector<BonePose> poses = {skeleton.BindPose(0), skeleton.BindPose(1)};
  // Brings the leg from 10 to 160, past the curtain at 70.
  poses[1].position.z += 150 * modelUnit;
  const Matrix4 camera = Matrix4::Placement({0, 0.58f, 2}, Quaternion::Euler({0, 180, 0}), {1, 1, 1});
  const RenderTarget target(100, 100, {.depthBits = 24});
  MeshBatch batch;
  const auto seenAtTheLeg = [&](const Model& cloth) {
    const Mesh meshes[] = {Mesh(cloth), Mesh(leg)};
    Gpu::DrawInto(&target);
    Gpu::Clear({0, 0, 0, 0});
    batch.Begin(camera.Inverse(), Matrix4::Orthographic(-0.3f, 0.3f, -0.3f, 0.3f, 0.1f, 4), FullQuality());
    // The curtain is the first in the array, so comparing addresses picks the material that
    // belongs to the mesh.
    for (const Mesh& mesh : meshes)
      batch.Add(mesh, std::vector{MeshMaterial((&mesh == meshes ? cloth : leg).parts[0])}, {},
                skeleton.Bend(poses));
    batch.End();
    Gpu::DrawInto(nullptr);
    return Seen(target.Read(), 58, 28);
  };
  EXPECT_EQ(seenAtTheLeg(curtain), 'b');
  // Without its legs the same cloth stays at 70 and the leg shows in front of it, so the blue
  // above was due to them.
  curtain.legs.clear();
  EXPECT_EQ(seenAtTheLeg(curtain), 'r');
}
