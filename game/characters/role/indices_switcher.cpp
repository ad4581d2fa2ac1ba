/*
 * Swaps the triangle order of a mesh as the camera moves round it. Use unpacks the lists and
 * remembers the present order of each part they name; OnLateUpdate works out the camera's
 * direction and writes the matching lists when it has changed. OnDisabled puts the remembered
 * order back.
 */
#include "game/characters/role/indices_switcher.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"

REGISTER_TYPE(IndicesSwitcher)

void IndicesSwitcher::Use(const std::vector<std::uint8_t>& indicesData) {
  data_ = IndicesUtil::LoadIndicesData(indicesData);
  // Emptied before the mesh is looked for: without an original Write refuses a part, so nothing of
  // an earlier mesh can be written.
  original_ = {};
  ResetIndices();
  const ModelRenderer* renderer = Owner()->Get<ModelRenderer>();
  if (!renderer || !renderer->ShownMesh()) return;
  const Mesh& mesh = *renderer->ShownMesh();
  for (const auto& [part, lists] : data_.MeshIndices) {
    if (part < 0 || std::size_t(part) >= mesh.Parts().size()) continue;
    const std::span<const std::uint32_t> corners = mesh.Triangles(std::size_t(part));
    original_[part] = IndexList(corners.begin(), corners.end());
  }
}

void IndicesSwitcher::Write(int part, const IndexList& list) {
  ModelRenderer* renderer = Owner()->Get<ModelRenderer>();
  Mesh* mesh = renderer ? renderer->OwnMesh() : nullptr;
  const IndexList* original = original_.Find(part);
  if (!mesh || !original || original->size() != list.size())
    return;  // a list of another mesh would tear this one
  const int vertices = int(mesh->Vertices().size());
  // Checked while the corners are still signed, because -1 would turn into a huge unsigned index.
  // With 100 vertices, 0 to 99 pass; one bad corner rejects the whole list.
  if (std::ranges::any_of(list, [&](int corner) { return corner < 0 || corner >= vertices; })) return;
  mesh->SetTriangles(std::size_t(part), std::vector<std::uint32_t>(list.begin(), list.end()));
}

void IndicesSwitcher::OnLateUpdate() {
  const Camera* camera = Camera::Main();
  if (!camera || data_.Directions < 1) return;
  const SceneObject& axis = axisPoint ? *axisPoint : *Owner();
  const SceneObject& centre = centerPoint ? *centerPoint : *Owner();
  float angle = 0;
  const int direction = IndicesUtil::CalculateDirection(
      camera->Owner()->Position(), centre.Position(),
      IndicesUtil::GetAxisDirection(facingAxis, axis.Rotation()),
      IndicesUtil::GetAxisDirection(upAxis, axis.Rotation()), data_.Directions, &angle);
  if (direction == lastDirection_) return;
  // A part that has no list for this direction keeps the order it had.
  for (const auto& [part, lists] : data_.MeshIndices)
    if (const IndexList* list = data_.GetIndices(part, direction)) Write(part, *list);
  lastDirection_ = direction;
  if (debug) LogInfo("{0}: {1}: [{2}]", Owner()->name, direction, angle);
}

void IndicesSwitcher::OnDisabled() {
  for (const auto& [part, list] : original_) Write(part, list);
  // Forgets the direction, so that the first frame after enabling writes the lists again even if
  // the camera hasn't moved.
  ResetIndices();
}
