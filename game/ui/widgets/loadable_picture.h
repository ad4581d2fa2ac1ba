// LoadablePicture: shows a large picture by its asset id on the Picture2D beside it. Nothing shows until it is there.
#pragma once
#include "engine/ui/image.h"
#include "game/assets/module/asset_manager.h"

class LoadablePicture : public Component {
 public:
  std::string picture;  // "textures/noor_half"
  void Show(const std::string& id);
  COMPONENT(Component, picture)

 protected:
  void OnCreated() override { Show(std::string(picture)); }
  void OnDestroyed() override { shown_.Release(); }

 private:
  Task<> Load(AssetLoadHandle<Texture> load);
  AssetLoadHandle<Texture> newest_, shown_;
};
