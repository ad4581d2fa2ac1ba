// ModelRenderer: shows a mesh with its materials, bent by a rig when it has one.
//
// Materials are shared until somebody writes to one: `OwnMaterial` makes this renderer's own copy. The list may be
// longer or shorter than the mesh has parts; the last material serves for the rest. The same goes for the mesh: who
// wants to fit or order it writes to `OwnMesh`.
#pragma once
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
  std::vector<Vector3> PosedPlaces() const;      // of all vertices, in the world, as they stand now

  void AddTo(MeshBatch& batch) override;
  Bounds WorldBounds() const override;
  COMPONENT(Visible, model, castsShadow, rig)

 protected:
  void OnCreated() override;

 private:
  std::shared_ptr<const Mesh> mesh_;
  std::vector<std::shared_ptr<const MeshMaterial>> materials_;
};
