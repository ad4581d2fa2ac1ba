// A model with the textures of its parts, loaded for one role. Whoever holds it keeps the assets.
#pragma once
#include "game/assets/module/asset_manager.h"

struct Model;
struct MeshMaterial;
class Role;
class Texture;

class RoleModel {
 public:
  // Null when something of it can't be loaded: then the log says what.
  static Task<std::shared_ptr<const RoleModel>> Load(std::string id, const Role* forWhom = nullptr);
  ~RoleModel();

  const std::string& Id() const { return id_; }
  const Model& Content() const { return *model_.Content(); }
  std::vector<std::shared_ptr<const MeshMaterial>> Materials() const;  // one for each part

 private:
  std::string id_;
  AssetLoadHandle<Model> model_;
  std::vector<AssetLoadHandle<Texture>> textures_;  // one for each part; some have none
};
