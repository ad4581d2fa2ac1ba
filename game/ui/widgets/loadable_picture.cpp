#include "game/ui/widgets/loadable_picture.h"

#include "engine/base/background.h"
#include "engine/base/dict.h"
#include "engine/base/type_info.h"
#include "engine/draw/gpu.h"
#include "engine/draw/picture.h"
#include "engine/scene/scene_object.h"
#include "game/assets/module/asset_manager.h"

REGISTER_TYPE(LoadablePicture)

// Those that show somewhere: the same picture is kept once.
static std::weak_ptr<const Texture>& Shown(const std::string& id) {
  static Dict<std::string, std::weak_ptr<const Texture>> shown;
  return shown[id];
}

void LoadablePicture::Show(const std::string& id) {
  picture = id;
  Picture2D& image = *Owner()->Get<Picture2D>();
  image.texture = Shown(id).lock();
  if (!id.empty() && !image.texture) Load(id).Forget();
}

// Unpacking a large picture would hold up several frames.
Task<> LoadablePicture::Load(std::string id) {
  const AssetLoadHandle<PictureFile> file = AssetManager::LoadAssetAsync<PictureFile>("packed/" + id);
  co_await file.Task();
  if (!file.Content()) co_return;
  const auto pixels = std::make_shared<Picture>();
  co_await RunInBackground([pixels, packed = file.Shared()] {
    if (DecodePng(packed->png, *pixels)) MultiplyAlpha(*pixels);
  });
  file.Release();
  if (picture != id || IsDying() || pixels->width == 0) co_return;
  std::shared_ptr<const Texture> texture = Shown(id).lock();
  if (!texture) Shown(id) = texture = std::make_shared<Texture>(*pixels, true);
  Owner()->Get<Picture2D>()->texture = texture;
}
