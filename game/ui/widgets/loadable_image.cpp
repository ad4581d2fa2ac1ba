/*
 * Loads a sprite, and a material if one is named, and puts them on an image. Load clears the
 * image, starts the requests and hands them to SetSprite, which waits for them and then shows the
 * result or releases it. newest_ marks the request that still counts, while shown_ and
 * shownMaterial_ hold what was last put on the image. After a failure LoadWhenItIsHere may wait
 * for the asset and call Load again.
 */
#include "game/ui/widgets/loadable_image.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/ui/widgets/progress_loading.h"

REGISTER_TYPE(LoadableImage)
REGISTER_TYPE(LoadableImageHandle)

Image* LoadableImage::image() {
  if (!_image) _image = Owner()->Get<Image>();
  return _image.Get();
}

void LoadableImage::LoadSprite(const std::string& path, LoadAction onLoaded, ResultAction onResult) {
  if (!path.empty()) Load(path, "", std::move(onLoaded), std::move(onResult));
}

void LoadableImage::LoadSpriteMaterial(const std::string& path, const std::string& matPath,
                                       LoadAction onLoaded, ResultAction onResult, const Sprite* sign) {
  Load(path, matPath, std::move(onLoaded), std::move(onResult), sign);
}

void LoadableImage::ShowSign(const Sprite* sign) {
  Image* const shown = image();
  if (!shown || !sign) return;
  // Stays set through RemoveSprite, which leaves the grey material in place when _resetMaterial is
  // off. SetSprite needs the flag to know that this material has to go.
  showsSign_ = true;
  shown->sprite = sign;
  shown->material = {.color = {1, 1, 1, 0.4f}, .grey = true};
  if (_setNativeSize) shown->SetNativeSize();
  shown->Owner()->SetLocalScale(_defaultScale);
}

void LoadableImage::RemoveSprite() {
  // Makes a load that is still running unwanted, so that it cannot bring a picture back after the
  // removal.
  newest_ = {};
  if (Image* shown = image()) {
    // Hides the image without switching its object off; SetSprite and ShowSign give it
    // _defaultScale again.
    shown->Owner()->SetLocalScale({0, 0, 0});
    shown->sprite = nullptr;
    if (_resetMaterial) shown->material = {};
  }
  if (_loadingObject) _loadingObject->SetActive(false);
}

void LoadableImage::Load(const std::string& path, const std::string& matPath, LoadAction onLoaded,
                         ResultAction onResult, const Sprite* sign) {
  RemoveSprite();
  if (_loadingObject) _loadingObject->SetActive(true);
  const bool showsProgress = _loadingObject != nullptr;
  const AssetLoadHandle<Sprite> load = AssetManager::LoadAssetAsync<Sprite>(path, showsProgress);
  AssetLoadHandle<ImageMaterial> material;
  if (!matPath.empty()) material = AssetManager::LoadAssetAsync<ImageMaterial>(matPath, showsProgress);
  if (showsProgress) ProgressUtil::InitProgressLoading(_loadingObject.Get(), load, material);
  if (sign && !AssetManager::IsAssetPrepared(path)) ShowSign(sign);
  SetSprite(load, material, std::move(onLoaded), std::move(onResult)).Forget();
}

Task<> LoadableImage::SetSprite(AssetLoadHandle<Sprite> load, AssetLoadHandle<ImageMaterial> material,
                                LoadAction onLoaded, ResultAction onResult) {
  newest_ = load;
  co_await load.Task();
  if (material) co_await material.Task();
  const bool isWanted = !IsDestroyed() && !IsDying() && newest_ == load;
  // The material's result counts only when the sprite has succeeded. A sprite that arrives with a
  // failed material is therefore a failure as a whole, and neither is shown.
  const AsyncResult<> result =
      load.Status() == AsyncResultStatus::Succeeded && material ? material.Result() : load.Result();
  if (!isWanted || result.Status != AsyncResultStatus::Succeeded) {
    load.Release();
    material.Release();
    if (isWanted && onResult) onResult(result);
    // Asked again because onResult may have requested another picture, which must not be followed
    // by a retry of this one.
    if (isWanted && newest_ == load) LoadWhenItIsHere(load, material ? material.AssetId() : "").Forget();
    co_return;
  }
  // The former handles are held until a new picture succeeds or the component is destroyed;
  // RemoveSprite does not release them.
  shown_.Release();
  shownMaterial_.Release();
  shown_ = load;
  shownMaterial_ = material;
  if (Image* shown = image()) {
    shown->sprite = load.Content();
    if (_setNativeSize) shown->SetNativeSize();
    // Must come before the requested material is set, or it would wipe that one out.
    if (showsSign_) shown->material = {};
    if (material) shown->material = *material.Content();
    showsSign_ = false;
    shown->Owner()->SetLocalScale(_defaultScale);
  }
  if (_loadingObject) _loadingObject->SetActive(false);
  if (onLoaded) onLoaded();
  if (onResult) onResult(result);
}

// Whoever asked knows that it failed; the picture comes all the same, once there is a network.
Task<> LoadableImage::LoadWhenItIsHere(AssetLoadHandle<Sprite> failed, std::string matPath) {
  // An asset that is prepared and failed all the same is not tried again, or failures could follow
  // one another without end.
  if (!GameAssetLogic::Instance().IsRunning() || AssetManager::IsAssetPrepared(failed.AssetId())) co_return;
  const auto isWanted = [&] { return !IsDestroyed() && !IsDying() && newest_ == failed; };
  // Also ends when the request is no longer wanted, so that no wait is left behind for a picture
  // nobody needs.
  co_await Until([&] { return !isWanted() || AssetManager::IsAssetPrepared(failed.AssetId()); });
  if (isWanted()) Load(failed.AssetId(), matPath, {}, {});
}

void LoadableImage::OnDestroyed() {
  shown_.Release();
  shownMaterial_.Release();
}

void LoadableImageHandle::OnCreated() {
  if (image()) LoadSprite(imagePath);
}
