// ModelRenderer: shows a mesh with its materials, bent by a rig when it has one.
//
// Materials are shared until somebody writes to one: `OwnMaterial` makes this renderer's own copy. The list may be
// longer or shorter than the mesh has parts; the last material serves for the rest. The same goes for the mesh: who
// wants to fit or order it writes to `OwnMesh`.
#pragma once
#include <functional>

#include "engine/space/rig.h"
#include "engine/space/visible.h"

class ModelRenderer : public Visible {
 public:
  std::string model;  // of a template: the asset to show, "models/Shoes_SatinPump"
  bool castsShadow = true;
  Ref<Rig> rig;

  void Show(std::shared_ptr<const Mesh> mesh, std::vector<std::shared_ptr<const MeshMaterial>> materials);
  const std::shared_ptr<const Mesh>& ShownMesh() const { return mesh_; }
  const std::vector<std::shared_ptr<const MeshMaterial>>& Materials() const { return materials_; }
  void SetMaterials(std::vector<std::shared_ptr<const MeshMaterial>> materials);
  MeshMaterial* OwnMaterial(std::size_t index);  // null when it has none there
  Mesh* OwnMesh();                               // null while it shows none
  // By name or number, 0 to 100. A mesh without that shape is skipped. Animations move "ModelRenderer.shape.NAME".
  float ShapeWeight(int shape) const { return mesh_ ? mesh_->ShapeWeight(shape) : 0; }
  float ShapeWeight(std::string_view shape) const { return ShapeWeight(FindShape(shape)); }
  void SetShapeWeight(int shape, float weight);
  void SetShapeWeight(std::string_view shape, float weight) { SetShapeWeight(FindShape(shape), weight); }
  int FindShape(std::string_view shape) const { return mesh_ ? mesh_->FindShape(shape) : -1; }

  std::vector<SceneObject*> Bones() const;  // that bend it, in the order of the rig; none without one
  // Lets other bones take the place of the rig's, as when it moves over to another figure. Those not found stay.
  void ReplaceBones(const std::function<SceneObject*(const std::string& name)>& find);

  std::vector<Vector3> PosedPlaces() const;  // of all vertices, in the world, as they stand now

  void AddTo(MeshBatch& batch) override;
  Bounds WorldBounds() const override;
  COMPONENT(Visible, model, castsShadow, rig)

 protected:
  void OnCreated() override;

 private:
  std::vector<Vector4> Bent() const;

  std::vector<Ref<SceneObject>> bones_;  // in place of the rig's; none: all are its own
  std::shared_ptr<const Mesh> mesh_;
  std::vector<std::shared_ptr<const MeshMaterial>> materials_;
};
