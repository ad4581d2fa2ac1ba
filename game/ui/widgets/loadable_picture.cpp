#include "game/ui/widgets/loadable_picture.h"

#include "engine/base/type_info.h"
#include "engine/draw/gpu.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(LoadablePicture)

void LoadablePicture::Show(const std::string& id) {
  picture = id;
  newest_ = {};
  Owner()->Get<Picture2D>()->texture = nullptr;
  if (id.empty()) return;
  newest_ = AssetManager::LoadAssetAsync<Texture>(id);
  Load(newest_).Forget();
}

Task<> LoadablePicture::Load(AssetLoadHandle<Texture> load) {
  co_await load.Task();
  if (load != newest_ || IsDying()) co_return load.Release();
  shown_.Release();
  shown_ = load;
  Owner()->Get<Picture2D>()->texture = load.Shared();
}
