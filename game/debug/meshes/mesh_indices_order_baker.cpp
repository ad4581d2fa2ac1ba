/*
 * Once enabled, Bake loads the model and makes one mesh for each direction: the vertices are the
 * same, only the triangles of one part come in another order. OnLateUpdate works out from which
 * direction the camera looks and changes the mesh when that direction changes. It does nothing
 * while there are no baked meshes, and OnDisabled brings back the mesh in its first order.
 * Turntable is independent of this and only turns its own object.
 */
#include "game/debug/meshes/mesh_indices_order_baker.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/draw/mesh.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/assets/module/asset_manager.h"
#include "game/characters/figure/indices_util.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/role_kit/test_scene.h"

REGISTER_TYPE(MeshIndicesOrderBaker)
REGISTER_TYPE(Turntable)

void Turntable::OnUpdate() {
  // At 40 degrees a second a full turn takes nine seconds, whatever the frame rate.
  angle_ += degreesPerSecond * FrameClock::Current().delta;
  Owner()->SetLocalRotation(Quaternion::Euler({0, angle_, 0}));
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
  // The component may have begun to die during the wait, or the load may have failed. The handle
  // is released on this way out too.
  if (IsDying() || !load.Content() || subMesh < 0 || subMesh >= int(load.Content()->parts.size()))
    co_return load.Release();
  // A full copy, so that the handle can be released before the slow work.
  Model sorted = *load.Content();
  load.Release();
  const ModelPart part = sorted.parts[subMesh];
  const auto first = sorted.indices.begin() + part.firstIndex;
  // Taken out before the loop, which writes each new order over the same range of the copy.
  const IndexList own(first, first + part.indexCount);
  std::vector<Vector3> vertices;
  for (const ModelVertex& vertex : sorted.vertices)
    vertices.push_back(Owner()->Position() + Owner()->Rotation() * PlaceOf(vertex));

  // Must be made before the loop changes the indices, or OnDisabled would show a sorted order.
  original_ = std::make_shared<Mesh>(sorted);
  meshes_.clear();
  // No direction is -1, so the next OnLateUpdate is sure to show one of the new meshes.
  lastDirection_ = -1;
  const int directions =
      std::clamp(bakeDirections, IndicesUtil::MIN_BAKING_DIRECTION, IndicesUtil::MAX_BAKING_DIRECTION);
  for (const IndexList& list : IndicesUtil::CalculateDirectionIndices(own, vertices, directions, Center())) {
    std::ranges::transform(list, sorted.indices.begin() + part.firstIndex,
                           [](std::int32_t corner) { return std::uint16_t(corner); });
    for (ModelPart& any : sorted.parts) any.fewerCount = 0;  // all of it, also on slow machines
    meshes_.push_back(std::make_shared<Mesh>(sorted));
  }
}

void MeshIndicesOrderBaker::Show(const std::shared_ptr<const Mesh>& mesh) {
  ModelRenderer* renderer = Owner()->Get<ModelRenderer>();
  if (!renderer || !mesh) return;
  renderer->Show(mesh, renderer->Materials());
  // A glassiness of 0.2 gives an alpha of 0.8.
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
  // The remainder keeps the index within the list: with four meshes a result of 4 means 0 again.
  const int direction =
      IndicesUtil::CalculateDirection(camera->Owner()->Position(), Center(), Owner()->Forward(),
                                      Owner()->Up() * -1.0f, int(meshes_.size()), &angle) %
      int(meshes_.size());
  // Compares and remembers in one step, so a camera that stays within one direction costs no
  // change of mesh.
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
