/*
 * Shows a picture from a packed file, decoded in the background and shared among those that show
 * it. Show takes a texture that is still in use, or else starts Load, which fetches the file,
 * unpacks it and sets the texture. After each wait Load checks that the same picture is still
 * wanted, since Show may have been called in between.
 */
#include "game/ui/widgets/loadable_picture.h"

#include "engine/base/background.h"
#include "engine/base/dict.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/gpu.h"
#include "engine/draw/picture.h"
#include "engine/scene/scene_object.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/ui/widgets/progress_loading.h"

REGISTER_TYPE(LoadablePicture)

// Those that show somewhere: the same picture is kept once.
static std::weak_ptr<const Texture>& Shown(const std::string& id, int softness) {
  static Dict<std::string, std::weak_ptr<const Texture>> shown;
  // A softened picture has a key of its own, such as "a 3" for id "a" and softness 3. The weak
  // pointers keep no texture alive: once nobody holds it, lock gives null and it is loaded anew.
  return shown[softness ? Format("{0} {1}", id, softness) : id];
}

void LoadablePicture::Show(const std::string& id) {
  picture = id;
  if (ring_) ring_->ClearProgress();
  Picture2D& image = *Owner()->Get<Picture2D>();
  // Null when nobody shows it yet, which also takes the former picture away at once.
  image.texture = Shown(id, softness).lock();
  if (!id.empty() && !image.texture) Load(id).Forget();
}

// In the middle of it, where it leaves room for whoever stands before the picture.
void LoadablePicture::ShowRing(const Ref<AssetProgress>& progress) {
  ring_ = ProgressUtil::InitProgressLoading(Owner(), progress);
  if (ring_) ring_->Owner()->SetLocalScale(ring_->Owner()->LocalScale() * 0.35f);
}

// Unpacking a large picture would hold up several frames.
Task<> LoadablePicture::Load(std::string id) {
  const bool isOnItsWay = GameAssetLogic::Instance().IsRunning() && !AssetManager::IsAssetPrepared(id);
  const AssetLoadHandle<PictureFile> file = AssetManager::LoadAssetAsync<PictureFile>(id, isOnItsWay);
  if (isOnItsWay && !isBeforeAnother) ShowRing(file.Progress());
  co_await file.Task();
  if (!file.Content()) {
    // A file that was there already and has no content is given up; one still on its way is waited
    // for and loaded again.
    if (!isOnItsWay) co_return;
    co_await Until([&] { return picture != id || IsDying() || AssetManager::IsAssetPrepared(id); });
    if (picture == id && !IsDying()) Load(id).Forget();
    co_return;
  }
  const auto pixels = std::make_shared<Picture>();
  // The work gets its own copies and shared pointers and does not touch the component, which may
  // change or go meanwhile.
  co_await RunInBackground([pixels, packed = file.Shared(), softness = softness] {
    if (!DecodePng(packed->png, *pixels)) return;
    MultiplyAlpha(*pixels);
    if (softness > 0) *pixels = OutOfFocus(std::move(*pixels), softness);
  });
  file.Release();
  if (picture != id || IsDying() || pixels->width == 0) co_return;
  // Another view may have finished the same picture during the decoding; its texture is then used
  // and this one's pixels are dropped.
  std::shared_ptr<const Texture> texture = Shown(id, softness).lock();
  if (!texture) Shown(id, softness) = texture = std::make_shared<Texture>(*pixels);
  Owner()->Get<Picture2D>()->texture = texture;
}
