#include "game/debug/meshes/mesh_indices_order_baker.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/draw/mesh.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/assets/module/asset_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/role_kit/test_scene.h"

REGISTER_TYPE(MeshIndicesOrderBaker)
REGISTER_TYPE(Turntable)

void Turntable::OnUpdate() {
  angle_ += degreesPerSecond * FrameClock::Current().delta;
  Owner()->SetLocalRotation(Quaternion::Euler({0, angle_, 0}));
}

using Indices = MeshIndicesOrderBaker::Indices;
static constexpr float pi = std::numbers::pi_v<float>;

namespace {
struct Triangle {
  std::uint16_t a, b, c;
  float score;  // how far along the direction
};
}  // namespace

static std::vector<Triangle> Sort(const Indices& indices, const std::vector<Vector3>& vertices,
                                  Vector3 normal, Vector3 center) {
  std::vector<Triangle> triangles;
  for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
    const std::uint16_t a = indices[i], b = indices[i + 1], c = indices[i + 2];
    const Vector3 sum = vertices[a] + vertices[b] + vertices[c];
    triangles.push_back({a, b, c, Dot(normal, sum - center)});
  }
  std::ranges::stable_sort(triangles, std::greater(), &Triangle::score);
  return triangles;
}

static Indices ListOf(const std::vector<Triangle>& triangles) {
  Indices indices;
  for (const Triangle& triangle : triangles)
    indices.insert(indices.end(), {triangle.a, triangle.b, triangle.c});
  return indices;
}

std::vector<Indices> MeshIndicesOrderBaker::CalculateDirectionIndices(const Indices& indices,
                                                                      const std::vector<Vector3>& vertices,
                                                                      int directions, Vector3 centerPos) {
  std::vector<Indices> lists(directions);
  const bool isEven = directions % 2 == 0;  // then each direction has its opposite
  const int sorted = isEven ? directions / 2 : directions;
  for (int i = 0; i < sorted; ++i) {
    const float angle = static_cast<float>(i) * 2 * pi / static_cast<float>(directions);
    std::vector<Triangle> triangles =
        Sort(indices, vertices, {-std::sin(angle), 0, -std::cos(angle)}, centerPos);
    lists[i] = ListOf(triangles);
    if (!isEven) continue;
    std::ranges::reverse(triangles);
    lists[i + sorted] = ListOf(triangles);
  }
  return lists;
}

int MeshIndicesOrderBaker::GetCurrDirection(Vector3 cameraPos, Vector3 centerPos, Vector3 meshDirection,
                                            Vector3 planeNormal, int directions, float& currAngle) {
  Vector3 to = cameraPos - centerPos;
  if (const float length = Dot(planeNormal, planeNormal); length > 1e-12f)
    to = to - planeNormal * (Dot(to, planeNormal) / length);
  const float lengths = std::sqrt(Dot(meshDirection, meshDirection) * Dot(to, to));
  currAngle =
      lengths < 1e-15f ? 0 : std::acos(std::clamp(Dot(meshDirection, to) / lengths, -1.0f, 1.0f)) * 180 / pi;
  if (Dot(planeNormal, Cross(meshDirection, to)) < 0) currAngle = -currAngle;
  const int direction = static_cast<int>(std::nearbyint(currAngle / (360 / static_cast<float>(directions))));
  return direction < 0 ? direction + directions : direction;
}

static Vector3 PlaceOf(const ModelVertex& vertex) {  // in metres, as meshes are drawn
  return Vector3(-vertex.position[0], vertex.position[1], vertex.position[2]) * modelUnit;
}

Vector3 MeshIndicesOrderBaker::Center() const {
  return centerPoint ? centerPoint->Position() : Owner()->Position();
}

Task<> MeshIndicesOrderBaker::Bake() {
  const AssetLoadHandle<Model> load = AssetManager::LoadAssetAsync<Model>(model);
  co_await load.Task();
  if (IsDying() || !load.Content() || subMesh < 0 || subMesh >= int(load.Content()->parts.size()))
    co_return load.Release();
  Model sorted = *load.Content();
  load.Release();
  const ModelPart part = sorted.parts[subMesh];
  const auto first = sorted.indices.begin() + part.firstIndex;
  const Indices own(first, first + part.indexCount);
  std::vector<Vector3> vertices;
  for (const ModelVertex& vertex : sorted.vertices)
    vertices.push_back(Owner()->Position() + Owner()->Rotation() * PlaceOf(vertex));

  original_ = std::make_shared<Mesh>(sorted);
  meshes_.clear();
  lastDirection_ = -1;
  const int directions = std::clamp(bakeDirections, MIN_DIRECTION, MAX_DIRECTION);
  for (const Indices& list : CalculateDirectionIndices(own, vertices, directions, Center())) {
    std::ranges::copy(list, sorted.indices.begin() + part.firstIndex);
    for (ModelPart& any : sorted.parts) any.fewerCount = 0;  // all of it, also on slow machines
    meshes_.push_back(std::make_shared<Mesh>(sorted));
  }
}

void MeshIndicesOrderBaker::Show(const std::shared_ptr<const Mesh>& mesh) {
  ModelRenderer* renderer = Owner()->Get<ModelRenderer>();
  if (!renderer || !mesh) return;
  renderer->Show(mesh, renderer->Materials());
  if (MeshMaterial* material = renderer->OwnMaterial(subMesh)) material->color.a = 1 - glassiness;
}

void MeshIndicesOrderBaker::OnDisabled() {
  if (!Owner()->IsDying()) Show(original_);
  lastDirection_ = -1;
}

void MeshIndicesOrderBaker::OnLateUpdate() {
  const Camera* camera = Camera::Main();
  const ModelRenderer* renderer = Owner()->Get<ModelRenderer>();
  if (meshes_.empty() || !camera || !renderer || renderer->Materials().empty()) return;
  float angle = 0;
  const int direction = GetCurrDirection(camera->Owner()->Position(), Center(), Owner()->Forward(),
                                         Owner()->Up() * -1.0f, int(meshes_.size()), angle) %
                        int(meshes_.size());
  if (direction == std::exchange(lastDirection_, direction)) return;
  Show(meshes_[direction]);
  if (logChanges) LogInfo("{0}: [{1}]", direction, angle);
}

START_UP_STEP("MeshIndicesOrderBaker.AddDebug", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Home)
      ->AddDefaultPrefabs("Transparent Test")
      ->AddButton("Skirt", [] {
        DebugLayer::Close();
        TestScene::Open("TransparentTest");
      });
})
