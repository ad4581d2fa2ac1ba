/*
 * Connects the handles of AssetManager to GameAssetLogic: a source starts Follow, which waits for
 * the logic's load and finishes the handle with its outcome. A failed load finishes it as well, so
 * whoever waits on the handle goes on.
 */
#include "game/assets/module/asset_manager.h"

#include "engine/assets/asset_kind.h"
#include "engine/draw/gpu.h"
#include "engine/draw/model_file.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animator.h"
#include "engine/motion/bone_clips.h"
#include "engine/scene/template.h"
#include "engine/sound/audio_clip.h"
#include "engine/ui/image.h"
#include "game/assets/game/game_asset_logic.h"

bool AssetManager::IsAssetPrepared(const std::string& assetId) {
  return GameAssetLogic::Instance().IsAssetPrepared(assetId);
}

// Takes the handle by value: this copy keeps the shared load alive during the wait, even if the
// caller drops its own.
template <class T>
static Task<> Follow(AssetLoadHandle<T> load) {
  const LoadResult<T> loaded =
      co_await GameAssetLogic::Instance().LoadAssetAsync<T>(load.AssetId(), load.Progress());
  AsyncResult<> result;
  result.DoResult(loaded);
  load.Finish(result, loaded.Content ? loaded.Content->Content() : nullptr, loaded.Content);
}

template <class T>
AssetSource<T>& AssetSourceOf() {
  static AssetSource<T> source = [](const AssetLoadHandle<T>& load) { Follow(load).Forget(); };
  return source;
}
// The template's body is only here, so using a type that this list lacks fails to link.
template AssetSource<AnimatorController>& AssetSourceOf();
template AssetSource<AudioClip>& AssetSourceOf();
template AssetSource<BoneClips>& AssetSourceOf();
template AssetSource<ImageMaterial>& AssetSourceOf();
template AssetSource<Model>& AssetSourceOf();
template AssetSource<PictureFile>& AssetSourceOf();
template AssetSource<Sprite>& AssetSourceOf();
template AssetSource<Template>& AssetSourceOf();
template AssetSource<Texture>& AssetSourceOf();
