/*
 * Shows a mesh with its materials, loaded by key on creation or handed over through Show. AddTo
 * gives the batch both, together with the bent bones and the lag of a Swing on the same object.
 * Mesh and materials are held as shared and const; writers go through OwnMesh and OwnMaterial,
 * which copy first while somebody else holds them. Bones come from the rig unless ReplaceBones has
 * named others.
 */
#include "engine/space/model_renderer.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/space/shown_asset.h"
#include "engine/space/swing.h"

REGISTER_TYPE(ModelRenderer)

static Task<> ShowAsset(Ref<ModelRenderer> renderer, std::string key) {
  const std::shared_ptr<const Model> model = co_await LoadShown<Model>(key);
  if (!model) co_return;
  std::vector<std::shared_ptr<const MeshMaterial>> materials;
  for (const ModelPart& part : model->parts) {
    std::shared_ptr<const Texture> texture;
    // A texture that can't be loaded comes back null, and the part still gets its material, so the
    // list keeps the order of the parts.
    if (!part.texture.empty()) texture = co_await LoadShown<Texture>("textures/" + part.texture);
    materials.push_back(std::make_shared<MeshMaterial>(part, texture));
  }
  // The renderer may have gone during the waits, so its Ref is asked before it is touched.
  if (renderer) renderer->Show(std::make_shared<Mesh>(*model), std::move(materials));
}

void ModelRenderer::OnCreated() {
  if (!model.empty()) ShowAsset(this, model).Forget();
}

void ModelRenderer::Show(std::shared_ptr<const Mesh> mesh,
                         std::vector<std::shared_ptr<const MeshMaterial>> materials) {
  mesh_ = std::move(mesh);
  materials_ = std::move(materials);
}

void ModelRenderer::SetMaterials(std::vector<std::shared_ptr<const MeshMaterial>> materials) {
  materials_ = std::move(materials);
}

MeshMaterial* ModelRenderer::OwnMaterial(std::size_t index) {
  if (index >= materials_.size() || !materials_[index]) return nullptr;
  std::shared_ptr<const MeshMaterial>& material = materials_[index];
  // A count above one means that somebody else would see the change, so this renderer moves to a
  // copy. The pointer serves for writing now; don't keep it, since the material may be shared or
  // replaced later.
  if (material.use_count() > 1) material = std::make_shared<MeshMaterial>(*material);
  return const_cast<MeshMaterial*>(material.get());  // nobody else knows it
}

Mesh* ModelRenderer::OwnMesh() {
  if (!mesh_) return nullptr;
  if (mesh_.use_count() > 1) mesh_ = std::make_shared<Mesh>(mesh_->Copy());
  return const_cast<Mesh*>(mesh_.get());  // nobody else knows it
}

void ModelRenderer::SetShapeWeight(int shape, float weight) {
  if (!mesh_ || shape < 0) return;
  const float before = mesh_->ShapeWeight(shape);
  // Compared after clamping, so that a weight it already has makes no copy of a shared mesh: 120
  // on a shape that stands at 100 changes nothing.
  if (std::clamp(weight, 0.f, 100.f) != before) OwnMesh()->SetShapeWeight(shape, weight);
}

std::vector<SceneObject*> ModelRenderer::Bones() const {
  std::vector<SceneObject*> bones;
  if (!rig) return bones;
  for (int i = 0; i < rig->Bones().Count(); ++i) {
    // A replacement that has been destroyed since, or a rig that now has more bones than the list,
    // falls back to the rig's own bone.
    const bool isReplaced = std::size_t(i) < bones_.size() && bones_[std::size_t(i)];
    bones.push_back(isReplaced ? bones_[std::size_t(i)].Get() : rig->Bone(rig->Bones().Name(i)));
  }
  return bones;
}

void ModelRenderer::ReplaceBones(const std::function<SceneObject*(const std::string& name)>& find) {
  if (!rig) return;
  // Starts from the bones in use now, so one that isn't found keeps an earlier replacement.
  // Afterwards the list has an entry for each bone of the rig, its own ones included.
  std::vector<SceneObject*> bones = Bones();
  for (int i = 0; i < int(bones.size()); ++i)
    if (SceneObject* other = find(rig->Bones().Name(i))) bones[std::size_t(i)] = other;
  bones_.assign(bones.begin(), bones.end());
}

std::vector<Vector4> ModelRenderer::Bent() const {
  if (!rig) return {};
  // With its own bones the rig's result for the frame is reused; with others it is worked out on
  // each call.
  return bones_.empty() ? rig->Bent() : rig->Bent(Bones());
}

std::vector<Vector3> ModelRenderer::PosedPlaces() const {
  std::vector<Vector3> places;
  if (!mesh_) return places;
  // Bent vertices lie in the space of the rig's object, so that one places them and not the
  // renderer's.
  const Matrix4 place = (rig ? rig->Owner() : Owner())->WorldMatrix();
  const std::vector<Vector4> bones = Bent();
  places.reserve(mesh_->Vertices().size());
  for (const MeshVertex& vertex : mesh_->ShapedVertices()) places.push_back(place.Point(Bend(vertex, bones)));
  return places;
}

void ModelRenderer::AddTo(MeshBatch& batch) {
  if (!mesh_) return;
  std::vector<MeshMaterial> materials;
  // An empty entry becomes a plain material instead of being dropped, or the later ones would slip
  // to the wrong parts.
  for (const auto& material : materials_) materials.push_back(material ? *material : MeshMaterial());
  const SceneObject& space = rig ? *rig->Owner() : *Owner();
  Vector4 lag;
  if (const Swing* swing = Owner()->Get<Swing>()) {
    lag = swing->Lag();
    // The swing lags in world directions, while the batch gets it in the space of the mesh. The
    // fourth number is an angle and stays as it is.
    const Vector3 local = space.WorldMatrix().Inverse().Direction({lag.x, lag.y, lag.z});
    lag = {local.x, local.y, local.z, lag.w};
  }
  batch.Add(*mesh_, materials, space.WorldMatrix(), Bent(), lag, castsShadow);
}

Bounds ModelRenderer::WorldBounds() const {
  Bounds bounds;
  if (!mesh_) return bounds;
  if (rig) {  // cloth and hair reach further than the bones
    constexpr float further = 0.35f;
    bounds = rig->WorldBounds();
    const Vector3 more(further, further, further);
    const Vector3 low = bounds.low - more, high = bounds.high + more;
    bounds.Add(low);
    bounds.Add(high);
    return bounds;
  }
  const Matrix4 place = Owner()->WorldMatrix();
  const Bounds& box = mesh_->Box();
  // The three bits of i choose low or high for x, y and z: 5 is high, low, high. A turned box may
  // reach furthest with any of its eight corners, so two would not do.
  for (int i = 0; i < 8; ++i)
    bounds.Add(place.Point(
        {i & 1 ? box.high.x : box.low.x, i & 2 ? box.high.y : box.low.y, i & 4 ? box.high.z : box.low.z}));
  return bounds;
}
